// The login forms' text fields with their error messages.
import { html, nothing, type TemplateResult } from 'lit-html';
import { moveFocus } from '../../app/focus';
import { translateText } from '../../app/translation';
import { trimCopied } from '../../lib/texts';
import { inputValue } from '../../screen/dom';
import type { View } from '../../screen/view';
import { fieldMessage, isChecked, isTooShort } from './field-checks';

interface Field {
  id: string;
  label: string;
  name?: string;
  type?: string;
  value?: string;
  autocomplete?: string;
  /** Shown at the end of the field. */
  control?: TemplateResult;
}

/** Phones must not autocorrect or capitalise the codes that people type here. */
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

/** The typed text, without invisible characters and with digits of other scripts converted to ASCII. */
export const fieldValue = (view: View, id: string): string => trimCopied(inputValue(`#${id}`, view.el));

function checkField({ type, target }: Event): void {
  const input = target as HTMLInputElement;
  const value = trimCopied(input.value);
  const isTyping = type === 'input' && input.ariaInvalid !== 'true';
  if (isTyping && isTooShort(input.name, value)) input.removeAttribute('aria-invalid');
  else mark(input, fieldMessage(input.name, value));
}

function mark(input: HTMLInputElement, message: string, invalid = !!message): void {
  input.ariaInvalid = String(invalid);
  const place = document.getElementById(`${input.id}_error`);
  if (place) place.textContent = message && translateText(message);
}

/** Marks the empty fields after an alert about missing input, and focuses the first of them. */
export function markEmptyFields(view: View): void {
  const inputs = view.findAll<HTMLInputElement>('form input').filter((input) => !input.closest('[hidden]'));
  const empty = inputs.filter(({ value }) => !value.trim());
  for (const input of empty) mark(input, fieldMessage(input.name, ''), true);
  moveFocus(empty[0]);
}
