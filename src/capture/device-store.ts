// Stores files on the device until they have been uploaded, because a phone may close the page while its
// camera is open, and users may come back later. If the browser does not allow it, as in some private
// windows, files are only kept in memory.
import { isLoggedIn } from '../app/person';
import { requestDatabase } from '../device/storage';
import { sha1Hex } from '../lib/ciphers';
import { ownerKey } from '../service/session/identity';
import { fileDatabases, notePendingFiles } from '../service/session/pending-files';

const table = 'unsent';
/** Older files are deleted. */
const maxAge = 7 * 24 * 60 * 60 * 1000;

interface Entry {
  value: unknown;
  at: number;
}

export type Lifetime = keyof typeof fileDatabases;

const databases = new Map<Lifetime, Promise<IDBDatabase | undefined>>();

function open(lifetime: Lifetime): Promise<IDBDatabase | undefined> {
  const opening =
    databases.get(lifetime) ??
    new Promise<IDBDatabase | undefined>((resolve) => {
      const request = requestDatabase((databases) => databases.open(fileDatabases[lifetime], 1));
      if (!request) return resolve(undefined);
      request.onupgradeneeded = () => request.result.createObjectStore(table);
      request.onerror = () => resolve(undefined);
      request.onsuccess = () => {
        const { result } = request;
        // Closes the connection, because the logout deletes the database.
        result.onversionchange = () => {
          result.close();
          databases.delete(lifetime);
        };
        deleteOldEntries(result);
        resolve(result);
      };
    });
  databases.set(lifetime, opening);
  return opening;
}

function deleteOldEntries(database: IDBDatabase): void {
  const cursors = database.transaction(table, 'readwrite').objectStore(table).openCursor();
  cursors.onsuccess = () => {
    const { result: cursor } = cursors;
    if (!cursor) return;
    if ((cursor.value as Entry).at < Date.now() - maxAge) cursor.delete();
    cursor.continue();
  };
}

async function run<Result>(
  lifetime: Lifetime,
  mode: IDBTransactionMode,
  act: (entries: IDBObjectStore) => IDBRequest,
): Promise<{ result: Result } | undefined> {
  const database = await open(lifetime);
  return new Promise((resolve) => {
    if (!database) return resolve(undefined);
    const transaction = database.transaction(table, mode);
    const request = act(transaction.objectStore(table));
    transaction.oncomplete = () => resolve({ result: request.result });
    transaction.onabort = () => resolve(undefined);
  });
}

/**
 * Returns false if the value could not be stored. `undefined` and empty lists delete the entry. Keys are
 * hashed, because they identify people.
 */
export async function saveOnDevice(key: string, value: unknown, lifetime: Lifetime): Promise<boolean> {
  // After a login in another tab, the database belongs to the new user, but an upload may still be running
  // here.
  if (lifetime === 'until logout' && !(isLoggedIn() && key.startsWith(`${ownerKey()}/`))) return false;
  const isEmpty = value === undefined || (Array.isArray(value) && !value.length);
  const entry: Entry = { value, at: Date.now() };
  try {
    const saved = await run<number>(lifetime, 'readwrite', (entries) => {
      if (isEmpty) entries.delete(sha1Hex(key));
      else entries.put(entry, sha1Hex(key));
      return entries.count();
    });
    if (saved && lifetime === 'until logout' && isLoggedIn()) notePendingFiles(saved.result);
    return !!saved;
  } catch {
    return false;
  }
}

export async function loadFromDevice<Value>(key: string, lifetime: Lifetime): Promise<Value | undefined> {
  const found = await run<Entry | undefined>(lifetime, 'readonly', (entries) => entries.get(sha1Hex(key)));
  return found?.result?.value as Value | undefined;
}
