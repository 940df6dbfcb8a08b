/*
 * Checks the string helpers with tables of input and expected result, mostly text as people paste
 * or type it: foreign digits, invisible marks, accents and unsafe addresses.
 */
import { expect, test } from 'vitest';
import { extractCode, firstJsonRow, isWebAddress, normaliseCode, toSearchText } from './texts';

// Empty text makes the parser throw, while `[]` has no first element; both must end as an empty
// row.
test.each([
  ['[{"Name":"Meera","MiddleName":null}]', { Name: 'Meera' }],
  ['', {}],
  ['[]', {}],
])('firstJsonRow of %s', (text, row) => {
  expect(firstJsonRow(text)).toEqual(row);
});

// The URL parser drops tabs and line breaks, so the split "javascript:" is still recognised as a
// scheme. "offer.pdf" has no scheme and makes it throw.
test.each([
  ['https://h.example/a', true],
  ['HTTP://h.example', true],
  ['javascript:alert(1)//https://h.example', false],
  ['\tjava\nscript:alert(1)', false],
  ['file:///etc/hosts', false],
  ['offer.pdf', false],
  ['', false],
])('isWebAddress of %j', (text, result) => {
  expect(isWebAddress(text)).toBe(result);
});

// Some rows mix two scripts, because each digit is converted on its own.
test.each([
  [' 12 345\u200f', '12345'],
  ['١٢٣۴۵', '12345'],
  // Chakma, and the bold digits of some keyboards.
  ['𑄷𑄸𝟑𝟒𝟓', '12345'],
  ['१२३ ৪৫', '12345'],
  ['E 100', 'E100'],
])('the code "%s" is read as %s', (text, code) => {
  expect(normaliseCode(text)).toBe(code);
});

// The last text has no run of five digits, so it passes only through the fallback that removes
// spaces.
test.each([
  'Your VelkHR code is 12345',
  'G-12345',
  '12345 is valid for 10 minutes.',
  'رمزك ١٢٣٤٥',
  ' 12 345',
])('finds the five digits in "%s"', (text) => {
  expect(extractCode(text, 5)).toBe('12345');
});

// The Hindi row must stay unchanged: its vowel signs are combining characters too, but not accents
// to be dropped.
test.each([
  ['Zoë SØREN', 'zoe soren'],
  ['Łucja Đặng', 'lucja dang'],
  ['IŞIK Işık', 'isik isik'],
  ['O’Brien', 'obrien'],
  ["O'Brien", 'obrien'],
  ['\u202aK.R. Narayanan\u202c', 'kr narayanan'],
  ['ليلى علی‌رضا', 'ليلي عليرضا'],
  ['٩٠٠٠١', '90001'],
  ['الأحمد', 'الاحمد'],
  ['दिया वर्मा', 'दिया वर्मा'],
])('%s is normalised to %s', (text, result) => {
  expect(toSearchText(text)).toBe(result);
});
