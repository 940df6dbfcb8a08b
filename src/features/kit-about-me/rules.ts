// The rules that the parts of About Me share. Dates are dd/mm/yyyy; an answer that is not given breaks none.
import type { SubjectKey } from '../../config/messages';
import { type Check, valid } from '../../kit/checks';
import { readDate } from '../../kit/day';
import { ageFromDOB, dateDiffInYears } from '../../lib/dates';
import { emailValidation } from '../../lib/validators';

export const email = <Update extends object>(says: SubjectKey, at: keyof Update & string): Check<Update> =>
  valid(says, at, emailValidation);

/** Whether somebody born on this day is of age, in years of 365.25 days. */
export function isOfAge(birth: string): boolean {
  const date = readDate(birth);
  return !date || ageFromDOB(date) >= 18;
}

/** Whether somebody born on the first day is of age on the second. */
export function isOfAgeOn(birth: string, day: string): boolean {
  const [born, then] = [readDate(birth), readDate(day)];
  return !born || !then || dateDiffInYears(born, then) >= 18;
}
