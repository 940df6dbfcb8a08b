// An answer to the offer that was typed and not sent is there again when the popup opens the next time, also after a
// session that has ended meanwhile.
import type { View } from '../../screen/view';
import { unsentStore } from '../../service/session/unsent';

type Field = HTMLTextAreaElement | HTMLSelectElement;

const answers = unsentStore<string>({ counts: (text) => !!text });

const fields = (popup: View) => popup.findAll<Field>('textarea, select');

/** Also once a list has received its choices. */
export function restoreAnswer(popup: View): void {
  for (const field of fields(popup)) field.value = answers().get(field.id) ?? field.value;
}

export function keepAnswer(event: Event): void {
  const { id, value } = event.target as Field;
  answers().set(id, value);
}

export function dropAnswer(popup: View): void {
  for (const { id } of fields(popup)) answers().delete(id);
}
