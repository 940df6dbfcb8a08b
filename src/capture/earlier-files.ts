// Moves the files of versions up to 3.4.8 into the database of their owner, of whom a hash was stored. They were not
// encrypted, which is made up for when the owner opens them.
import { deviceStorage, requestDatabase } from '../device/storage';
import { keptPrefix } from '../service/session/saved-texts';

const table = 'unsent';

export interface EarlierEntry {
  value: unknown;
}

export async function adoptEarlierFiles(
  existing: readonly IDBDatabaseInfo[],
  open: (name: string) => Promise<IDBDatabase | undefined>,
): Promise<void> {
  const owner = deviceStorage.getItem('asideOf');
  for (const name of ['capture until logout', 'capture']) {
    if (!existing.some((database) => database.name === name)) continue;
    const from = await open(name);
    const to = owner ? await open(keptPrefix + owner) : undefined;
    if (from && to) await copy(from, to);
    for (const database of [from, to]) database?.close();
    requestDatabase((factory) => factory.deleteDatabase(name));
  }
  deviceStorage.removeItem('asideOf');
}

function copy(from: IDBDatabase, to: IDBDatabase): Promise<unknown> {
  return new Promise((resolve) => {
    const entries = from.transaction(table).objectStore(table);
    const [keys, values] = [entries.getAllKeys(), entries.getAll()];
    values.onsuccess = () => {
      const writing = to.transaction(table, 'readwrite');
      for (const [index, key] of keys.result.entries())
        writing.objectStore(table).put(values.result[index], key);
      writing.oncomplete = resolve;
      writing.onabort = resolve;
    };
  });
}
