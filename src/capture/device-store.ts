// What has been picked or recorded waits on the device until it has been sent: a phone may end the page while its
// camera is in front, and people come back tomorrow. Where a browser has no room for it, as in some private windows,
// it lives as long as the page.
import { isLoggedIn } from '../app/person';
import { sha1Hex } from '../lib/ciphers';
import { ownerKey } from '../service/session/identity';
import { fileDatabases, notePendingFiles } from '../service/session/saved-for-reload';

const table = 'unsent';
/** Nobody wants to find more than that again. */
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
        // The logout deletes it.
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

/** Keys name people: none can be read here. Whether it will be there again. Nothing, or an empty list, takes the entry away. */
export async function keepOnDevice(key: string, value: unknown, waits: Waits): Promise<boolean> {
  // After a login in another tab the store is somebody else's, also for a file that was still on its way.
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
