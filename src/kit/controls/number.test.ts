/*
 * Checks what `tidyNumber` makes of typed numbers and when `numberFault` refuses them: commas go
 * if they group thousands, so 7,20 keeps its comma and is refused.
 */
import { expect, test } from 'vitest';
import { numberFault, tidyNumber } from './number';

test.each([
  ['12,34,567.50', '1234567.50', false],
  ['1,234,567', '1234567', false],
  ['4022 0098 1776', '402200981776', false],
  ['٠٥٤٠', '0540', false],
  ['7,20', '7,20', true],
  ['540000e', '540000e', true],
])('an amount written %s is %s; refused: %s', (typed, number, refused) => {
  expect(tidyNumber(typed)).toBe(number);
  expect(!!numberFault(typed, {})).toBe(refused);
});

test('an account number has no decimal point', () => {
  expect(numberFault('5400.50', { whole: true })).toBeDefined();
});
