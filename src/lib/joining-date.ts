// Parses joining dates from the service, which are usually mm/dd/yyyy but dd/mm/yyyy in some records.
import { getDateTime } from './dates';

export interface JoiningDate {
  date: Date;
  /** Formatted for display. */
  text: string;
}

/** Undefined if the text is not a date in either format. */
export function readJoiningDate(text: string | null | undefined): JoiningDate | undefined {
  if (!text) return undefined;
  // `Date` parses yyyy-mm-dd as midnight UTC, which is the previous day in time zones west of Greenwich.
  const monthFirst = new Date(text.replace(/^(\d{4})-(\d\d)-(\d\d)$/, '$1/$2/$3'));
  if (isValid(monthFirst)) {
    return { date: monthFirst, text: getDateTime(monthFirst, { date: true, month: true }).date ?? '' };
  }
  const dayFirst = new Date(text.replace(/^([^/]*)\/([^/]*)/, '$2/$1'));
  return isValid(dayFirst) ? { date: dayFirst, text: dayFirst.toDateString() } : undefined;
}

const isValid = (date: Date): boolean => !Number.isNaN(date.getTime());
