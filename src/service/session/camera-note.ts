// Remembers what a picture is for. If the phone kills the page while the camera is open, it delivers the picture at the
// next start.
import { device } from '../../device/device';
import { recordKey } from './identity';
import { deleteSaved, readSaved, saveText } from './saved-texts';

const name = 'camera';
/** A recovered picture was taken before this page, so it never belongs to a note of this page. */
let isNoteNew = false;

/** HR may have another candidate's record open when the picture arrives. */
export function noteCameraOpened(place: string): void {
  isNoteNew = true;
  saveText(name, JSON.stringify({ place, screen: location.hash.slice(1) }), recordKey());
}

export const clearCameraNote = (): void => deleteSaved(name, recordKey());

/** A picture (Base64) that was taken while the phone killed the page, with its place and screen. */
export function recoveredPicture(): { picture: string; place: string; screen: string } | undefined {
  const picture = isNoteNew ? undefined : device.lostPicture?.();
  const note = picture && readSaved(name, recordKey());
  return picture && note ? { picture, ...JSON.parse(note) } : undefined;
}
