// Keeps unsent files on the device until their owner returns, or for a week: a phone may close the page while its camera
// is open, and others may use it meanwhile. So each owner has a database, whose files are encrypted with a key made from
// the owner's identity. If the browser does not allow it, as in some private windows, files are only kept in memory.
import { serverTime } from '../app/session';
import { deviceStorage, requestDatabase } from '../device/storage';
import { sha1Hex } from '../lib/ciphers';
import { fileDeletions, notePendingFiles } from '../service/session/pending-files';
import { keptPrefix, placeOf } from '../service/session/saved-texts';
import { adoptEarlierFiles, type EarlierEntry } from './earlier-files';
import { type Sealed, sealValue, unsealValue } from './sealed-value';

const table = 'unsent';
const maxAge = 7;
const patience = 2000;

/** Each database has the day of its last use as its version, so that it can expire without being opened. */
const today = (): number => Math.floor(serverTime() / (24 * 3_600_000));

const databases = new Map<string, Promise<IDBDatabase | undefined>>();

function open(owner: string): Promise<IDBDatabase | undefined> {
  const name = placeOf(owner);
  const known = databases.get(name);
  if (known) return known;
  const opening = deleteExpired().then(() => openDatabase(name, today()));
  // A tab that the browser has suspended can block the database for hours, and the user would wait for it.
  const patient = Promise.race([opening, new Promise<undefined>((resolve) => setTimeout(resolve, patience))]);
  databases.set(name, patient);
  void opening.then(() => databases.set(name, opening));
  return patient;
}

function openDatabase(name: string, version?: number): Promise<IDBDatabase | undefined> {
  return new Promise((resolve) => {
    const request = requestDatabase((factory) => factory.open(name, version));
    if (!request) return resolve(undefined);
    request.onupgradeneeded = () => {
      const { result } = request;
      if (!result.objectStoreNames.contains(table)) result.createObjectStore(table);
    };
    // The clock was ahead when the database was last used.
    const isNewer = () => version && request.error?.name === 'VersionError';
    request.onerror = () => resolve(isNewer() ? openDatabase(name) : undefined);
    request.onsuccess = () => {
      const { result } = request;
      // Closes the connection, because a logout deletes the database, and another tab may open it on another day.
      result.onversionchange = () => {
        result.close();
        databases.delete(name);
      };
      resolve(result);
    };
  });
}

async function deleteExpired(): Promise<void> {
  const all = await listDatabases();
  for (const { name = '', version = 0 } of all) {
    // Owners may have logged in since without opening their files.
    const isOld = version < today() - maxAge && !deviceStorage.getItem(name);
    if (name.startsWith(keptPrefix) && isOld) requestDatabase((factory) => factory.deleteDatabase(name));
  }
  await adoptEarlierFiles(all, (name) => openDatabase(name, today()));
}

async function listDatabases(): Promise<IDBDatabaseInfo[]> {
  try {
    return await indexedDB.databases();
  } catch {
    return [];
  }
}

async function run<Result>(
  owner: string,
  mode: IDBTransactionMode,
  act: (entries: IDBObjectStore) => IDBRequest,
): Promise<{ result: Result } | undefined> {
  const database = await open(owner);
  return new Promise((resolve) => {
    if (!database) return resolve(undefined);
    const transaction = database.transaction(table, mode);
    const request = act(transaction.objectStore(table));
    transaction.oncomplete = () => resolve({ result: request.result });
    transaction.onabort = () => resolve(undefined);
  });
}

let lastSave: Promise<unknown> = Promise.resolve();

/** Returns false if the value could not be stored. `undefined` and empty lists delete the entry. */
export function saveOnDevice(key: string, value: unknown, owner: string): Promise<boolean> {
  const deletions = fileDeletions();
  const isCurrent = () => deletions === fileDeletions();
  // One after the other, because encrypting an earlier value may take longer.
  const save = lastSave.then(() => saveNow(key, value, owner, isCurrent));
  lastSave = save;
  return save;
}

async function saveNow(
  key: string,
  value: unknown,
  owner: string,
  isCurrent: () => boolean,
): Promise<boolean> {
  const isEmpty = value === undefined || (Array.isArray(value) && !value.length);
  try {
    const sealed = isEmpty ? undefined : await sealValue(value, owner);
    if (!isCurrent()) return false;
    const saved = await run<number>(owner, 'readwrite', (entries) => {
      // Hashed, because keys identify people.
      if (sealed) entries.put(sealed, sha1Hex(key));
      else entries.delete(sha1Hex(key));
      return entries.count();
    });
    if (saved && isCurrent()) notePendingFiles(owner, saved.result);
    return !!saved;
  } catch {
    return false;
  }
}

export async function loadFromDevice<Value>(key: string, owner: string): Promise<Value | undefined> {
  await lastSave;
  try {
    const found = await run<Sealed | EarlierEntry | undefined>(owner, 'readonly', (entries) =>
      entries.get(sha1Hex(key)),
    );
    const sealed = found?.result;
    if (!sealed || !('value' in sealed)) return sealed && ((await unsealValue(sealed, owner)) as Value);
    void saveOnDevice(key, sealed.value, owner);
    return sealed.value as Value;
  } catch {
    return undefined;
  }
}
