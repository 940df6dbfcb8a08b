// Keeps unsent files on the device until their owner returns, or for a week: a phone may close the page while its camera
// is open, and others may use it meanwhile. So each owner has a database, whose files are encrypted with a key made from
// the owner's identity. If the browser does not allow it, as in some private windows, files are only kept in memory.
import { serverTime } from '../app/session';
import { deviceStorage, requestDatabase } from '../device/storage';
import { sha1Hex } from '../lib/ciphers';
import { fileDeletions, notePendingFiles } from '../service/session/pending-files';
import { keptPrefix, placeOf } from '../service/session/saved-texts';
import { adoptEarlierFiles, type EarlierEntry } from './earlier-files';
import { type Sealed, sealBlob, unsealBlob } from './sealed-blob';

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
  // Hashed, because keys identify people.
  const place = sha1Hex(key);
  const files = new Map<string, File>();
  try {
    const text = JSON.stringify(value, (_, part) => {
      if (!(part instanceof File)) return part;
      const { name, type } = part;
      files.set(`${place}/${idOf(part)}`, part);
      return { storedFile: idOf(part), name, type } satisfies FileNote;
    });
    const stored = await run<string[]>(owner, 'readonly', (entries) => entries.getAllKeys(filesOf(place)));
    const known = new Set(stored?.result);
    const added = [...files].filter(([id]) => !known.has(id));
    const sealed = await Promise.all(added.map(([, file]) => sealBlob(file, owner)));
    const index = isEmpty ? undefined : await sealBlob(new Blob([text]), owner);
    if (!isCurrent()) return false;
    const saved = await run<number>(owner, 'readwrite', (entries) => {
      if (index) entries.put(index, place);
      else entries.delete(place);
      for (const [position, [id]] of added.entries()) entries.put(sealed[position], id);
      for (const id of known) if (!files.has(id)) entries.delete(id);
      return entries.count();
    });
    if (saved && isCurrent()) notePendingFiles(owner, saved.result);
    return !!saved;
  } catch {
    return false;
  }
}

/** Stands for a file in a value. Files have their own entries, because values are saved again at every change. */
interface FileNote {
  storedFile: string;
  name: string;
  type: string;
}

const ids = new WeakMap<File, string>();

function idOf(file: File): string {
  const id = ids.get(file) ?? crypto.randomUUID();
  ids.set(file, id);
  return id;
}

/** All keys that begin with the place and a slash, which "0" follows. */
const filesOf = (place: string): IDBKeyRange => IDBKeyRange.bound(`${place}/`, `${place}0`);

export async function loadFromDevice<Value>(key: string, owner: string): Promise<Value | undefined> {
  await lastSave;
  const place = sha1Hex(key);
  const read = async <Result>(act: (entries: IDBObjectStore) => IDBRequest) =>
    (await run<Result>(owner, 'readonly', act))?.result;
  try {
    const index = await read<Sealed | EarlierEntry>((entries) => entries.get(place));
    if (!index) return undefined;
    if ('value' in index) {
      void saveOnDevice(key, index.value, owner);
      return index.value as Value;
    }
    const names = (await read<string[]>((entries) => entries.getAllKeys(filesOf(place)))) ?? [];
    const sealed = (await read<Sealed[]>((entries) => entries.getAll(filesOf(place)))) ?? [];
    const contents = await Promise.all(sealed.map((file) => unsealBlob(file, owner)));
    const text = new TextDecoder().decode(await unsealBlob(index, owner));
    return JSON.parse(text, (_, part: Partial<FileNote> | null) => {
      const { storedFile = '', name = '', type } = part ?? {};
      const content = storedFile && contents[names.indexOf(`${place}/${storedFile}`)];
      if (!content) return part;
      const file = new File([content], name, { type });
      ids.set(file, storedFile);
      return file;
    });
  } catch {
    return undefined;
  }
}
