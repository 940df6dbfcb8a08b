// Rules that the tabs of About Me share. Dates are dd/mm/yyyy; missing ones are accepted.
import { serverTime } from '../../app/session';
import type { SubjectKey } from '../../config/messages';
import { type Check, valid } from '../../kit/checks';
import { parseDate } from '../../kit/dates';
import { dateDiffInYears } from '../../lib/dates';
import { emailValidation, validateAgeis18Years } from '../../lib/validators';

export const validEmail = <Update extends object>(
  message: SubjectKey,
  at: keyof Update & string,
): Check<Update> => valid(message, at, emailValidation);

/** Whether somebody born on this date is at least 18 today. */
export function isOfAge(birth: string): boolean {
  const date = parseDate(birth);
  return !date || !validateAgeis18Years(date, serverTime());
}

/** Whether somebody born on `birth` is at least 18 on `day`. */
export function isOfAgeOn(birth: string, day: string): boolean {
  const [born, then] = [parseDate(birth), parseDate(day)];
  return !born || !then || dateDiffInYears(born, then) >= 18;
}
