import { expect, test } from 'vitest';
import { kuwaiticalendar, writeIslamicDate } from './hijri';

test.each([
  [new Date(2000, 0, 1), 0, 'Sabt, 25 Ramadan 1420 AH'],
  [new Date(2000, 0, 1), 1, 'Ahad, 26 Ramadan 1420 AH'],
  [new Date(2024, 2, 11).getTime(), 0, 'Ithnin, 2 Ramadan 1445 AH'],
])('%s and %i days', (date, adjustment, text) => {
  expect(writeIslamicDate(date, adjustment)).toBe(text);
});

test('returns the fields of both calendars', () => {
  expect(kuwaiticalendar(new Date(2000, 0, 1))).toEqual([1, 0, 2000, 2451544, 6, 25, 8, 1420]);
});

test('has no gaps or repeated days', () => {
  // Checks 30 years: every month has 29 or 30 days, and each day follows the one before.
  let [, , , , , lastDay, lastMonth] = kuwaiticalendar(new Date(1999, 11, 31));
  for (let i = 0; i < 10631; i++) {
    const date = new Date(2000, 0, 1 + i);
    const [day, month, year, , weekday, islamicDay, islamicMonth] = kuwaiticalendar(date);
    expect([day, month, year, weekday]).toEqual([
      date.getDate(),
      date.getMonth(),
      date.getFullYear(),
      date.getDay(),
    ]);
    if (islamicDay === 1) {
      expect(islamicMonth).toBe((lastMonth + 1) % 12);
      expect([29, 30]).toContain(lastDay);
    } else {
      expect([islamicDay, islamicMonth]).toEqual([lastDay + 1, lastMonth]);
    }
    [lastDay, lastMonth] = [islamicDay, islamicMonth];
  }
});
