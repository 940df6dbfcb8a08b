// Encrypted values that survive a restart, under plain key names. All tabs of a browser share this storage, so a
// page with a running session trusts only what it has written itself.
import { isLoggedIn } from '../../app/person';
import { settings } from '../../config/settings';
import { deviceStorage, type Store, tabStorage } from '../../device/storage';
import { decryptSalted, encryptSalted } from '../../lib/ciphers';

/** For features that store values themselves. With a `secret`, the text can only be read with the same one. */
export const seal = (text: string, secret = ''): string => encryptSalted(text, settings.backstairs + secret);
/** Ignores words before the encrypted text. Returns an empty text if it was sealed with another secret. */
export const unseal = (stored: string, secret = ''): string =>
  decryptSalted(stored.slice(stored.lastIndexOf(' ') + 1), settings.backstairs + secret);

/** For what must survive a reload. Other people may use the same browser, so there it is deleted with the tab. */
export const pageStorage = (): Store => (settings.webApp ? tabStorage : deviceStorage);

/** Decrypted values of this page: decryption is slow on cheap phones. */
const known = new Map<string, { stored: string; value: string }>();

/** Missing values are stored as an empty string, booleans as "true" and "false". */
export function encryptLocalStorage(key: string, given: string | number | boolean | null | undefined): void {
  const value = String(given ?? '');
  const stored = encryptSalted(value, settings.backstairs);
  known.set(key, { stored, value });
  deviceStorage.setItem(key, stored);
}

/** Null for a key that was never written; empty for a value that was not stored by `encryptLocalStorage`. */
export function decryptLocalStorage(key: string): string | null {
  const own = known.get(key);
  // A phone has only one page, which may continue the session of the last run.
  if (settings.webApp && isLoggedIn()) return own?.value ?? null;
  const stored = deviceStorage.getItem(key);
  if (stored === null) return null;
  if (own?.stored === stored) return own.value;
  const value = decryptSalted(stored, settings.backstairs);
  known.set(key, { stored, value });
  return value;
}

/**
 * Kept at logout: the role whose login shows next and, on phones, the company, so that users of a quick PIN need not type
 * it.
 */
const isKept = (key: string): boolean =>
  key === 'userrole' || (key === 'SubscriptionName' && !settings.webApp);

/** Every value that `encryptLocalStorage` has stored starts with this. */
const encryptedPrefix = 'U2FsdGVkX1';

/** Empties every encrypted value, so that features need not clean up at logout. */
export function clearStoredValues(): void {
  const empty = { stored: encryptSalted('', settings.backstairs), value: '' };
  for (const [key, stored] of deviceStorage.entries()) {
    if (isKept(key) || !stored.startsWith(encryptedPrefix)) continue;
    known.set(key, empty);
    deviceStorage.setItem(key, empty.stored);
  }
}

/** Leaves the storage alone, which holds the session of another tab by now. */
export function forgetOwnValues(): void {
  known.clear();
}
