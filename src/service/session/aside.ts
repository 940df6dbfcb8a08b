// What is put aside in case the page ends: a phone may end it while its camera is in front, and a browser's can be
// loaded again. Only who has put it there can read it.
import { device } from '../../device/device';
import { deviceStorage } from '../../device/storage';
import { sha1Hex } from '../../lib/ciphers';
import { applicantNow, identityValue, provenContact, userNow } from './identity';
import { besidePage, seal, unseal } from './storage';

const textKeys = 'aside/';
/** Sets it apart from the values that every login clears away. */
const mark = 'aside ';

const put = (name: string, text: string, secret: string) =>
  besidePage().setItem(name, mark + seal(text, secret));

function read(name: string, secret: string): string {
  const stored = besidePage().getItem(name)?.slice(mark.length);
  return stored ? unseal(stored, secret) : '';
}

export const putAside = (name: string, text: string, user: string): void => put(textKeys + name, text, user);

/** Once: it is not there any more afterwards. */
export function takeFromAside(name: string): string {
  const text = read(textKeys + name, userNow());
  if (text) forgetTextAside(name);
  return text;
}

export const forgetTextAside = (name: string): void => besidePage().removeItem(textKeys + name);

const textsAside = (): string[] =>
  besidePage()
    .entries()
    .flatMap(([key]) => (key.startsWith(textKeys) ? [key] : []));

/** Also before the screens that would take them have been opened. */
export const hasTextsAside = (): boolean => textsAside().some((key) => !!read(key, userNow()));

const cameraKey = 'asideForCamera';

/** Whose record the picture is for: HR may have another one open next time. */
const recordNow = () => applicantNow() || `${userNow()}/${identityValue('ApplicantID')}`;

/** `place` is what the picture is for. A phone that ends the page hands the picture over at the next start. */
export function openingCamera(place: string): void {
  put(cameraKey, JSON.stringify({ place, screen: location.hash.slice(1) }), recordNow());
}

export function cameraAnswered(): void {
  besidePage().removeItem(cameraKey);
}

/** The picture that the page did not live to see, in Base64, with its place and the screen that it was taken on. */
export function pictureAside(): { picture: string; place: string; screen: string } | undefined {
  const picture = device.lostPicture?.();
  const note = picture && read(cameraKey, recordNow());
  return picture && note ? { picture, ...JSON.parse(note) } : undefined;
}

/** Where files wait: whoever has a login finds them until the logout, an applicant also after it. */
export const filesAside = { 'until logout': 'capture until logout', 'beyond it': 'capture' } as const;
const forgetFiles = (waits: keyof typeof filesAside) =>
  globalThis.indexedDB?.deleteDatabase(filesAside[waits]);

const filesKey = 'asideFiles';

/** A look into the database takes longer than a question may. */
export function noteFilesAside(count: number): void {
  if (count) deviceStorage.setItem(filesKey, String(count));
  else deviceStorage.removeItem(filesKey);
}

export const hasFilesAside = (): boolean => deviceStorage.getItem(filesKey) !== null;

/** Names the one person for whom all of it waits, in a way that nobody can read here. */
const ownerKey = 'asideOf';

/** An applicant is somebody else to the service in each job. */
const ownerNow = () => sha1Hex(provenContact() || userNow());

/** At every login: what waits for anybody else is deleted. */
export function claimAside(): void {
  const owner = ownerNow();
  if (deviceStorage.getItem(ownerKey) !== owner) {
    forgetAside();
    forgetFiles('beyond it');
  }
  deviceStorage.setItem(ownerKey, owner);
}

/** Whether the last one who came in here, in any tab, is this tab's applicant. */
export function isSameApplicant(): boolean {
  const owner = deviceStorage.getItem(ownerKey);
  return !!provenContact() && (!owner || owner === ownerNow());
}

/** The files too, also when nobody has opened the screen that would send them. */
export function forgetAside(): void {
  for (const key of textsAside()) besidePage().removeItem(key);
  cameraAnswered();
  forgetFiles('until logout');
  noteFilesAside(0);
  // An applicant's files stay, and so does whose they are.
  if (!provenContact()) deviceStorage.removeItem(ownerKey);
}
