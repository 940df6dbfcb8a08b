/*
 * Checks the state behind the PIN keypad without rendering it: how PinChoice divides keys between
 * PIN and confirmation, and how PinEntry goes on after a rejection.
 */
import { expect, test } from 'vitest';
import { PinChoice, PinEntry } from './pin-entry';

/** "<" is the backspace key. */
test.each([
  ['the fifth digit belongs to the confirmation', '12345', '1234', '5', false],
  ['the confirmation is erased first, then the PIN', '123412<<<', '123', '', false],
  ['backspace in an empty PIN does nothing', '<<12', '12', '', false],
  ['a confirmation that differs', '12341243', '1234', '1243', false],
  ['a matching confirmation', '12341234', '1234', '1234', true],
  ['nothing typed', '', '', '', false],
  ['two digits and no confirmation', '12', '12', '', false],
])('%s', (_, keys, pin, confirmation, confirmed) => {
  const choice = new PinChoice();
  for (const key of keys) key === '<' ? choice.remove() : choice.add(key);
  expect([choice.pin.value, choice.confirmation.value, choice.confirmed]).toEqual([
    pin,
    confirmation,
    confirmed,
  ]);
});

// The eighth digit, at index 7, completes the confirmation. The ninth is refused by the full
// entry, so add returns false although the confirmation is still complete.
test('add returns true only for the digit that completes the confirmation', () => {
  const choice = new PinChoice();
  expect([...'123412345'].map((digit) => choice.add(digit)).indexOf(true)).toBe(7);
  expect(choice.add('6')).toBe(false);
});

// After a rejection, a digit clears the old PIN and leaves '5'. Backspace first lifts the
// rejection and shortens the PIN to '123', so the 5 is appended.
test.each([
  ['5', '5'],
  ['<5', '1235'],
])('typing "%s" after "1234" was rejected gives "%s"', (keys, value) => {
  const pin = new PinEntry();
  for (const digit of '1234') pin.add(digit);
  pin.reject();
  for (const key of keys) key === '<' ? pin.remove() : pin.add(key);
  expect(pin.value).toBe(value);
});
