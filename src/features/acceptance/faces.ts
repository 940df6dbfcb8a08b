// Compares the face in the recording with the photo on record, if the company requires it.
import { showAlert } from '../../app/notices';
import { translateText } from '../../app/translation';
import { loadPicture } from '../../capture/prepare';
import { messages } from '../../config/messages';
import type { View } from '../../screen/view';
import { refreshRecord } from '../../service/candidate/live-record';
import { candidate } from '../../service/candidate/record';
import { asOneChange } from '../../service/wire/attempt';
import { withoutAlerts } from '../../service/wire/frames';
import { upload } from '../../service/wire/upload';
import { recorded } from './recording';

const noMatch = 'Face did not match, please retake the video again.';
const noPhoto =
  'Your face cannot be compared, because the photo that HR has of you could not be loaded. Please try again later, or contact HR.';
const noFace = 'Face not recognized, please retake the video once again';

/** The largest difference at which two faces count as the same. */
const maxDifference = 0.4;

export const needsFaceCheck = (): boolean => !!candidate().isCompareFace && !!candidate().applicantPhoto;

/** Without a connection, browsers may wait for a picture for minutes. */
const photoTimeout = 30_000;

const photoOnRecord = (): Promise<Blob | undefined> =>
  Promise.race([
    loadPicture(candidate().applicantPhoto ?? ''),
    new Promise<undefined>((resolve) => setTimeout(resolve, photoTimeout)),
  ]);

/** Returns false after telling the user why the faces do not match. */
export const compareFaces = (view: View): Promise<boolean> => asOneChange(() => compare(view));

async function compare(view: View): Promise<boolean> {
  const { capturedBlob } = recorded();
  let photo = await photoOnRecord();
  if (!photo) {
    // If the record cannot be loaded either, the connection is to blame, and not the photo.
    const record = await refreshRecord({ ...withoutAlerts, isLookUp: true });
    if (!record && !view.closed) return refuse(messages.subject.networkError);
    photo = await photoOnRecord();
  }
  if (view.closed) return false;
  if (!capturedBlob) return refuse(noFace);
  if (!photo) return refuse(noPhoto);
  const type = 'image/jpeg';
  const reply = await upload(
    'CompareFace',
    {
      fileObject1: new File([photo], 'imageone.jpeg', { type }),
      fileObject2: new File([capturedBlob], 'imagetwo.jpeg', { type }),
    },
    { view },
  );
  if (!reply) return false;
  const { code, data } = reply;
  if (!code || !data) return refuse(noFace);
  const { comparison = -1 } = data;
  return (comparison >= 0 && comparison <= maxDifference) || refuse(noMatch);
}

function refuse(text: string): false {
  showAlert({ text: translateText(text) });
  return false;
}
