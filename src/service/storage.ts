// Enciphered values that survive a restart, under plain key names.
import { settings } from '../config/settings';
import { decryptSalted, encryptSalted } from '../lib/ciphers';

const passphrase = () => settings.backstairs + settings.appName;

/** What is missing is stored as the empty text, flags as "true" and "false". */
export function encryptLocalStorage(key: string, value: string | number | boolean | null | undefined): void {
  localStorage.setItem(key, encryptSalted(String(value ?? ''), passphrase()));
}

/** Null for a key that was never written, the empty text for a value that was not stored by `encryptLocalStorage`. */
export function decryptLocalStorage(key: string): string | null {
  const stored = localStorage.getItem(key);
  return stored === null ? null : decryptSalted(stored, passphrase());
}
