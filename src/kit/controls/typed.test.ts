/*
 * Pins down how typed numbers and codes are read, refused and cut. Field rows become specs once,
 * and each case looks its spec up by name. The same typed text goes through readTyped and
 * numberFault, so the tables show that a refused text is still read. keepToLimit is tried on a
 * real input element, which needs a test environment with a DOM.
 */
import { expect, test } from 'vitest';
import { specsOfFields } from './spec';
import { keepToLimit, numberFault, readTyped } from './typed';

const specs = specsOfFields([
  { send: 'amount', label: 'Salary', kind: 'amount' },
  { send: 'phone', label: 'Mobile', kind: 'number', limit: 10, content: 'phone' },
  { send: 'account', label: 'Account', kind: 'number' },
  { send: 'passport', label: 'Passport', limit: 9, content: 'serial' },
  { send: 'email', label: 'Email', content: 'email' },
]);

/**
 * Throws on a misspelt name, so a wrong case fails here with that name and not inside the code
 * under test.
 */
function specOf(name: string) {
  const spec = specs.find(({ id }) => id === name);
  if (!spec) throw new Error(`There is no ${name}`);
  return spec;
}

// "7,20" keeps its comma because a group before the end needs three digits, and then fails as a
// number. A hyphen goes only between digits, so "-5400" keeps its sign and is refused.
test.each([
  ['amount', '12,34,567.50', '1234567.50', false],
  ['amount', '1,234,567', '1234567', false],
  ['amount', '7,20', '7,20', true],
  ['amount', '540000e', '540000e', true],
  ['account', '4022 0098-1776', '402200981776', false],
  ['account', '٠٥٤٠ ५६', '054056', false],
  ['account', '+91', '91', false],
  ['account', '5400.50', '5400.50', true],
  ['account', '-5400', '-5400', true],
  ['phone', '(90000) 10180', '9000010180', false],
  ['phone', '+91 90000 10180', '+919000010180', true],
  ['phone', '0091 90000 10180', '00919000010180', true],
])('an %s written "%s" is %s; refused: %s', (name, typed, number, refused) => {
  expect(readTyped(typed, specOf(name))).toBe(number);
  // Only whether there is a message counts; its wording is left open.
  expect(!!numberFault(typed, specOf(name))).toBe(refused);
});

test.each([
  ['passport', ' Z 418٦093\u200f', 'Z4186093'],
  ['email', 'maya@mail.example ', 'maya@mail.example'],
])('a %s is read without what it was pasted with', (name, typed, text) => {
  expect(readTyped(typed, specOf(name))).toBe(text);
});

// "090000 10180" reads as 11 digits, one over the limit, so the leading zero goes. With "+91" the
// text stays whole, for numberFault to ask for the code to be left out.
test.each([
  ['phone', '90000101801', '9000010180'],
  ['phone', '90000 10180', '90000 10180'],
  ['phone', '090000 10180', '9000010180'],
  ['phone', '+91 90000 10180', '+91 90000 10180'],
  ['passport', 'Z 418 60932', 'Z 418 60932'],
  ['passport', 'Z41860932XX', 'Z41860932'],
])('of a %s written "%s" stays %s', (name, typed, kept) => {
  const input = Object.assign(document.createElement('input'), { value: typed });
  keepToLimit(input, specOf(name));
  expect(input.value).toBe(kept);
});
