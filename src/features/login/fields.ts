// A field of the login forms, with what is said beside it.
import { html, nothing, type TemplateResult } from 'lit-html';
import { giveFocus } from '../../app/focus';
import { translateText } from '../../app/translation';
import { toAsciiDigits } from '../../lib/texts';
import { inputValue } from '../../screen/dom';
import type { View } from '../../screen/view';
import { fieldMessage, isBegun, isChecked } from './field-checks';

interface Field {
  id: string;
  label: string;
  name?: string;
  type?: string;
  value?: string;
  autocomplete?: string;
  /** Stands at the end of the field. */
  control?: TemplateResult;
}

/** Codes are as HR wrote them: the keyboard must neither correct nor capitalise them. */
export function field(options: Field): TemplateResult {
  const {
    id,
    label,
    name = id.toLowerCase(),
    type = 'text',
    value = '',
    autocomplete = 'off',
    control = nothing,
  } = options;
  return html`<div class="field">
    <label for=${id}>${translateText(label)}</label>
    <div class="field_box">
      <input id=${id} name=${name} type=${type} value=${value} autocomplete=${autocomplete} autocapitalize="off"
        autocorrect="off" spellcheck="false" aria-describedby=${isChecked(name) ? `${id}_error` : nothing} @input=${checkField} @change=${checkField} />
      ${control}
    </div>
    ${isChecked(name) ? html`<p class="field-error" id="${id}_error" aria-live="polite"></p>` : nothing}
  </div>`;
}

/** What was typed, with the digits that the servers know. */
export const fieldValue = (view: View, id: string): string =>
  toAsciiDigits(inputValue(`#${id}`, view.el)).trim();

function checkField({ type, target }: Event): void {
  const input = target as HTMLInputElement;
  const value = toAsciiDigits(input.value).trim();
  const typing = type === 'input' && input.ariaInvalid !== 'true';
  if (typing && isBegun(input.name, value)) input.removeAttribute('aria-invalid');
  else mark(input, fieldMessage(input.name, value));
}

function mark(input: HTMLInputElement, message: string, invalid = !!message): void {
  input.ariaInvalid = String(invalid);
  const place = document.getElementById(`${input.id}_error`);
  if (place) place.textContent = message && translateText(message);
}

/** After an alert that asks for what is missing: where it goes is marked, and the first place has the focus. */
export function pointToEmpty(view: View): void {
  const inputs = view.findAll<HTMLInputElement>('form input').filter((input) => !input.closest('[hidden]'));
  const empty = inputs.filter(({ value }) => !value.trim());
  for (const input of empty) mark(input, fieldMessage(input.name, ''), true);
  giveFocus(empty[0]);
}
