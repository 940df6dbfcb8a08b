// The rules of a form, in the order in which they are told.
import type { SubjectKey } from '../config/messages';
import { type FormField, textOnly } from '../lib/validators';
import type { FieldMap } from './field-map';

export interface Check<Update extends object> {
  says: SubjectKey;
  /** The field beside which the message stands: its name in the request, or the id of a control. */
  broken(update: Update, texts: readonly FormField[]): string | undefined;
}

export function rule<Update extends object>(
  says: SubjectKey,
  at: keyof Update & string,
  breaks: (update: Update) => boolean,
): Check<Update> {
  return { says, broken: (update) => (breaks(update) ? at : undefined) };
}

/** Texts do not begin with a number, unless the section's table says `numberFirst`. */
export function lettersFirst<Update extends object>(fields: FieldMap<Update>): Check<Update> {
  const exempt = new Set(fields.flatMap(({ numberFirst, id }) => (numberFirst && id ? [id] : [])));
  return {
    says: 'enterOnlyText',
    broken: (_update, texts) => texts.find((text) => !exempt.has(text.id) && textOnly([text]))?.id,
  };
}
