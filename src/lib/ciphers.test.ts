/*
 * Compares both ciphers and both digests with fixed results, which pins the formats themselves.
 * The round trips could not do that alone, because encryption and decryption might change
 * together. Random keys have no fixed result, so they are judged by their length and character
 * counts.
 */
import { describe, expect, test } from 'vitest';
import {
  decryptRequestText,
  decryptSalted,
  encryptRequestText,
  encryptSalted,
  randomKey,
  requestKeyAlphabet,
  sha1Hex,
  sha256Hex,
} from './ciphers';

// The expected values were generated with the openssl command.

describe('request cipher', () => {
  const key = 'Ab3+_-@=*!xYz019';
  // Key and IV are 16 ASCII characters each, so their UTF-8 bytes fit AES-128 and its block size.
  const iv = '02/03/2024sufFix';

  test.each([
    ['{}', 'tNMAgLpjN3FFIVJSnw0JIw=='],
    ['{"a":"123456789}', 'PEDF1imV/KAX28sm32wlD+cMs2quca+xi1saTNITH+s='],
    ['{"Name":"مريم"}', 'bNyLt1GCxzOQEVDF9schgRWloxKgq6+BFqgAEzntAKU='],
  ])('%s', (text, cipherText) => {
    expect(encryptRequestText(text, key, iv)).toBe(cipherText);
    expect(decryptRequestText(cipherText, key, iv)).toBe(text);
  });

  // Nothing in the format verifies the key. The error comes from invalid padding or invalid UTF-8
  // after decryption.
  test('decrypting with the wrong key throws', () => {
    expect(() => decryptRequestText('tNMAgLpjN3FFIVJSnw0JIw==', 'Ab3+_-@=*!xYz018', iv)).toThrow();
  });
});

describe('salted values', () => {
  const passphrase = 'c2VjcmV0LXNldHRpbmctdmFsdWU=Demo App';

  test.each([
    ['', 'U2FsdGVkX1+Aacr82wwFrMl5OdGQgCKwdhzcye8CeSQ='],
    ['true', 'U2FsdGVkX19l64UAf7pNDs1xSHO/l9f7gyLwMn7w49k='],
    ['محمد हरीश', 'U2FsdGVkX19tFeW4L+mIsfO1kbC+aabvimnr7MjJWCw5xPTN+LuuHbXJiXkJwgx0'],
    ['exactly16bytes!!', 'U2FsdGVkX1+lZS42OdmybHiahSYzuAB/drqW25rHLseVAjOY+ldHPjmFmT/BlIIO'],
  ])('decrypts what openssl encrypted: "%s"', (text, stored) => {
    expect(decryptSalted(stored, passphrase)).toBe(text);
  });

  // The leading U+FEFF survives because the decoder is told to keep it. The long text spans
  // several chunks of `bytesToBase64`.
  test.each(['', 'true', '\uFEFFمحمد हरीश', 'x'.repeat(100_000)])('reads back its own value', (text) => {
    const stored = encryptSalted(text, passphrase);
    expect(decryptSalted(stored, passphrase)).toBe(text);
    // A fresh random salt changes key, IV and result.
    expect(encryptSalted(text, passphrase)).not.toBe(stored);
  });

  // These fail at different steps: the hyphens of the id in `atob`, another layout at the header
  // check, the cut text at the block length.
  test.each([
    ['nothing', ''],
    ['a plain id', '0b5e0f6e-4e0c-4a43-9d0c-1f0a3c9b7d11'],
    ['Base64 of another layout', 'tNMAgLpjN3FFIVJSnw0JIw=='],
    ['no cipher text', 'U2FsdGVkX1+Aacr82wwFrA=='],
    ['a cut cipher text', 'U2FsdGVkX1+Aacr82wwFrMl5OdGQgCKwdhzcyQ=='],
    ['bytes that are not UTF-8', 'U2FsdGVkX18/lqDH7x5VuDes1kv7TXORWjiIPFNCmWo='],
  ])('returns an empty string for %s', (_, stored) => {
    expect(decryptSalted(stored, passphrase)).toBe('');
  });
});

test('request keys use every character of the alphabet equally often', () => {
  const counts = new Map([...requestKeyAlphabet].map((char) => [char, 0]));
  const keys = Array.from({ length: 2000 }, randomKey);
  for (const key of keys) {
    expect(key).toHaveLength(16);
    // A character outside the alphabet would get NaN as its count and fail below.
    for (const char of key) counts.set(char, (counts.get(char) ?? Number.NaN) + 1);
  }
  expect(counts.size).toBe(69);
  // The expected count is 464. The bounds are more than six standard deviations away.
  for (const count of counts.values()) {
    expect(count).toBeGreaterThan(320);
    expect(count).toBeLessThan(610);
  }
});

test('digests', async () => {
  expect(sha1Hex('a\nb é')).toBe('0b565593f186cbc6397806ba9851bf749f604cc7');
  expect(await sha256Hex('a\nb é')).toBe('787464bcad2c3f049e19195351152d6fbf553143ea21acb713fb4bedb76a0449');
});
