// Restores a typed but unsent answer to the offer when the popup is opened again, even if the session has expired in
// between.
import type { View } from '../../screen/view';
import { unsentStore } from '../session/unsent';

type Field = HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement;

const answers = unsentStore<string>({ counts: (text) => !!text, reloadKey: 'answer to the offer' });

const fields = (popup: View, selector = 'input, textarea, select') => popup.findAll<Field>(selector);
const isChoice = (field: Field): field is HTMLInputElement => field.type === 'radio';
const storageKey = (field: Field) => (isChoice(field) ? field.name : field.id);

/** Call this again for a select element after its options have been loaded. */
export function restoreAnswer(popup: View, selector?: string): void {
  for (const field of fields(popup, selector)) {
    const value = answers().get(storageKey(field));
    if (value === undefined) continue;
    if (isChoice(field)) field.checked = field.value === value;
    else if (!(field instanceof HTMLSelectElement) || [...field.options].some((row) => row.value === value))
      field.value = value;
  }
}

export function keepAnswer(event: Event): void {
  const field = event.target as Field;
  answers().set(storageKey(field), field.value);
}

export const dropAnswers = (): void => answers().clear();

export function dropAnswer(popup: View): void {
  for (const field of fields(popup)) answers().delete(storageKey(field));
}
