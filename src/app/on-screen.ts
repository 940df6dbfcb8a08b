// Dates and statuses as people read them, in the language in use. Requests keep the form that the service expects.
import { type DateLike, getDateTime } from '../lib/dates';
import { chosenLanguage, translateKnown, translateText } from './translation';

/** For a date with words in it, such as "5 Mar, 2021" or "Aug ,2018 - May, 2022". */
export function translateDate(text = ''): string {
  // The comma after the month is English.
  const plain = chosenLanguage() === 'english' ? text : text.replace(/ ?, ?/g, ' ');
  return plain.replace(/[a-z]{2,}/gi, translateKnown);
}

/** 5 Mar, 2021 */
export const dayText = (date: DateLike): string =>
  translateDate(getDateTime(date, { date: true, month: true }).date);

/** 04:05:30 PM */
export const timeText = (date: DateLike): string => translateDate(getDateTime(date, { time: true }).time);

/** The service writes some of its statuses as one word: "ConfirmLater". */
export const statusText = (status = ''): string => translateText(status.replace(/([a-z])([A-Z])/g, '$1 $2'));
