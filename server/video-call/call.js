// A video call between two people who open this page with the same number in the URL.
import { io } from './socket.io.esm.min.js';

const note = document.querySelector('p');
const far = document.querySelector('#far');
const line = io('/video-call');
const connection = new RTCPeerConnection();

// The browser reports the end of its search with an empty candidate, which is not sent.
connection.onicecandidate = ({ candidate }) => candidate && line.emit('signal', { candidate });
connection.ontrack = ({ streams: [stream] }) => {
  far.srcObject = stream;
  note.hidden = true;
};

/**
 * Serves offers and answers alike. Setting the local description also starts the search for
 * candidates.
 */
async function describe(description) {
  await connection.setLocalDescription(description);
  line.emit('signal', { description: connection.localDescription });
}

line.on('signal', async ({ description, candidate }) => {
  if (candidate) return connection.addIceCandidate(candidate);
  await connection.setRemoteDescription(description);
  // Track events come before the promise above resolves, so a missing stream here means that the
  // other side sends none.
  if (!far.srcObject) note.textContent = 'The other person has joined without camera and microphone.';
  // Only an offer is answered. Replying to an answer too would never end.
  if (description.type === 'offer') await describe(await connection.createAnswer());
});
// The first person calls the second.
line.on('joined', async () => describe(await connection.createOffer()));
line.on('full', () => {
  note.textContent = 'This call already has two participants.';
});

try {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true, video: true });
  document.querySelector('#near').srcObject = stream;
  for (const track of stream.getTracks()) connection.addTrack(track, stream);
} catch {
  note.textContent = 'No camera or microphone. Allow them for this page in your browser, then call again.';
  // Without tracks, these still make the offer ask for the other person's sound and picture.
  for (const kind of ['audio', 'video']) connection.addTransceiver(kind, { direction: 'recvonly' });
}
// Joining comes last, since an offer or answer covers only what has been added before it.
line.emit('join', location.hash.slice(1));
