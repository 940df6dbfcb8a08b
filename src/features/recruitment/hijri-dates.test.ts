/*
 * Checks monthOf from both sides: each returned day carries the month's name, while the days just
 * before and after do not, so a month cut short or overrunning at either end fails.
 */
import { expect, test } from 'vitest';
import { writeIslamicDate } from '../../lib/hijri';
import { monthOf } from './hijri-dates';

test.each([
  [new Date(2025, 2, 14), 'Ramadan'],
  [new Date(2025, 5, 1), 'Dhul Hijja'],
  [new Date(1990, 0, 1), 'Jumadal Akhira'],
])('returns exactly the days of the Hijri month of %s', (date, name) => {
  const days = monthOf(date);
  expect(days.map((day) => writeIslamicDate(day)).every((text) => text.includes(name))).toBe(true);
  const beside = [new Date(days[0] ?? date), new Date(days.at(-1) ?? date)];
  beside[0]?.setDate(beside[0].getDate() - 1);
  beside[1]?.setDate(beside[1].getDate() + 1);
  for (const day of beside) expect(writeIslamicDate(day)).not.toContain(name);
});
