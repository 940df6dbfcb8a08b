// The finished video and the face in it, until the offer is accepted. They survive an expired session.
import { unsentStore } from '../../service/session/unsent';

interface Recording {
  /** The complete video. */
  superBuffer?: File;
  /** A frame of the video with the candidate's face. */
  capturedBlob?: Blob;
}

const recordings = unsentStore<Recording>({ kind: 'files', counts: ({ superBuffer }) => !!superBuffer });
const key = 'acceptance';

export const recorded = (): Readonly<Recording> => recordings().get(key) ?? {};

export const keepRecording = (part: Recording): unknown => recordings().set(key, { ...recorded(), ...part });

export const forgetRecording = (): unknown => recordings().delete(key);
