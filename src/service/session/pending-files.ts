// The databases of unsent files, and a note of whether there are any.
import { deviceStorage, requestDatabase } from '../../device/storage';

/** Files of users with a login are deleted at logout, an applicant's are kept. */
export const fileDatabases = { 'until logout': 'capture until logout', 'after logout': 'capture' } as const;

export function deleteFileDatabase(lifetime: keyof typeof fileDatabases): void {
  requestDatabase((databases) => databases.deleteDatabase(fileDatabases[lifetime]));
}

const key = 'asideFiles';

/** Kept outside the database, so that the logout question can read it synchronously. */
export function notePendingFiles(count: number): void {
  if (count) deviceStorage.setItem(key, String(count));
  else deviceStorage.removeItem(key);
}

export const hasPendingFiles = (): boolean => deviceStorage.getItem(key) !== null;
