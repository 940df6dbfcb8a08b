// The tabular Islamic calendar, with 30-year cycles of 10,631 days.
import { addDays } from './dates';

const weekdays = ['Ahad', 'Ithnin', 'Thulatha', 'Arbaa', 'Khams', 'Jumuah', 'Sabt'];
const months = [
  'Muharram',
  'Safar',
  "Rabi'ul Awwal",
  "Rabi'ul Akhir",
  'Jumadal Ula',
  'Jumadal Akhira',
  'Rajab',
  "Sha'ban",
  'Ramadan',
  'Shawwal',
  "Dhul Qa'ada",
  'Dhul Hijja',
];

const cycleDays = 10631;
const meanYear = cycleDays / 30;
const epoch = 1948084;
const shift = 8.01 / 60;

export type IslamicDate = [
  day: number,
  month: number,
  year: number,
  julianDayLessOne: number,
  weekday: number,
  islamicDay: number,
  islamicMonth: number,
  islamicYear: number,
];

/** Returns the fields of both calendars, for today by default. Months and weekdays are numbered from 0. */
export function kuwaiticalendar(date?: Date | number, adjustment = 0): IslamicDate {
  const julianDay = toJulianDay(addDays(new Date(date ?? Date.now()), adjustment));
  return [...toGregorian(julianDay), julianDay - 1, gmod(julianDay + 1, 7), ...toIslamic(julianDay)];
}

/** For example "Sabt, 25 Ramadan 1420 AH". */
export function writeIslamicDate(date?: Date | number, adjustment = 0): string {
  const [, , , , weekday, day, month, year] = kuwaiticalendar(date, adjustment);
  return `${weekdays[weekday]}, ${day} ${months[month]} ${year} AH`;
}

/** Modulo that is never negative for a positive m. */
function gmod(n: number, m: number): number {
  return ((n % m) + m) % m;
}

function toJulianDay(date: Date): number {
  const day = date.getDate();
  let month = date.getMonth() + 1;
  let year = date.getFullYear();
  if (month < 3) {
    year -= 1;
    month += 12;
  }
  const monthStart = Math.floor(365.25 * (year + 4716)) + Math.floor(30.6001 * (month + 1));
  return monthStart + day + gregorianShift(year, month, day) - 1524;
}

/** The offset between the Julian calendar and the Gregorian one, which starts on 15 October 1582. */
function gregorianShift(year: number, month: number, day: number): number {
  if (year === 1582 && (month > 10 || (month === 10 && day > 4))) return -10;
  if (year < 1583) return 0;
  const century = Math.floor(year / 100);
  return 2 - century + Math.floor(century / 4);
}

function toGregorian(julianDay: number): [day: number, month: number, year: number] {
  let shifted = julianDay + 1524;
  if (julianDay > 2299160) {
    const century = Math.floor((julianDay - 1867216.25) / 36524.25);
    shifted += 1 + century - Math.floor(century / 4);
  }
  const year = Math.floor((shifted - 122.1) / 365.25);
  const dayOfYear = shifted - Math.floor(365.25 * year);
  const month = Math.floor(dayOfYear / 30.6001);
  const day = dayOfYear - Math.floor(30.6001 * month);
  // Years in this calculation start in March.
  return month > 13 ? [day, month - 14, year - 4715] : [day, month - 2, year - 4716];
}

function toIslamic(julianDay: number): [day: number, month: number, year: number] {
  const days = julianDay - epoch;
  const cycle = Math.floor(days / cycleDays);
  const dayOfCycle = days - cycleDays * cycle;
  const yearOfCycle = Math.floor((dayOfCycle - shift) / meanYear);
  const dayOfYear = dayOfCycle - Math.floor(yearOfCycle * meanYear + shift);
  const month = Math.min(Math.floor((dayOfYear + 28.5001) / 29.5), 12);
  const day = dayOfYear - Math.floor(29.5001 * month - 29);
  return [day, month - 1, 30 * cycle + yearOfCycle];
}
