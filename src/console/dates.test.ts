/*
 * Tests the date helpers with fixed dates. The functions that calculate an age take the current
 * time as an argument, so the results do not depend on the day of the run.
 */
import { expect, test, vi } from 'vitest';
import {
  ageFromDOB,
  betweenDate,
  convertDate,
  getAge,
  getDates,
  getDayForDate,
  isValidRange,
  padZero,
} from './dates';

test('formats', () => {
  expect(convertDate('05/03/2021')).toBe('Fri Mar 05 2021');
  expect(getDayForDate('01/01/2024')).toBe('Monday');
  expect([padZero('7.9'), padZero(10)]).toEqual(['07', 10]);
});

test.each([
  ['03/15/2006', '18 years'],
  ['03/15/2023', '1 year'],
  ['03/16/2023', '11 months'],
  ['02/15/2024', '1 month'],
  ['02/24/2024', ''],
  ['12/01/2024', ''],
  ['', ''],
])('getAge for %s, as of 15/03/2024', (birth, age) => {
  // Months count from 0 in this constructor, so 2 is March.
  expect(getAge(birth, new Date(2024, 2, 15, 8).getTime())).toBe(age);
});

test('a year has 365.25 days, so the age changes at noon if a leap day is missing', () => {
  // 18 years of 365.25 days are 6574.5 days, but only 6574 lie between these dates. The missing
  // half day makes the age 17 at 11:00 and 18 at 13:00.
  const birth = new Date(2001, 2, 15);
  expect([11, 13].map((hour) => ageFromDOB(birth, new Date(2019, 2, 15, hour).getTime()))).toEqual([17, 18]);
});

test('ranges consist of calendar days', () => {
  // With a time but no zone, the text is read as local time, so `getDate` gives the same days in
  // every time zone.
  const days = betweenDate('2024-02-28T00:00', '2024-03-01T00:00');
  expect(days.map((day) => day.getDate())).toEqual([28, 29, 1]);
  const [start, next] = [new Date(2024, 0, 31), new Date(2024, 1, 1)];
  expect(getDates(start, next)).toEqual([start, next]);
  expect(getDates(start, next)[0]).toBe(start);
  expect([isValidRange(start, start), isValidRange(next, start)]).toEqual([true, false]);

  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  expect(betweenDate('2024-03-01', '2024-02-28')).toEqual([]);
  expect(betweenDate('soon', '2024-02-28')).toEqual([]);
  log.mockRestore();
});
