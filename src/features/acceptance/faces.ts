// Compares the face in the recording with the photo on record, where the company asks for it.
import { showAlert } from '../../app/notices';
import { showLoader } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { currentUser } from '../../app/user';
import type { View } from '../../screen/view';
import { upload } from '../../service/wire/upload';

declare module '../../app/session' {
  interface SessionVars {
    /** The candidate's face, as the recording has shown it. */
    capturedBlob?: Blob;
  }
}

const noMatch = 'Face did not match, please retake the video again.';
const noFace = 'Face not recognized, please retake the video once again';

/** Up to here it is the same face. */
const tolerance = 0.4;

export const comparesFaces = (): boolean => {
  const user = currentUser();
  return !!user?.get('isCompareFace') && !!user.get('applicantPhoto');
};

async function photoOnRecord(): Promise<Blob | undefined> {
  const user = currentUser();
  const known = user?.get('applicantPhotoBlob');
  if (known instanceof Blob) return known;
  const loader = showLoader();
  try {
    const answer = await fetch(user?.get('applicantPhoto') ?? '', { signal: AbortSignal.timeout(30_000) });
    if (!answer.ok) throw new Error(String(answer.status));
    const photo = await answer.blob();
    user?.set('applicantPhotoBlob', photo);
    return photo;
  } catch (error) {
    console.error('The photo on record could not be fetched', error);
    return undefined;
  } finally {
    loader.close();
  }
}

/** False once the user has been told why not. */
export async function compareFaces(view: View): Promise<boolean> {
  const { capturedBlob } = sessionVars;
  const photo = await photoOnRecord();
  if (view.closed) return false;
  if (!capturedBlob) return refuse(noFace);
  if (!photo) {
    showAlert('somethingwentwrong');
    return false;
  }
  const type = 'image/jpeg';
  const reply = await upload(
    'CompareFace',
    {
      fileObject1: new File([photo], 'imageone.jpeg', { type: photo.type || type }),
      fileObject2: new File([capturedBlob], 'imagetwo.jpeg', { type }),
    },
    { view },
  );
  if (!reply) return false;
  const { code, data } = reply;
  if (!Number(code) || !data) return refuse(noFace);
  const { comparison = -1 } = data;
  return (comparison >= 0 && comparison <= tolerance) || refuse(noMatch);
}

function refuse(text: string): false {
  showAlert({ text: translateText(text) });
  return false;
}
