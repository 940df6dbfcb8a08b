// The finished video and the face in it, until the offer is accepted. They survive an expired session, and a phone that
// closes the application.
import { KeptFiles } from '../../capture/kept-files';

interface Recording {
  /** The complete video. */
  superBuffer?: File;
  /** A frame of the video with the candidate's face. */
  capturedBlob?: File;
}

const recordings = new KeptFiles<Recording>('acceptance', ({ superBuffer }) => !!superBuffer);
const key = 'video';

export const recorded = (): Readonly<Recording> => recordings.get(key) ?? {};

export const keepRecording = (part: Recording): void => recordings.keep(key, { ...recorded(), ...part });

export const forgetRecording = (): void => recordings.drop(key);

export const restoreRecording = (): Promise<void> => recordings.restore(key);
