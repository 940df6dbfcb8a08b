// The rules of a form, in the order in which they are told. They see dates as dd/mm/yyyy, in every mode.
import { translateText } from '../app/translation';
import type { SubjectKey } from '../config/messages';
import { type FormField, nameValidation, textOnly } from '../lib/validators';
import { toIsoDate } from './dates';
import type { OpenForm } from './form/open-form';

export interface Check<Update extends object> {
  message: SubjectKey;
  /** The field beside which the message stands: its name in the request, or the id of a control. */
  findFault(update: Update, names: readonly FormField[], form?: Pick<OpenForm, 'chosen'>): string | undefined;
  /** The fields that it compares, if more than the one; while none of them is changed, it says nothing. */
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

/** A text that is there has to pass. */
export const valid = <Update extends object>(
  message: SubjectKey,
  field: keyof Update & string,
  isValid: (text: string) => boolean,
): Check<Update> =>
  rule<Update>(message, field, (update) => {
    const text = String(update[field] ?? '').trim();
    return !!text && !isValid(text);
  });

/** The first day is not after the last one, nor, `strictly`, the same; a day that is not told is no fault. */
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

/** Fixed forms take names in Latin letters only: `latinWords` tells it to those who have written letters. */
export const latinNames = <Update extends object>(...names: (keyof Update & string)[]): Check<Update>[] =>
  names.map((name) => valid<Update>('enterOnlyText', name, nameValidation));

export const latinMessages = {
  enterOnlyText: () => translateText('Please use only the letters A to Z'),
};

/** Names do not begin with a number; 3D printing and the 2nd Officer do. */
export const lettersFirst: Check<object> = {
  message: 'enterOnlyText',
  findFault: (_update, names) => names.find((name) => textOnly([name]))?.id,
};
