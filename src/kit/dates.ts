// Dates in the kit are dd/mm/yyyy in forms, on cards and in rules, and yyyy-mm-dd in requests of configured forms.
import { getDateTime } from '../lib/dates';
import { trimCopied } from '../lib/texts';

const months = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'];

/** Turns 2020-03-05, 5th March 2020 and March 5, 2020 into 5/3/2020. */
function dayFirst(text: string): string {
  const plain = trimCopied(text).toLowerCase().replace(/[.,]$/, '');
  return plain
    .replace(/^(\d{4})\D(\d{1,2})\D(\d{1,2})$/, '$3/$2/$1')
    .replace(/^([a-z]+)\W+(\d{1,2})(?=\D)/, '$2 $1')
    .replace(/^(\d+)(?:st|nd|rd|th)\b/, '$1')
    .replace(/[a-z]{3,}/, (name) => String(months.indexOf(name.slice(0, 3)) + 1));
}

/** Accepts any separators. Returns undefined if there is no such date. */
export function parseDate(text: string): Date | undefined {
  const [, day, month, year] = /^(\d{1,2})\W{0,3}(\d{1,2})\W{0,3}([1-9]\d{3})$/.exec(dayFirst(text)) ?? [];
  const date = new Date(Number(year), Number(month) - 1, Number(day));
  return date.getDate() === Number(day) && date.getMonth() === Number(month) - 1 ? date : undefined;
}

export const formatDate = (date: Date): string => getDateTime(date, { date: true }).date ?? '';

/** Formats a date from the service, which may have a time or single digits. */
export function storedDate(stored: unknown): string {
  const text = String(stored ?? '').replace(/(T|\s+)\d{1,2}:.*$/, '');
  const date = parseDate(text) ?? parseDate(text.split(' ')[0] ?? '');
  return date ? formatDate(date) : text;
}

export const toIsoDate = (text: string): string => {
  const date = parseDate(text);
  return date ? formatDate(date).split('/').reverse().join('-') : text;
};
