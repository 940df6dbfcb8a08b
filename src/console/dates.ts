import { addDays, calendarAge, convertActualDate, type DateLike } from '../lib/dates';

const dayNames = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

/** dd/mm/yyyy to the format of `toDateString` (Fri Mar 05 2021). */
export function convertDate(text: string): string {
  return new Date(convertActualDate(text)).toDateString();
}

/** The name of the weekday of a dd/mm/yyyy date. */
export function getDayForDate(text: string): string {
  return dayNames[new Date(convertActualDate(text)).getDay()] ?? '';
}

/** In years of 365.25 days, rounded down. */
export function ageFromDOB(birth: DateLike, now: number): number {
  return Math.floor((now - new Date(birth).getTime()) / 31_557_600_000);
}

/** For an mm/dd/yyyy birth date: "1 year", "5 months". */
export function getAge(text: string, now: number): string {
  const { years, months } = calendarAge(text, new Date(now));
  const inWords = (count: number, unit: string) => `${count} ${unit}${count > 1 ? 's' : ''}`;
  if (years > 0) return inWords(years, 'year');
  return years === 0 && months > 0 ? inWords(months, 'month') : '';
}

export function isValidRange(first: Date, last: Date): boolean {
  return first <= last;
}

/** All dates from start to stop, inclusive. The first one is the start object itself. */
export function getDates(start: Date, stop: Date): Date[] {
  const dates: Date[] = [];
  for (let date = start; date <= stop; date = addDays(date, 1)) dates.push(date);
  return dates;
}

/** All dates of a range as new objects, or an empty list if the range is invalid. */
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
