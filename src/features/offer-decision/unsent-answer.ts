// An answer to the offer that was typed and not sent is there again when the popup opens the next time, also after a
// session that has ended meanwhile.
import type { View } from '../../screen/view';
import { unsentStore } from '../../service/session/unsent';

type Field = HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement;

const answers = unsentStore<string>({ counts: (text) => !!text, aside: 'answer to the offer' });

const fields = (popup: View, selector = 'input, textarea, select') => popup.findAll<Field>(selector);
const isChoice = (field: Field): field is HTMLInputElement => field.type === 'radio';
const keyOf = (field: Field) => (isChoice(field) ? field.name : field.id);

/** Also once a list has received its choices. */
export function restoreAnswer(popup: View, selector?: string): void {
  for (const field of fields(popup, selector)) {
    const value = answers().get(keyOf(field));
    if (value === undefined) continue;
    if (isChoice(field)) field.checked = field.value === value;
    else if (!(field instanceof HTMLSelectElement) || [...field.options].some((row) => row.value === value))
      field.value = value;
  }
}

export function keepAnswer(event: Event): void {
  const field = event.target as Field;
  answers().set(keyOf(field), field.value);
}

export function dropAnswer(popup: View): void {
  for (const field of fields(popup)) answers().delete(keyOf(field));
}
