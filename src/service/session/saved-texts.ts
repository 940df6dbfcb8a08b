// Keeps unsent texts on the device until their owner returns, or for a week. Others may use the device meanwhile, so the
// owner is part of the key, as a hash, and the texts are encrypted with a key made from the owner's identity.
import { serverTime } from '../../app/session';
import { deviceStorage } from '../../device/storage';
import { sha1Hex } from '../../lib/ciphers';
import { ownerKey } from './identity';
import { seal, unseal } from './storage';

export const keptPrefix = 'kept/';
const day = 24 * 3_600_000;
const week = 7;

/** Where everything of this owner is kept. Files are in a database of this name. */
export const placeOf = (owner: string): string => keptPrefix + sha1Hex(owner);

const keyOf = (name: string, owner: string): string => `${placeOf(owner)}/${sha1Hex(name)}`;

/** The date in front also keeps the value at logout, see `clearStoredValues`. */
export const until = (days = week): string => String(serverTime() + days * day);

const hasExpired = (stored: string): boolean => Number.parseInt(stored, 10) < serverTime();

export const saveText = (name: string, text: string, owner = ownerKey(), days = week): void =>
  deviceStorage.setItem(keyOf(name, owner), `${until(days)} ${seal(text, owner)}`);

export function readSaved(name: string, owner = ownerKey()): string {
  const stored = deviceStorage.getItem(keyOf(name, owner)) ?? '';
  return hasExpired(stored) ? '' : unseal(stored, owner);
}

export const deleteSaved = (name: string, owner = ownerKey()): void =>
  deviceStorage.removeItem(keyOf(name, owner));

const textsOf = (owner: string): string[] =>
  deviceStorage.entries().flatMap(([key]) => (key.startsWith(`${placeOf(owner)}/`) ? [key] : []));

export const hasSavedTexts = (owner = ownerKey()): boolean => textsOf(owner).length > 0;

export function deleteSavedTexts(owner = ownerKey()): void {
  for (const key of textsOf(owner)) deviceStorage.removeItem(key);
}

/** Runs at every login: the owner's week starts again, and that of others may be over. */
export function renewSavedTexts(owner = ownerKey()): void {
  for (const [key, stored] of deviceStorage.entries()) {
    if (!key.startsWith(keptPrefix)) continue;
    if (hasExpired(stored)) deviceStorage.removeItem(key);
    else if (key.startsWith(placeOf(owner))) deviceStorage.setItem(key, stored.replace(/^\d+/, until()));
  }
}
