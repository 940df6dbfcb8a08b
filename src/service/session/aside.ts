// What is put aside in case the page ends: a phone may end it while its camera is in front, and a browser's can be
// loaded again. Only who has put it there can read it.
import { device } from '../../device/device';
import { deviceStorage } from '../../device/storage';
import { sha1Hex } from '../../lib/ciphers';
import { applicantNow, identityValue, provenContact, userNow } from './identity';
import { besidePage, seal, unseal } from './storage';

const key = 'aside';
/** Sets it apart from the values that every login clears away. */
const mark = 'aside ';

const put = (name: string, text: string, secret: string) =>
  besidePage().setItem(name, mark + seal(text, secret));

function read(name: string, secret: string): string {
  const stored = besidePage().getItem(name)?.slice(mark.length);
  return stored ? unseal(stored, secret) : '';
}

export const putAside = (text: string): void => put(key, text, userNow());

/** Once: it is not there any more afterwards. */
export function takeFromAside(): string {
  const text = read(key, userNow());
  forgetTextAside();
  return text;
}

export function forgetTextAside(): void {
  besidePage().removeItem(key);
}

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

/** Of the database in which files wait that must not outlive a logout. */
export const filesAside = 'capture until logout';

/** Names the one person for whom all of it waits, in a way that nobody can read here. */
const ownerKey = 'asideOf';

/** An applicant is somebody else to the service in each job. */
const ownerNow = () => sha1Hex(provenContact() || userNow());

/** At every login: what waits for anybody else is deleted. */
export function claimAside(): void {
  const owner = ownerNow();
  if (deviceStorage.getItem(ownerKey) !== owner) forgetAside();
  deviceStorage.setItem(ownerKey, owner);
}

/** Whether the last one who came in here, in any tab, is this tab's applicant. */
export function isSameApplicant(): boolean {
  const owner = deviceStorage.getItem(ownerKey);
  return !!provenContact() && (!owner || owner === ownerNow());
}

/** The files too, also when nobody has opened the screen that would send them. */
export function forgetAside(): void {
  forgetTextAside();
  cameraAnswered();
  globalThis.indexedDB?.deleteDatabase(filesAside);
  deviceStorage.removeItem(ownerKey);
}
