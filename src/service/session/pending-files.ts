// The unsent files of each user are in a database of their own, which `capture/device-store.ts` fills. This part is loaded
// before the login, for the logout.
import { deviceStorage, requestDatabase } from '../../device/storage';
import { ownerKey } from './identity';
import { placeOf, until } from './saved-texts';

/** Kept outside the database, so that the logout question can read it at once, and a login renew it. */
export function notePendingFiles(owner: string, count: number): void {
  if (count) deviceStorage.setItem(placeOf(owner), until());
  else deviceStorage.removeItem(placeOf(owner));
}

export const hasPendingFiles = (): boolean => deviceStorage.getItem(placeOf(ownerKey())) !== null;

let deletions = 0;

/** Changes when files are deleted, so that a late save does not bring them back. */
export const fileDeletions = (): number => deletions;

export function deletePendingFiles(owner = ownerKey()): void {
  deletions += 1;
  notePendingFiles(owner, 0);
  requestDatabase((databases) => databases.deleteDatabase(placeOf(owner)));
}
