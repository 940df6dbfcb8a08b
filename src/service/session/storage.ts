// Enciphered values that survive a restart, under plain key names.
import { settings } from '../../config/settings';
import { decryptSalted, encryptSalted } from '../../lib/ciphers';

const passphrase = () => settings.backstairs + settings.appName;

/** Read values in the clear: a screen reads a dozen of them as it opens, and a slow phone feels each. */
const deciphered = new Map<string, { stored: string; value: string }>();

/** What is missing is stored as the empty text, flags as "true" and "false". */
export function encryptLocalStorage(key: string, value: string | number | boolean | null | undefined): void {
  deciphered.delete(key);
  localStorage.setItem(key, encryptSalted(String(value ?? ''), passphrase()));
}

/** Null for a key that was never written, the empty text for a value that was not stored by `encryptLocalStorage`. */
export function decryptLocalStorage(key: string): string | null {
  const stored = localStorage.getItem(key);
  if (stored === null) return null;
  const known = deciphered.get(key);
  if (known?.stored === stored) return known.value;
  const value = decryptSalted(stored, passphrase());
  deciphered.set(key, { stored, value });
  return value;
}
