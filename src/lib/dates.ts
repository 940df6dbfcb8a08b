// Dates and times as the screens and requests write them, ages and ranges.
// Calendar fields are the device's local ones unless a name says UTC.

/** What the platform's date parser reads. */
export type DateLike = Date | number | string;

export interface DateTimeOptions {
  date?: boolean;
  /** With `date`: 5 Mar, 2021. */
  month?: boolean;
  /** With `date`: only "mm/dd/yy" and "yy/mm/dd" change the form. */
  dateFormat?: string;
  /** With `date`: 05 Mar 2021. */
  holiday?: boolean;
  /** On the 12-hour clock. */
  time?: boolean;
  /** False leaves the seconds out of `time`. */
  seconds?: boolean;
  /** On the 24-hour clock, in place of `time`. */
  fulltime?: boolean;
  /** The time stamp read as a duration. */
  diff?: boolean;
  sqlTime?: boolean;
}

interface DateTimeTexts {
  date?: string;
  time?: string;
  diff?: string;
  sqlTime?: string;
}

/** False for a time stamp that cannot be read; its members may be read all the same. */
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
const dayNames = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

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

/** As `getDateTime`, but the day is that of the UTC calendar. Times stay local. */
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
  if (options.fulltime) texts.time = `${two(time.getHours())}:${two(time.getMinutes())}`;
  if (options.diff) texts.diff = durationText(time.getTime());
  if (options.sqlTime) texts.sqlTime = sqlText(time);
  return texts;
}

function dateText([year, month, day]: CalendarDay, options: DateTimeOptions): string {
  if (options.holiday) return `${two(day)} ${getShortMonthName(month)} ${year}`;
  if (options.dateFormat === 'mm/dd/yy') return `${month}/${day}/${year}`;
  if (options.dateFormat === 'yy/mm/dd') return `${year}/${two(month)}/${two(day)}`;
  if (options.month) return `${day} ${getShortMonthName(month)}, ${year}`;
  return `${two(day)}/${two(month)}/${year}`;
}

/** Midnight is 00 AM and noon 12 PM. */
function twelveHourText(time: Date, withSeconds: boolean): string {
  const hours = time.getHours();
  const parts = [hours > 12 ? hours - 12 : hours, time.getMinutes()];
  if (withSeconds) parts.push(time.getSeconds());
  return `${parts.map(two).join(':')} ${hours < 12 ? 'AM' : 'PM'}`;
}

function durationText(milliseconds: number): string {
  const lead = (value: number) => (value > 0 && value < 10 ? `0${value}` : `${value}`);
  const hours = Math.trunc(milliseconds / 3_600_000);
  const minutes = (milliseconds / 60_000) % 60;
  return `${lead(hours)}:${milliseconds > 0 ? lead(minutes) : Math.abs(minutes)}`;
}

function sqlText(time: Date): string {
  const day = [time.getFullYear(), two(time.getMonth() + 1), two(time.getDate())].join('-');
  const clock = [time.getHours(), time.getMinutes(), time.getSeconds()].map(two).join(':');
  return `${day} ${clock}:${time.getMilliseconds()}`;
}

function two(value: number): string {
  return String(value).padStart(2, '0');
}

/** For a month number from 1 to 12. */
export function getMonthName(month: number | string | null | undefined): string | null {
  return monthNames[Number(month) - 1] ?? null;
}

export function getShortMonthName(month: number | string | null | undefined): string | null {
  return getMonthName(month)?.slice(0, 3) ?? null;
}

/** dd/mm/yyyy to mm/dd/yyyy. A text of another form comes back unchanged. */
export function convertActualDate(text: string): string {
  const [day, month, year] = text.split('/');
  return year === undefined ? text : `${month}/${day}/${year}`;
}

/** dd/mm/yyyy to the platform's date text (Fri Mar 05 2021). */
export function convertDate(text: string): string {
  return new Date(convertActualDate(text)).toDateString();
}

/** mm/dd/yyyy; empty for an invalid date. */
export function getFormattedDate(date: Date): string {
  return isDate(date) ? `${two(date.getMonth() + 1)}/${two(date.getDate())}/${date.getFullYear()}` : '';
}

/** dd-mm-yyyy; empty for an invalid date. */
export function getFormattedDateInHifen(date: Date): string {
  return isDate(date) ? `${two(date.getDate())}-${two(date.getMonth() + 1)}-${date.getFullYear()}` : '';
}

/** The weekday's name of a day written dd/mm/yyyy. */
export function getDayForDate(text: string): string {
  return dayNames[new Date(convertActualDate(text)).getDay()] ?? '';
}

/** yyyy-mm-dd of a text that begins dd/mm/yyyy and may go on after a blank. */
export function changeDateFormat(text: string): string {
  return changeDateFormatWithSplitter(text, ' ', 0);
}

/** yyyy-mm-dd of the piece, counted from 0, that holds a day written dd/mm/yyyy. */
export function changeDateFormatWithSplitter(text: string, separator: string, piece: number): string {
  return (text.split(separator)[piece] ?? '').split('/').reverse().join('-');
}

/** Whole years of 365.25 days. */
export function ageFromDOB(birth: DateLike): number {
  return Math.floor((Date.now() - new Date(birth).getTime()) / 31_557_600_000);
}

/** Years, or months under a year, or the empty text under a month, of a birth date dd/mm/yyyy. */
export function getAgeFromDOB(text: string): number | '' {
  const { years, months } = calendarAge(convertActualDate(text));
  if (years > 0) return years;
  return years === 0 && months > 0 ? months : '';
}

/** In words (1 year, 5 months), of a birth date mm/dd/yyyy. */
export function getAge(text: string): string {
  const { years, months } = calendarAge(text);
  const inWords = (count: number, unit: string) => `${count} ${unit}${count > 1 ? 's' : ''}`;
  if (years > 0) return inWords(years, 'year');
  return years === 0 && months > 0 ? inWords(months, 'month') : '';
}

function calendarAge(monthFirst: string): { years: number; months: number } {
  const now = new Date();
  const birth = new Date(monthFirst);
  const elapsed = (now.getFullYear() - birth.getFullYear()) * 12 + now.getMonth() - birth.getMonth();
  const months = now.getDate() < birth.getDate() ? elapsed - 1 : elapsed;
  return { years: Math.floor(months / 12), months: months % 12 };
}

/** Whole calendar years; negative when the first date is the later one. */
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

export function isValidRange(first: Date, last: Date): boolean {
  return first <= last;
}

/** A new date some calendar days later. */
export function addDays(date: Date, days: number): Date {
  const moved = new Date(date);
  moved.setDate(moved.getDate() + days);
  return moved;
}

/** The dates from start to stop, both included; the first is the start value itself. */
export function getDates(start: Date, stop: Date): Date[] {
  const dates: Date[] = [];
  for (let date = start; date <= stop; date = addDays(date, 1)) dates.push(date);
  return dates;
}

/** The days of a range as separate dates; empty when there is no such range. */
export function betweenDate(start: DateLike, end: DateLike): Date[] {
  const [first, last] = [new Date(start), new Date(end)];
  if (isValidRange(first, last)) return getDates(first, last);
  console.log('error occured!!!... Please Enter Valid Dates');
  return [];
}

export function padZero(value: number | string): string | number {
  const whole = Number.parseInt(String(value), 10);
  return whole < 10 ? `0${whole}` : whole;
}
