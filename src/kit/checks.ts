// The rules of a form, in the order in which they are told: the first broken one ends the save.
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

/** Texts do not begin with a number, unless the section's table allows it. */
export function lettersFirst<Update extends object>(fields: FieldMap<Update>): Check<Update> {
  const exempt = new Set(fields.flatMap(({ digits, id }) => (digits && id ? [id] : [])));
  return {
    says: 'enterOnlyText',
    broken: (_update, texts) => texts.find((text) => !exempt.has(text.id) && textOnly([text]))?.id,
  };
}

export function firstBroken<Update extends object>(
  checks: readonly Check<Update>[],
  update: Update,
  texts: readonly FormField[],
): { says: SubjectKey; at: string } | undefined {
  for (const { says, broken } of checks) {
    const at = broken(update, texts);
    if (at) return { says, at };
  }
  return undefined;
}
