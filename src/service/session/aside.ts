// What is put aside in case the page ends: a phone may end it while its camera is in front, and a browser's can be
// loaded again. Only who has put it there can read it.
import { deviceStorage } from '../../device/storage';
import { sha1Hex } from '../../lib/ciphers';
import { userNow } from './identity';
import { besidePage, seal, unseal } from './storage';

const key = 'aside';
/** Sets it apart from the values that every login clears away. */
const mark = 'aside ';

export function putAside(text: string): void {
  besidePage().setItem(key, mark + seal(text, userNow()));
}

/** Once: it is not there any more afterwards. */
export function takeFromAside(): string {
  const stored = besidePage().getItem(key)?.slice(mark.length);
  forgetTextAside();
  return stored ? unseal(stored, userNow()) : '';
}

export function forgetTextAside(): void {
  besidePage().removeItem(key);
}

/** Of the database in which files wait that must not outlive a logout. */
export const filesAside = 'capture until logout';

/** Names the one person for whom all of it waits, in a way that nobody can read here. */
const ownerKey = 'asideOf';

/** At every login: what waits for anybody else is deleted. */
export function claimAside(): void {
  const owner = sha1Hex(userNow());
  if (deviceStorage.getItem(ownerKey) !== owner) forgetAside();
  deviceStorage.setItem(ownerKey, owner);
}

/** The files too, also when nobody has opened the screen that would send them. */
export function forgetAside(): void {
  forgetTextAside();
  globalThis.indexedDB?.deleteDatabase(filesAside);
  deviceStorage.removeItem(ownerKey);
}
