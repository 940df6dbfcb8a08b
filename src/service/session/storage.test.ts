/*
 * Each value must come back as text, with undefined as an empty string, and the raw entry must
 * differ from that text, so even an empty value is not stored as such.
 */
import { expect, test } from 'vitest';
import { decryptLocalStorage, encryptLocalStorage } from './storage';

test.each([
  ['मीरा', 'मीरा'],
  [true, 'true'],
  [7, '7'],
  ['', ''],
  [undefined, ''],
])('stores %s', (value, read) => {
  encryptLocalStorage('value', value);
  expect(localStorage.getItem('value')).not.toBe(read);
  expect(decryptLocalStorage('value')).toBe(read);
});

test('a missing value is null, and an unencrypted one is empty', () => {
  localStorage.setItem('Player_ID', '0b5e0f6e-4e0c-4a43-9d0c-1f0a3c9b7d11');
  expect(decryptLocalStorage('Player_ID')).toBe('');
  expect(decryptLocalStorage('neverWritten')).toBeNull();
});
