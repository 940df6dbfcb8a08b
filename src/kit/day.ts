// Days as the kit writes them: dd/mm/yyyy in forms, cards and rules, yyyy-mm-dd where a configured form sends them.
import { getDateTime } from '../lib/dates';
import { plainDigits } from '../lib/texts';

/** The day behind a text, whatever stands between its numbers; nothing when there is no such day. */
export function readDate(text: string): Date | undefined {
  const [, day, month, year] = /^\s*(\d{1,2})\D?(\d{1,2})\D?(\d{4})\s*$/.exec(plainDigits(text)) ?? [];
  const date = new Date(Number(year), Number(month) - 1, Number(day));
  return date.getDate() === Number(day) && date.getMonth() === Number(month) - 1 ? date : undefined;
}

export const dateText = (date: Date): string => getDateTime(date, { date: true }).date ?? '';

/** A stored date without its time, with two digits for day and month. */
export function dayOf(stored: unknown): string {
  const [text = ''] = String(stored ?? '').split(/ |T(?=\d)/);
  const date = readDate(text.replace(/^(\d{4})-(\d{1,2})-(\d{1,2})$/, '$3/$2/$1'));
  return date ? dateText(date) : text;
}

export const isoDay = (text: string): string => {
  const date = readDate(text);
  return date ? dateText(date).split('/').reverse().join('-') : text;
};
