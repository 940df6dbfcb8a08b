// Unsent texts and files on this device belong to the user who has logged in last.
import { isApplicant } from '../../app/person';
import { deviceStorage } from '../../device/storage';
import { sha1Hex } from '../../lib/ciphers';
import { ownerKey } from './identity';
import { deleteFileDatabase, notePendingFiles } from './pending-files';
import { deleteSavedTexts } from './saved-texts';
import { pageStorage } from './storage';

/** Holds a hash of the owner, for the device and for this tab. */
const key = 'asideOf';
const storages = () => [deviceStorage, pageStorage()];

/** Whether the latest login, in any tab, was by this user. */
export const isLatestLogin = (owner: string): boolean => deviceStorage.getItem(key) === sha1Hex(owner);

/** Runs at every login, and deletes what anybody else has left. */
export function claimSavedData(): void {
  const owner = ownerKey();
  if (!isLatestLogin(owner)) {
    deleteSavedData();
    deleteFileDatabase('after logout');
  }
  // The user may have logged in in another tab before, while this one still had somebody else's texts.
  if (pageStorage().getItem(key) !== sha1Hex(owner)) deleteSavedTexts();
  for (const storage of storages()) storage.setItem(key, sha1Hex(owner));
}

export function deleteSavedData(): void {
  deleteSavedTexts();
  deleteFileDatabase('until logout');
  notePendingFiles(0);
  // An applicant's files are kept, and so is their owner.
  if (!isApplicant()) for (const storage of storages()) storage.removeItem(key);
}
