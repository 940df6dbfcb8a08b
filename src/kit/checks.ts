// The validation rules of forms, in the order in which they are reported. They see dates as dd/mm/yyyy in every mode.
import { translateText } from '../app/translation';
import type { SubjectKey } from '../config/messages';
import { type FormField, nameValidation, textOnly } from '../lib/validators';
import { toIsoDate } from './dates';
import type { OpenForm } from './form/open-form';

export interface Check<Update extends object> {
  message: SubjectKey | { text: string };
  /** Returns the field to show the message at: its name in the request, or the id of a control. */
  findFault(
    update: Update,
    names: readonly FormField[],
    form?: Pick<OpenForm, 'chosen' | 'get'>,
  ): string | undefined;
  /**
   * The fields that the rule compares, if more than one. While none of them has been changed, the rule is not applied.
   */
  fields?: readonly string[];
}

export function rule<Update extends object>(
  message: SubjectKey,
  field: keyof Update & string,
  isBroken: (update: Update) => boolean,
  fields?: readonly (keyof Update & string)[],
): Check<Update> {
  return { message, fields, findFault: (update) => (isBroken(update) ? field : undefined) };
}

/** Checks a text unless it is empty. */
export const valid = <Update extends object>(
  message: SubjectKey,
  field: keyof Update & string,
  isValid: (text: string) => boolean,
): Check<Update> =>
  rule<Update>(message, field, (update) => {
    const text = String(update[field] ?? '').trim();
    return !!text && !isValid(text);
  });

/** The first date must not be after the last one or, if `strictly`, on the same day. Missing dates are accepted. */
export const inOrder = <Update extends object>(
  message: SubjectKey,
  first: keyof Update & string,
  last: keyof Update & string,
  strictly = false,
): Check<Update> =>
  rule<Update>(
    message,
    last,
    (update) => {
      const [from, to] = [update[first], update[last]].map((day) => toIsoDate(String(day ?? '')));
      return !!from && !!to && (from > to || (strictly && from === to));
    },
    [first, last],
  );

/** Fixed forms accept names in Latin letters only. `latinMessages` says so to people who typed other letters. */
export const latinNames = <Update extends object>(...names: (keyof Update & string)[]): Check<Update>[] =>
  names.map((name) => valid<Update>('enterOnlyText', name, nameValidation));

export const latinMessages = {
  enterOnlyText: () => translateText('Please use only the letters A to Z'),
};

/** Only for names of people: companies and job titles such as "3D Printing" or "2nd Officer" may start with a digit. */
export const lettersFirst: Check<object> = {
  message: 'enterOnlyText',
  findFault: (_update, names) => names.find((name) => textOnly([name]))?.id,
};
