// The rules that the parts of About Me share. Dates are dd/mm/yyyy; an answer that is not given breaks none.
import type { SubjectKey } from '../../config/messages';
import { type Check, valid } from '../../kit/checks';
import { parseDate } from '../../kit/dates';
import { ageFromDOB, dateDiffInYears } from '../../lib/dates';
import { emailValidation } from '../../lib/validators';

export const validEmail = <Update extends object>(
  message: SubjectKey,
  at: keyof Update & string,
): Check<Update> => valid(message, at, emailValidation);

/** Whether somebody born on this day is of age, in years of 365.25 days. */
export function isOfAge(birth: string): boolean {
  const date = parseDate(birth);
  return !date || ageFromDOB(date) >= 18;
}

/** Whether somebody born on the first day is of age on the second. */
export function isOfAgeOn(birth: string, day: string): boolean {
  const [born, then] = [parseDate(birth), parseDate(day)];
  return !born || !then || dateDiffInYears(born, then) >= 18;
}
