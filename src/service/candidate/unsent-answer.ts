// Keeps a typed but unsent answer to the offer until the popup is opened again, even if the session has expired in
// between.
import type { View } from '../../screen/view';
import { unsentStore } from '../session/unsent';

type Field = HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement;

interface Answer {
  text: string;
  /** Filled in by the form, so that nobody need be warned about losing it. */
  isFilled?: boolean;
}

const answers = unsentStore<Answer>({
  counts: ({ text, isFilled }) => !!text && !isFilled,
  savedAs: 'answer to the offer',
});

/** Radio buttons share the name of their question. */
const keyOf = (field: Field): string => (field.type === 'radio' ? field.name : field.id);

/** `key` is the field's ID, or the name of its radio buttons. `initial` counts until the field is changed. */
export const typedAnswer = (key: string, initial = ''): string => answers().get(key)?.text ?? initial;

export const fillAnswer = (key: string, text: string): void =>
  void answers().set(key, { text, isFilled: true });

export function keepAnswer({ target }: Event): void {
  const field = target as Field;
  answers().set(keyOf(field), { text: field.value });
}

export const dropAnswers = (): void => answers().clear();

export function dropAnswer(popup: View): void {
  for (const field of popup.findAll<Field>('input, textarea, select')) answers().delete(keyOf(field));
}
