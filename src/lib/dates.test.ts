/*
 * Pins the exact texts and numbers that the date functions return. The expected values need a
 * device time zone of UTC+05:30, because durations are computed from the UTC timestamp while the
 * inputs are local times. Most inputs are therefore written without an offset or built from local
 * parts. The clock is faked around each test, and the age tests pass their own current time.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import {
  addDays,
  changeDateFormat,
  changeDateFormatWithSplitter,
  convertActualDate,
  type DateTimeOptions,
  dateDiffInYears,
  getAgeFromDOB,
  getDateTime,
  getDateTimeUTC,
  getFormattedDate,
  getFormattedDateInHifen,
  getMonthName,
  getShortMonthName,
  isDate,
} from './dates';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

describe('getDateTime', () => {
  // If several date options are set, `holiday` wins over `dateFormat`, which wins over `month`.
  // Formats are compared case-sensitively, so "MM/DD/YYYY" falls through to dd/mm/yyyy. For
  // `diff`, 10:35 local time is 05:05 UTC, or 18,300,000 ms: 5 whole hours and 305 % 60 = 5
  // minutes.
  test.each<[string, DateTimeOptions, object]>([
    ['2021-03-05T09:05:07', { date: true }, { date: '05/03/2021' }],
    ['2021-03-05T09:05:07', { date: true, month: true }, { date: '5 Mar, 2021' }],
    ['2021-03-05T09:05:07', { date: true, holiday: true }, { date: '05 Mar 2021' }],
    ['2021-03-05T09:05:07', { date: true, dateFormat: 'mm/dd/yy' }, { date: '3/5/2021' }],
    ['2021-03-05T09:05:07', { date: true, dateFormat: 'yy/mm/dd' }, { date: '2021/03/05' }],
    ['2021-03-05T09:05:07', { date: true, dateFormat: 'MM/DD/YYYY' }, { date: '05/03/2021' }],
    ['2021-03-05T09:05:07', { time: true }, { time: '09:05:07 AM' }],
    ['2021-03-05T00:30:00', { time: true }, { time: '00:30:00 AM' }],
    ['2021-03-05T12:00:00', { time: true }, { time: '12:00:00 PM' }],
    ['2021-03-05T23:59:59', { time: true }, { time: '11:59:59 PM' }],
    ['2021-03-05T13:07:09', { time: true, seconds: false }, { time: '01:07 PM' }],
    ['2021-03-05T13:07:09', { time: true, fulltime: true }, { time: '13:07' }],
    ['2021-10-09T08:07:06.005', { sqlTime: true }, { sqlTime: '2021-10-09 08:07:06:5' }],
    ['1970-01-01T10:35:00', { diff: true }, { diff: '05:05' }],
    ['2021-03-05T09:05:07', {}, {}],
  ])('%s with %o', (text, options, expected) => {
    expect(getDateTime(new Date(text).getTime(), options)).toEqual(expected);
  });

  // Falsy values become NaN before `Date` sees them, since 0 and null would otherwise give 1
  // January 1970.
  test.each([0, undefined, null, '', 'yesterday'])('%s is no time stamp', (timeStamp) => {
    const log = vi.spyOn(console, 'log').mockImplementation(() => {});
    expect(getDateTime(timeStamp, { date: true })).toBe(false);
    expect(log).toHaveBeenCalledWith('timeStamp is not valid ');
    log.mockRestore();
  });

  test('getDateTimeUTC returns the UTC date and the local time', () => {
    // This is 20:30 UTC on 1 March, so the two functions differ in the date.
    const night = new Date('2024-03-02T02:00:00+05:30');
    expect(getDateTimeUTC(night, { date: true, fulltime: true })).toEqual({
      date: '01/03/2024',
      time: '02:00',
    });
    expect(getDateTime(night, { date: true }).date).toBe('02/03/2024');
  });
});

test('date formats', () => {
  expect(convertActualDate('05/03/2021')).toBe('03/05/2021');
  expect(convertActualDate('')).toBe('');
  expect(getFormattedDate(new Date(2021, 2, 5))).toBe('03/05/2021');
  expect(getFormattedDateInHifen(new Date(2021, 2, 5))).toBe('05-03-2021');
  expect(getFormattedDate(new Date(''))).toBe('');
  expect(changeDateFormat('25/12/2023 10:30')).toBe('2023-12-25');
  expect(changeDateFormatWithSplitter('from|25/12/2023', '|', 1)).toBe('2023-12-25');
  // Month 0 looks up index -1, which gives null.
  expect([getShortMonthName(1), getShortMonthName('12'), getShortMonthName(0)]).toEqual(['Jan', 'Dec', null]);
  expect([getMonthName(9), getMonthName(null)]).toEqual(['September', null]);
});

describe('ages', () => {
  // The result is years or months without a unit: 16/03/2023 is 12 calendar months back, less one
  // because day 16 is not reached, so 11. From 24/02/2024 that leaves 0 months, and future dates
  // give negative years; both return an empty string.
  test.each([
    ['16/03/2006', 17],
    ['15/03/2006', 18],
    ['16/03/2023', 11],
    ['15/12/2023', 3],
    ['24/02/2024', ''],
    ['20/03/2024', ''],
    ['01/12/2024', ''],
    ['', ''],
  ])('born on %s, as of 15/03/2024', (birth, age) => {
    expect(getAgeFromDOB(birth, new Date(2024, 2, 15, 8).getTime())).toBe(age);
  });

  // In the third row the month difference is 0 - 11, so the 18th year is incomplete.
  test.each([
    ['2000-03-15', '2018-03-14', 17],
    ['2000-03-15', '2018-03-15', 18],
    ['2000-12-31', '2018-01-31', 17],
    ['2018-03-15', '2000-03-15', -18],
  ])('from %s to %s', (older, newer, years) => {
    expect(dateDiffInYears(new Date(older), new Date(newer))).toBe(years);
  });
});

test('addDays returns a new date', () => {
  const start = new Date(2024, 0, 31);
  // Day 32 of January rolls over to 1 February.
  expect(addDays(start, 1)).toEqual(new Date(2024, 1, 1));
  expect(start).toEqual(new Date(2024, 0, 31));
});

test('isDate', () => {
  expect([new Date(), '2024-03-01', 'soon', undefined].map(isDate)).toEqual([true, true, false, false]);
});
