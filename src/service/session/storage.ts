// Enciphered values that survive a restart, under plain key names. All tabs of a browser write into the same
// storage: who is logged in here goes by what this page has written itself.
import { isLoggedIn } from '../../app/person';
import { settings } from '../../config/settings';
import { deviceStorage, type Store, tabStorage } from '../../device/storage';
import { decryptSalted, encryptSalted } from '../../lib/ciphers';

/** For what a feature keeps in a place of its own; a `secret` besides makes it unreadable without that. */
export const seal = (text: string, secret = ''): string => encryptSalted(text, settings.backstairs + secret);
/** The empty text when it was sealed otherwise. */
export const unseal = (stored: string, secret = ''): string =>
  decryptSalted(stored, settings.backstairs + secret);

/** For what waits until the page is there again. A browser may be anybody's: there it ends with the tab. */
export const besidePage = (): Store => (settings.webApp ? tabStorage : deviceStorage);

/** What this page has written or read, in the clear: a slow phone feels each value that is deciphered. */
const known = new Map<string, { stored: string; value: string }>();

/** What is missing is stored as the empty text, flags as "true" and "false". */
export function encryptLocalStorage(key: string, given: string | number | boolean | null | undefined): void {
  const value = String(given ?? '');
  const stored = encryptSalted(value, settings.backstairs);
  known.set(key, { stored, value });
  deviceStorage.setItem(key, stored);
}

/** Null for a key that was never written, the empty text for a value that was not stored by `encryptLocalStorage`. */
export function decryptLocalStorage(key: string): string | null {
  const own = known.get(key);
  // A phone has one page only, which may have taken up the session of the last run.
  if (settings.webApp && isLoggedIn()) return own?.value ?? null;
  const stored = deviceStorage.getItem(key);
  if (stored === null) return null;
  if (own?.stored === stored) return own.value;
  const value = decryptSalted(stored, settings.backstairs);
  known.set(key, { stored, value });
  return value;
}

/** Not the person's: the role whose login shows next. */
const survivor = 'userrole';

/** How every value begins that `encryptLocalStorage` has stored. */
const sealed = 'U2FsdGVkX1';

/** Whatever was stored enciphered is the person's, and goes with the session: no feature has to think of it. */
export function clearStoredValues(): void {
  const nothing = { stored: encryptSalted('', settings.backstairs), value: '' };
  for (const [key, stored] of deviceStorage.entries()) {
    if (key === survivor || !stored.startsWith(sealed)) continue;
    known.set(key, nothing);
    deviceStorage.setItem(key, nothing.stored);
  }
}

/** Another tab's person is in the storage by now: what is there is left alone. */
export function forgetOwnValues(): void {
  known.clear();
}
