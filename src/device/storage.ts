// Wraps the browser's storage, which may be blocked or full. Values that it does not accept are kept in memory.

export interface Store {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
  entries(): [key: string, value: string][];
}

function storeOf(name: 'localStorage' | 'sessionStorage'): Store {
  const memory = new Map<string, string>();
  /** If storage is blocked, even reading `localStorage` throws. */
  const tryStorage = <Result>(act: (storage: Storage) => Result): Result | undefined => {
    try {
      return act(globalThis[name]);
    } catch {
      return undefined;
    }
  };
  const store: Store = {
    getItem: (key) => memory.get(key) ?? tryStorage((storage) => storage.getItem(key)) ?? null,
    setItem(key, value) {
      const isStored = tryStorage((storage) => {
        storage.setItem(key, value);
        return true;
      });
      if (isStored) return void memory.delete(key);
      // Otherwise the old value would return after a restart.
      store.removeItem(key);
      memory.set(key, value);
    },
    removeItem(key) {
      memory.delete(key);
      tryStorage((storage) => storage.removeItem(key));
    },
    entries: () => [...(tryStorage((storage) => Object.entries<string>(storage)) ?? []), ...memory],
  };
  return store;
}

export const deviceStorage = storeOf('localStorage');
/** Is cleared when the tab closes. */
export const tabStorage = storeOf('sessionStorage');

/** Undefined if the browser blocks databases, so that even opening or deleting one throws. */
export function requestDatabase(
  ask: (databases: IDBFactory) => IDBOpenDBRequest,
): IDBOpenDBRequest | undefined {
  try {
    return ask(indexedDB);
  } catch {
    return undefined;
  }
}
