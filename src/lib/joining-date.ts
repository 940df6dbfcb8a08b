// The joining date as the service writes it: month first as a rule, day first in some records.
import { getDateTime } from './dates';

export interface JoiningDate {
  date: Date;
  /** As screens show it. */
  text: string;
}

/** Nothing for a text that holds no date in either order. */
export function readJoiningDate(text: string | null | undefined): JoiningDate | undefined {
  if (!text) return undefined;
  // The platform reads a day with hyphens alone as a moment in UTC: west of Greenwich that is the day before.
  const monthFirst = new Date(text.replace(/^(\d{4})-(\d\d)-(\d\d)$/, '$1/$2/$3'));
  if (isReadable(monthFirst)) {
    return { date: monthFirst, text: getDateTime(monthFirst, { date: true, month: true }).date ?? '' };
  }
  const dayFirst = new Date(text.replace(/^([^/]*)\/([^/]*)/, '$2/$1'));
  return isReadable(dayFirst) ? { date: dayFirst, text: dayFirst.toDateString() } : undefined;
}

const isReadable = (date: Date): boolean => !Number.isNaN(date.getTime());
