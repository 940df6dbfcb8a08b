// Saves unsent work across a reload: the user may reload the page, and a phone may kill it while the camera is open.
// Everything is encrypted with a key made from its owner's identity.
import { device } from '../../device/device';
import { deviceStorage, requestDatabase } from '../../device/storage';
import { sha1Hex } from '../../lib/ciphers';
import { applicantKey, ownerKey, recordKey, verifiedContact } from './identity';
import { pageStorage, seal, unseal } from './storage';

const textKeys = 'aside/';
/** Keeps these values out of `clearStoredValues`, which every login runs. */
const marker = 'aside ';

const write = (name: string, text: string, secret: string) =>
  pageStorage().setItem(name, marker + seal(text, secret));

function read(name: string, secret: string): string {
  const stored = pageStorage().getItem(name)?.slice(marker.length);
  return stored ? unseal(stored, secret) : '';
}

export const saveForReload = (name: string, text: string, owner: string): void =>
  write(textKeys + name, text, owner);

/** Returns the saved text and deletes it. */
export function takeSaved(name: string): string {
  const text = read(textKeys + name, ownerKey());
  if (text) deleteSaved(name);
  return text;
}

export const deleteSaved = (name: string): void => pageStorage().removeItem(textKeys + name);

const savedKeys = (): string[] =>
  pageStorage()
    .entries()
    .flatMap(([key]) => (key.startsWith(textKeys) ? [key] : []));

export const hasSavedTexts = (): boolean => savedKeys().some((key) => !!read(key, ownerKey()));

const cameraKey = 'asideForCamera';
/** A recovered picture was taken before this page, so it never belongs to a note of this page. */
let isNoteNew = false;

/** HR may have another candidate's record open when the picture arrives. */
const noteOwner = () => applicantKey() || recordKey();

/** `place` is what the picture is for. If the phone kills the page, it delivers the picture at the next start. */
export function noteCameraOpened(place: string): void {
  isNoteNew = true;
  write(cameraKey, JSON.stringify({ place, screen: location.hash.slice(1) }), noteOwner());
}

export function clearCameraNote(): void {
  pageStorage().removeItem(cameraKey);
}

/** A picture (Base64) that was taken while the phone killed the page, with its place and screen. */
export function recoveredPicture(): { picture: string; place: string; screen: string } | undefined {
  const picture = isNoteNew ? undefined : device.lostPicture?.();
  const note = picture && read(cameraKey, noteOwner());
  return picture && note ? { picture, ...JSON.parse(note) } : undefined;
}

/** Databases of unsent files. Those of users with a login are deleted at logout, an applicant's are kept. */
export const fileDatabases = { 'until logout': 'capture until logout', 'after logout': 'capture' } as const;
const deleteFileDatabase = (waits: keyof typeof fileDatabases) =>
  requestDatabase((databases) => databases.deleteDatabase(fileDatabases[waits]));

const filesKey = 'asideFiles';

/** Kept outside the database, so that the logout question can read it synchronously. */
export function notePendingFiles(count: number): void {
  if (count) deviceStorage.setItem(filesKey, String(count));
  else deviceStorage.removeItem(filesKey);
}

export const hasPendingFiles = (): boolean => deviceStorage.getItem(filesKey) !== null;

/** Holds a hash of the owner of all saved data. */
const ownerStorageKey = 'asideOf';

/** Applicants are identified by their contact, because the service gives them another id for each job. */
const hashedOwner = () => sha1Hex(verifiedContact() || ownerKey());

/** Runs at every login, and deletes what anybody else has left. */
export function claimSavedData(): void {
  const owner = hashedOwner();
  if (deviceStorage.getItem(ownerStorageKey) !== owner) {
    deleteSavedData();
    deleteFileDatabase('after logout');
  }
  deviceStorage.setItem(ownerStorageKey, owner);
}

/** Whether the latest login, in any tab, was by the applicant with this contact. */
export const isLatestLogin = (contact: string): boolean =>
  !!contact && deviceStorage.getItem(ownerStorageKey) === sha1Hex(contact);

export function deleteSavedData(): void {
  for (const key of savedKeys()) pageStorage().removeItem(key);
  clearCameraNote();
  deleteFileDatabase('until logout');
  notePendingFiles(0);
  // An applicant's files are kept, and so is their owner.
  if (!verifiedContact()) deviceStorage.removeItem(ownerStorageKey);
}
