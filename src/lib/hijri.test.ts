import { expect, test } from 'vitest';
import { writeIslamicDate } from './hijri';

test.each([
  [new Date(2000, 0, 1), 'Sabt, 24 Ramadan 1420 AH'],
  // The first days of Ramadan and of the year, as announced.
  [new Date(2024, 2, 11), 'Ithnin, 1 Ramadan 1445 AH'],
  [new Date(2025, 5, 26), 'Khams, 1 Muharram 1447 AH'],
])('%s is %s', (date, text) => {
  expect(writeIslamicDate(date)).toBe(text);
});
