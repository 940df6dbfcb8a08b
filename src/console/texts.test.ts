/*
 * Tests the text helpers with small tables of inputs and expected results, most of them edge cases
 * such as empty text, a trailing separator or an address with a query.
 */
import { expect, test } from 'vitest';
import {
  checkURL,
  checkUrlType,
  encodeDecodeString,
  encodeSHA1,
  getColorCodes,
  isJSON,
  removeAllButLast,
  scorePassword,
} from './texts';

test.each([
  ['a.b.c', 'ab.c'],
  ['a.b.', 'ab.'],
  ['abc', 'abc'],
])('removeAllButLast of %s', (text, result) => {
  expect(removeAllButLast(text, '.')).toBe(result);
});

// `0` and `null` are valid JSON, but the function is expected to accept only objects and lists.
test.each([
  ['[]', true],
  ['{}', true],
  ['0', false],
  ['null', false],
  ['Invalid Token', false],
])('isJSON of %s', (text, result) => {
  expect(isJSON(text)).toBe(result);
});

// The first flag is for `checkUrlType`, which expects a query after the image name; the second is
// for `checkURL`, which looks at the end of the address.
test.each([
  ['https://h.example/pan.PNG?sig=1', true, false],
  ['https://h.example/pan.PNG', false, false],
  ['https://h.example/pan.png', false, true],
  ['https://h.example/pan?file=a.png', false, true],
  ['https://h.example/pan.pdf?sig=1', false, false],
])('checkUrlType and checkURL detect an image in %s', (address, signed, plain) => {
  expect([checkUrlType(address), checkURL(address)]).toEqual([signed, plain]);
});

// Repeated characters earn less: `abc` scores 15, `aaa` only 9.
test.each([
  ['', 0],
  ['abc', 15],
  ['aaa', 9],
  ['aB3$', 50],
])('scorePassword of "%s"', (password, score) => {
  expect(scorePassword(password)).toBe(score);
});

test('getColorCodes counts from 1', () => {
  expect([getColorCodes(0), getColorCodes(), getColorCodes(21)]).toEqual([null, null, null]);
  expect([getColorCodes(1), getColorCodes('20')]).toEqual([expect.any(String), expect.any(String)]);
});

test('encodeSHA1 ignores the kind of line endings', () => {
  expect(encodeSHA1('a\r\nb é')).toBe('0b565593f186cbc6397806ba9851bf749f604cc7');
});

// `btoa` alone throws on such characters, so the text has to be turned into UTF-8 bytes first.
test('the Base64 codec handles any text', () => {
  const codec = encodeDecodeString();
  expect(codec.encode('मीरा')).toBe('4KSu4KWA4KSw4KS+');
  expect(codec.decode('4KSu4KWA4KSw4KS+')).toBe('मीरा');
});
