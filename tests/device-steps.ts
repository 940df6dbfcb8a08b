// What a browser has stored.
import type { Page } from 'playwright-core';
import { settings } from '../src/config/settings';
import { decryptSalted } from '../src/lib/ciphers';

/** The entries of all databases, with the contents of their files. */
export const storedEntries = (page: Page) =>
  page.evaluate(async () => {
    // Turns the events of an IndexedDB request into a promise. It is defined in here because the
    // whole callback runs in the browser and cannot reach this module.
    const result = <Value>(request: IDBRequest<Value>) =>
      new Promise<Value>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = reject;
      });
    const entries: string[] = [];
    const contents: (Blob | ArrayBuffer)[] = [];
    for (const { name = '' } of await indexedDB.databases()) {
      const database = await result(indexedDB.open(name));
      for (const table of database.objectStoreNames) {
        const store = database.transaction(table).objectStore(table);
        // Both requests start together while the transaction is active. Keys and values come in
        // the same order, so one index fits both.
        const [keys, values] = await Promise.all([result(store.getAllKeys()), result(store.getAll())]);
        // JSON would turn a file into {}. Instead, push() returns the new length, so the first
        // file is noted as 1 and its bytes follow after the entries.
        const describe = (_: string, value: unknown) =>
          value instanceof Blob || value instanceof ArrayBuffer ? contents.push(value) : value;
        for (const [index, key] of keys.entries())
          entries.push([name, key, JSON.stringify(values[index], describe)].join());
      }
      // An open connection would block a later deletion of the database.
      database.close();
    }
    const decoder = new TextDecoder('latin1');
    const texts = contents.map(async (content) => decoder.decode(await new Blob([content]).arrayBuffer()));
    return [...entries, ...(await Promise.all(texts))];
  });

/** Everything that somebody can read who knows the published key. */
export async function readableData(page: Page): Promise<string> {
  const stored = await page.evaluate(() =>
    [localStorage, sessionStorage].flatMap((storage) => Object.entries<string>(storage).flat()),
  );
  // Keys are tried as well as values. Of "a b", just "b" is decrypted; a text without a space is
  // used whole.
  const decrypted = stored.map((value) => decryptSalted(value.split(' ').at(-1) ?? '', settings.backstairs));
  return [...stored, ...decrypted, ...(await storedEntries(page))].join('\n');
}
