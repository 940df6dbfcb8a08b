// What outlives the page. Browsers may block their storage or have no room left in it: a value that they do not take
// lives as long as the page.

export interface Store {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
  entries(): [key: string, value: string][];
}

function storeOf(name: 'localStorage' | 'sessionStorage'): Store {
  const refused = new Map<string, string>();
  /** Where storage is blocked, even looking at it throws. */
  const attempt = <Result>(act: (storage: Storage) => Result): Result | undefined => {
    try {
      return act(globalThis[name]);
    } catch {
      return undefined;
    }
  };
  const store: Store = {
    getItem: (key) => refused.get(key) ?? attempt((storage) => storage.getItem(key)) ?? null,
    setItem(key, value) {
      const taken = attempt((storage) => {
        storage.setItem(key, value);
        return true;
      });
      if (taken) return void refused.delete(key);
      // An older value would come back with the next start.
      store.removeItem(key);
      refused.set(key, value);
    },
    removeItem(key) {
      refused.delete(key);
      attempt((storage) => storage.removeItem(key));
    },
    entries: () => [...(attempt((storage) => Object.entries<string>(storage)) ?? []), ...refused],
  };
  return store;
}

export const deviceStorage = storeOf('localStorage');
/** Ends with the browser's tab. */
export const tabStorage = storeOf('sessionStorage');
