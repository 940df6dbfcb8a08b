// Keeps a typed but unsent answer to the offer until the popup is opened again, even if the session has expired in
// between.
import type { View } from '../../screen/view';
import { unsentStore } from '../session/unsent';

type Field = HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement;

const answers = unsentStore<string>({ counts: (text) => !!text, reloadKey: 'answer to the offer' });

/** Radio buttons share the name of their question. */
const keyOf = (field: Field): string => (field.type === 'radio' ? field.name : field.id);

/** `key` is the field's ID, or the name of its radio buttons. */
export const typedAnswer = (key: string): string => answers().get(key) ?? '';

export const setAnswer = (key: string, text: string): void => void answers().set(key, text);

export function keepAnswer({ target }: Event): void {
  const field = target as Field;
  setAnswer(keyOf(field), field.value);
}

export const dropAnswers = (): void => answers().clear();

export function dropAnswer(popup: View): void {
  for (const field of popup.findAll<Field>('input, textarea, select')) answers().delete(keyOf(field));
}
