// The rules that the parts of About Me share. Dates are dd/mm/yyyy; an answer that is not given breaks none.
import type { SubjectKey } from '../../config/messages';
import { type Check, rule } from '../../kit/checks';
import { readDate } from '../../kit/day';
import { ageFromDOB, dateDiffInYears } from '../../lib/dates';
import { emailValidation } from '../../lib/validators';

type TextOf<Update extends object> = keyof Update & string;

const textIn = <Update extends object>(update: Update, field: TextOf<Update>): string =>
  String(update[field] ?? '').trim();

/** A text that is there has to pass. */
export const valid = <Update extends object>(
  says: SubjectKey,
  at: TextOf<Update>,
  passes: (text: string) => boolean,
): Check<Update> =>
  rule<Update>(says, at, (update) => {
    const text = textIn(update, at);
    return !!text && !passes(text);
  });

export const email = <Update extends object>(says: SubjectKey, at: TextOf<Update>): Check<Update> =>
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
