// Formats dates, statuses and names for the screen, in the current language. Requests use the service's own formats.
import { type DateLike, getDateTime } from '../lib/dates';
import { chosenLanguage, translateKnown, translateText } from './translation';

/** For a date with words in it, such as "5 Mar, 2021" or "Aug ,2018 - May, 2022". */
export function translateDate(text = ''): string {
  // Only English has a comma after the month.
  const plain = chosenLanguage() === 'english' ? text : text.replace(/ ?, ?/g, ' ');
  return plain.replace(/[a-z]{2,}/gi, translateKnown);
}

/** 5 Mar, 2021. A day without a time is the same day in every time zone. */
export function dayText(date: DateLike): string {
  const moment = /^\d{4}-\d\d-\d\d$/.test(String(date)) ? `${date}T00:00` : date;
  return translateDate(getDateTime(moment, { date: true, month: true }).date);
}

/** 04:05:30 PM */
export const timeText = (date: DateLike): string => translateDate(getDateTime(date, { time: true }).time);

/** Some of the service's statuses are written as one word, such as "ConfirmLater". */
export const statusText = (status = ''): string => translateText(status.replace(/([a-z])([A-Z])/g, '$1 $2'));

/**
 * For a name or date inside a longer text. On right-to-left pages, the name keeps its own direction, and the text that of
 * the page, even if it begins with the name.
 */
export const embed = (text = ''): string =>
  text && document.documentElement.dir === 'rtl' ? `\u200f\u2068${text}\u2069` : text;

/** Maya Fernandes, Arjun Nair */
export const listText = (names: readonly string[]): string => names.map(embed).join(`${translateText(',')} `);
