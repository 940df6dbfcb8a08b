// Encryption of requests and stored values, and hashes. Callers provide the keys and passphrases.
import { cbc } from '@noble/ciphers/aes.js';
import { md5, sha1 } from '@noble/hashes/legacy.js';
import { bytesToHex, concatBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { base64ToBytes, bytesToBase64 } from './base64';

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ';
/** None of these characters needs escaping in JSON. */
export const requestKeyAlphabet = `${letters}${letters.toLowerCase()}0123456789+_-@=*!`;

const requestKeyLength = 16;
const saltedHeader = utf8ToBytes('Salted__');
const saltLength = 8;
const bodyStart = saltedHeader.length + saltLength;

export function randomKey(): string {
  const size = requestKeyAlphabet.length;
  // Larger bytes are skipped, because the remainder would favour the first characters.
  const limit = 256 - (256 % size);
  let key = '';
  while (key.length < requestKeyLength) {
    const bytes = crypto.getRandomValues(new Uint8Array(requestKeyLength));
    for (const byte of bytes) if (byte < limit) key += requestKeyAlphabet.charAt(byte % size);
  }
  return key.slice(0, requestKeyLength);
}

/** AES-CBC. A key of 16 characters selects AES-128. */
export function encryptRequestText(text: string, key: string, iv: string): string {
  return bytesToBase64(cbc(utf8ToBytes(key), utf8ToBytes(iv)).encrypt(utf8ToBytes(text)));
}

/** Throws if the key or IV is wrong. */
export function decryptRequestText(base64: string, key: string, iv: string): string {
  return readUtf8(cbc(utf8ToBytes(key), utf8ToBytes(iv)).decrypt(base64ToBytes(base64)));
}

/** AES-256-CBC in the salted format of `openssl enc -md md5`. */
export function encryptSalted(text: string, passphrase: string): string {
  const salt = crypto.getRandomValues(new Uint8Array(saltLength));
  const body = saltedCipher(passphrase, salt).encrypt(utf8ToBytes(text));
  return bytesToBase64(concatBytes(saltedHeader, salt, body));
}

/**
 * Returns an empty string if the value cannot be decrypted, for example because it was stored in plain text.
 */
export function decryptSalted(base64: string, passphrase: string): string {
  try {
    const bytes = base64ToBytes(base64);
    if (!saltedHeader.every((byte, i) => bytes[i] === byte)) return '';
    const cipher = saltedCipher(passphrase, bytes.subarray(saltedHeader.length, bodyStart));
    return readUtf8(cipher.decrypt(bytes.subarray(bodyStart)));
  } catch {
    return '';
  }
}

export async function sha256Hex(text: string): Promise<string> {
  // Loaded on demand, because only one screen needs it. `crypto.subtle` is not available on plain HTTP.
  const { sha256 } = await import('@noble/hashes/sha2.js');
  return bytesToHex(sha256(utf8ToBytes(text)));
}

export function sha1Hex(text: string): string {
  return bytesToHex(sha1(utf8ToBytes(text)));
}

/** Derives key and IV like OpenSSL's EVP_BytesToKey with MD5 and one iteration. */
function saltedCipher(passphrase: string, salt: Uint8Array) {
  const secret = concatBytes(utf8ToBytes(passphrase), salt);
  const first = md5(secret);
  const second = md5(concatBytes(first, secret));
  const iv = md5(concatBytes(second, secret));
  return cbc(concatBytes(first, second), iv);
}

function readUtf8(bytes: Uint8Array): string {
  return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(bytes);
}
