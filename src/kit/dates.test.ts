/*
 * Covers reading dates as people write them, and the round from a stored date to the shown and the
 * sent form. Impossible dates must give undefined, not a neighbouring day.
 */
import { expect, test } from 'vitest';
import { parseDate, storedDate, toIsoDate } from './dates';

// Months count from 0 here, so "2020-2-5" is 5 March. For 29/02/2019 Date rolls over to 1 March,
// and parseDate rejects it because the day no longer matches.
test.each([
  ['05/03/2020', '2020-2-5'],
  ['5.3.2020', '2020-2-5'],
  ['05032020', '2020-2-5'],
  ['٠٥/٠٣/٢٠٢٠', '2020-2-5'],
  ['2020-03-05', '2020-2-5'],
  ['05 / 03 / 2020', '2020-2-5'],
  ['5-Mar-2020', '2020-2-5'],
  ['5th March, 2020', '2020-2-5'],
  ['March 5, 2020', '2020-2-5'],
  ['5 March 2020.', '2020-2-5'],
  ['\u200e05/03/2020\u200f', '2020-2-5'],
  ['5 Brumaire 2020', undefined],
  ['29/02/2019', undefined],
  ['13/13/2020', undefined],
  ['05/03/20', undefined],
  ['01/01/0001', undefined],
  ['tomorrow', undefined],
])('"%s" is read as %s', (text, day) => {
  const date = parseDate(text);
  expect(date && `${date.getFullYear()}-${date.getMonth()}-${date.getDate()}`).toBe(day);
});

test.each([
  ['5/3/2024', '05/03/2024', '2024-03-05'],
  ['05/03/2024 00:00:00', '05/03/2024', '2024-03-05'],
  ['2024-03-05T00:00:00', '05/03/2024', '2024-03-05'],
  ['Mar  5 2024 12:00AM', '05/03/2024', '2024-03-05'],
  ['05 Mar 2024', '05/03/2024', '2024-03-05'],
  [null, '', ''],
])('a stored %s is shown as %s and sent as %s', (stored, shown, sent) => {
  // The sent form is made from the shown one, so both steps must agree on dd/mm/yyyy.
  expect([storedDate(stored), toIsoDate(storedDate(stored))]).toEqual([shown, sent]);
});
