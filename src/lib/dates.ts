// Formats dates and times for screens and requests, and calculates ages and ranges. Dates are in the device's
// time zone unless the name says UTC.

/** Anything that the `Date` constructor accepts. */
export type DateLike = Date | number | string;

export interface DateTimeOptions {
  date?: boolean;
  /** With `date`: 5 Mar, 2021. */
  month?: boolean;
  /** With `date`. Only "mm/dd/yy" and "yy/mm/dd" have an effect. */
  dateFormat?: string;
  /** With `date`: 05 Mar 2021. */
  holiday?: boolean;
  /** 12-hour clock. */
  time?: boolean;
  /** False omits the seconds from `time`. */
  seconds?: boolean;
  /** 24-hour clock, replaces `time`. */
  fulltime?: boolean;
  /** Formats the timestamp as a duration. */
  diff?: boolean;
  sqlTime?: boolean;
}

interface DateTimeTexts {
  date?: string;
  time?: string;
  diff?: string;
  sqlTime?: string;
}

/** False for an invalid timestamp. The type still allows reading the fields without a check. */
export type DateTimeResult = DateTimeTexts | (false & DateTimeTexts);

const monthNames = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];

export function getDateTime(
  timeStamp: DateLike | null | undefined,
  options: DateTimeOptions,
): DateTimeResult {
  return dateTimeTexts(timeStamp, options, (time) => [
    time.getFullYear(),
    time.getMonth() + 1,
    time.getDate(),
  ]);
}

/** Like `getDateTime`, but with the UTC date. Times stay local. */
export function getDateTimeUTC(
  timeStamp: DateLike | null | undefined,
  options: DateTimeOptions,
): DateTimeResult {
  return dateTimeTexts(timeStamp, options, (time) => [
    time.getUTCFullYear(),
    time.getUTCMonth() + 1,
    time.getUTCDate(),
  ]);
}

type CalendarDay = [year: number, month: number, day: number];

function dateTimeTexts(
  timeStamp: DateLike | null | undefined,
  options: DateTimeOptions,
  calendarDay: (time: Date) => CalendarDay,
): DateTimeResult {
  const time = new Date(timeStamp || Number.NaN);
  if (Number.isNaN(time.getTime())) {
    console.log('timeStamp is not valid ');
    return false as false & DateTimeTexts;
  }
  const texts: DateTimeTexts = {};
  if (options.date) texts.date = dateText(calendarDay(time), options);
  if (options.time) texts.time = twelveHourText(time, options.seconds !== false);
  if (options.fulltime) texts.time = `${twoDigits(time.getHours())}:${twoDigits(time.getMinutes())}`;
  if (options.diff) texts.diff = durationText(time.getTime());
  if (options.sqlTime) texts.sqlTime = sqlText(time);
  return texts;
}

function dateText([year, month, day]: CalendarDay, options: DateTimeOptions): string {
  if (options.holiday) return `${twoDigits(day)} ${getShortMonthName(month)} ${year}`;
  if (options.dateFormat === 'mm/dd/yy') return `${month}/${day}/${year}`;
  if (options.dateFormat === 'yy/mm/dd') return `${year}/${twoDigits(month)}/${twoDigits(day)}`;
  if (options.month) return `${day} ${getShortMonthName(month)}, ${year}`;
  return `${twoDigits(day)}/${twoDigits(month)}/${year}`;
}

/** Midnight is 00 AM and noon is 12 PM. */
function twelveHourText(time: Date, withSeconds: boolean): string {
  const hours = time.getHours();
  const parts = [hours > 12 ? hours - 12 : hours, time.getMinutes()];
  if (withSeconds) parts.push(time.getSeconds());
  return `${parts.map(twoDigits).join(':')} ${hours < 12 ? 'AM' : 'PM'}`;
}

function durationText(milliseconds: number): string {
  const withLeadingZero = (value: number) => (value > 0 && value < 10 ? `0${value}` : `${value}`);
  const hours = Math.trunc(milliseconds / 3_600_000);
  const minutes = (milliseconds / 60_000) % 60;
  return `${withLeadingZero(hours)}:${milliseconds > 0 ? withLeadingZero(minutes) : Math.abs(minutes)}`;
}

function sqlText(time: Date): string {
  const day = [time.getFullYear(), twoDigits(time.getMonth() + 1), twoDigits(time.getDate())].join('-');
  const clock = [time.getHours(), time.getMinutes(), time.getSeconds()].map(twoDigits).join(':');
  return `${day} ${clock}:${time.getMilliseconds()}`;
}

function twoDigits(value: number): string {
  return String(value).padStart(2, '0');
}

/** Months are numbered from 1. */
export function getMonthName(month: number | string | null | undefined): string | null {
  return monthNames[Number(month) - 1] ?? null;
}

export function getShortMonthName(month: number | string | null | undefined): string | null {
  return getMonthName(month)?.slice(0, 3) ?? null;
}

/** dd/mm/yyyy to mm/dd/yyyy. Other formats are returned unchanged. */
export function convertActualDate(text: string): string {
  const [day, month, year] = text.split('/');
  return year === undefined ? text : `${month}/${day}/${year}`;
}

/** mm/dd/yyyy, or an empty string for an invalid date. */
export function getFormattedDate(date: Date): string {
  return isDate(date)
    ? `${twoDigits(date.getMonth() + 1)}/${twoDigits(date.getDate())}/${date.getFullYear()}`
    : '';
}

/** dd-mm-yyyy, or an empty string for an invalid date. */
export function getFormattedDateInHifen(date: Date): string {
  return isDate(date)
    ? `${twoDigits(date.getDate())}-${twoDigits(date.getMonth() + 1)}-${date.getFullYear()}`
    : '';
}

/** Converts a text that starts with dd/mm/yyyy, optionally followed by a space and more, to yyyy-mm-dd. */
export function changeDateFormat(text: string): string {
  return changeDateFormatWithSplitter(text, ' ', 0);
}

/** Splits the text and converts the dd/mm/yyyy date at this index to yyyy-mm-dd. */
export function changeDateFormatWithSplitter(text: string, separator: string, piece: number): string {
  return (text.split(separator)[piece] ?? '').split('/').reverse().join('-');
}

// Functions that need the current time get it from their callers, who know the servers' clock.

/**
 * For a dd/mm/yyyy birth date: years, or months if younger than one year, or an empty string if younger than
 * one month.
 */
export function getAgeFromDOB(text: string, now: number): number | '' {
  const { years, months } = calendarAge(convertActualDate(text), new Date(now));
  if (years > 0) return years;
  return years === 0 && months > 0 ? months : '';
}

/** For an mm/dd/yyyy birth date. Negative before it. */
export function calendarAge(monthFirst: string, now: Date): { years: number; months: number } {
  const birth = new Date(monthFirst);
  const elapsed = (now.getFullYear() - birth.getFullYear()) * 12 + now.getMonth() - birth.getMonth();
  const months = now.getDate() < birth.getDate() ? elapsed - 1 : elapsed;
  return { years: Math.floor(months / 12), months: months % 12 };
}

/** Completed calendar years. Negative if the first date is the later one. */
export function dateDiffInYears(older: Date, newer: Date): number {
  const years = newer.getFullYear() - older.getFullYear();
  const months = newer.getMonth() - older.getMonth();
  const complete = months > 0 || (months === 0 && newer.getDate() >= older.getDate());
  return complete ? years : years - 1;
}

export function isDate(value: unknown): boolean {
  if (value === null || value === undefined) return false;
  return !Number.isNaN(new Date(value as DateLike).getTime());
}

export function addDays(date: Date, days: number): Date {
  const moved = new Date(date);
  moved.setDate(moved.getDate() + days);
  return moved;
}
