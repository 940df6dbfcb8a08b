// Stores files on the device until they have been uploaded, because a phone may close the page while its camera is
// open, and users may come back later. If the browser does not allow it, as in some private windows, files are only
// kept in memory.
import { isLoggedIn } from '../app/person';
import { sha1Hex } from '../lib/ciphers';
import { ownerKey } from '../service/session/identity';
import { fileDatabases, notePendingFiles } from '../service/session/saved-for-reload';

const table = 'unsent';
/** Older files are deleted. */
const longest = 7 * 24 * 60 * 60 * 1000;

interface Entry {
  value: unknown;
  at: number;
}

export type Waits = keyof typeof fileDatabases;

const opened = new Map<Waits, Promise<IDBDatabase | undefined>>();

function open(waits: Waits): Promise<IDBDatabase | undefined> {
  const opening =
    opened.get(waits) ??
    new Promise<IDBDatabase | undefined>((resolve) => {
      const request = globalThis.indexedDB?.open(fileDatabases[waits], 1);
      if (!request) return resolve(undefined);
      request.onupgradeneeded = () => request.result.createObjectStore(table);
      request.onerror = () => resolve(undefined);
      request.onsuccess = () => {
        const { result } = request;
        // Closes the connection, because the logout deletes the database.
        result.onversionchange = () => {
          result.close();
          opened.delete(waits);
        };
        forgetOld(result);
        resolve(result);
      };
    });
  opened.set(waits, opening);
  return opening;
}

function forgetOld(database: IDBDatabase): void {
  const cursors = database.transaction(table, 'readwrite').objectStore(table).openCursor();
  cursors.onsuccess = () => {
    const { result: cursor } = cursors;
    if (!cursor) return;
    if ((cursor.value as Entry).at < Date.now() - longest) cursor.delete();
    cursor.continue();
  };
}

async function run<Result>(
  waits: Waits,
  mode: IDBTransactionMode,
  act: (entries: IDBObjectStore) => IDBRequest,
): Promise<{ result: Result } | undefined> {
  const database = await open(waits);
  return new Promise((resolve) => {
    if (!database) return resolve(undefined);
    const transaction = database.transaction(table, mode);
    const request = act(transaction.objectStore(table));
    transaction.oncomplete = () => resolve({ result: request.result });
    transaction.onabort = () => resolve(undefined);
  });
}

/**
 * Returns false if the value could not be stored. `undefined` and empty lists delete the entry. Keys are hashed,
 * because they identify people.
 */
export async function keepOnDevice(key: string, value: unknown, waits: Waits): Promise<boolean> {
  // After a login in another tab, the database belongs to the new user, but an upload may still be running here.
  if (waits === 'until logout' && !(isLoggedIn() && key.startsWith(`${ownerKey()}/`))) return false;
  const isEmpty = value === undefined || (Array.isArray(value) && !value.length);
  const entry: Entry = { value, at: Date.now() };
  try {
    const kept = await run<number>(waits, 'readwrite', (entries) => {
      if (isEmpty) entries.delete(sha1Hex(key));
      else entries.put(entry, sha1Hex(key));
      return entries.count();
    });
    if (kept && waits === 'until logout' && isLoggedIn()) notePendingFiles(kept.result);
    return !!kept;
  } catch {
    return false;
  }
}

export async function keptOnDevice<Value>(key: string, waits: Waits): Promise<Value | undefined> {
  const found = await run<Entry | undefined>(waits, 'readonly', (entries) => entries.get(sha1Hex(key)));
  return found?.result?.value as Value | undefined;
}
