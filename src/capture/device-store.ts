// What has been picked or recorded waits on the device until it has been sent: a phone may end the page while its
// camera is in front, and people come back tomorrow. Where a browser has no room for it, as in some private windows,
// it lives as long as the page.
import { sha1Hex } from '../lib/ciphers';

const table = 'unsent';
/** Nobody wants to find more than that again. */
const longest = 7 * 24 * 60 * 60 * 1000;

interface Entry {
  value: unknown;
  at: number;
}

let opening: Promise<IDBDatabase | undefined> | undefined;

function open(): Promise<IDBDatabase | undefined> {
  opening ??= new Promise((resolve) => {
    const request = globalThis.indexedDB?.open('capture', 1);
    if (!request) return resolve(undefined);
    request.onupgradeneeded = () => request.result.createObjectStore(table);
    request.onerror = () => resolve(undefined);
    request.onsuccess = () => {
      forgetOld(request.result);
      resolve(request.result);
    };
  });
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
  mode: IDBTransactionMode,
  act: (entries: IDBObjectStore) => IDBRequest,
): Promise<{ result: Result } | undefined> {
  const database = await open();
  return new Promise((resolve) => {
    if (!database) return resolve(undefined);
    const transaction = database.transaction(table, mode);
    const request = act(transaction.objectStore(table));
    transaction.oncomplete = () => resolve({ result: request.result });
    transaction.onabort = () => resolve(undefined);
  });
}

/** Keys name people: none can be read here. Whether it will be there again. Nothing, or an empty list, takes the entry away. */
export async function keepOnDevice(key: string, value: unknown): Promise<boolean> {
  const isEmpty = value === undefined || (Array.isArray(value) && !value.length);
  const entry: Entry = { value, at: Date.now() };
  try {
    return !!(await run('readwrite', (entries) =>
      isEmpty ? entries.delete(sha1Hex(key)) : entries.put(entry, sha1Hex(key)),
    ));
  } catch {
    return false;
  }
}

export async function keptOnDevice<Value>(key: string): Promise<Value | undefined> {
  const found = await run<Entry | undefined>('readonly', (entries) => entries.get(sha1Hex(key)));
  return found?.result?.value as Value | undefined;
}
