/*
 * Checks that joining dates are read month first, then day first if that fails.
 */
import { describe, expect, it } from 'vitest';
import { readJoiningDate } from './joining-date';

describe('readJoiningDate', () => {
  // Month 25 is invalid, so 25/12/2026 is swapped and shown by `toDateString`.
  it.each([
    ['03/05/2026', new Date(2026, 2, 5), '5 Mar, 2026'],
    ['25/12/2026', new Date(2026, 11, 25), 'Fri Dec 25 2026'],
    ['2026-03-05', new Date(2026, 2, 5), '5 Mar, 2026'],
  ])('reads %s', (text, date, shown) => {
    expect(readJoiningDate(text)).toEqual({ date, text: shown });
  });

  it.each([null, '', 'soon', '45/45/2026'])('finds no date in %s', (text) => {
    expect(readJoiningDate(text)).toBeUndefined();
  });
});
