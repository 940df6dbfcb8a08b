// Draws a field: its label, its control and the place for a message. Which control, the table says.
import { html, nothing, type TemplateResult } from 'lit-html';
import { ifDefined } from 'lit-html/directives/if-defined.js';
import { translateText } from '../app/translation';
import { dateControl } from './date-field';
import type { FieldSpec } from './field-spec';

/**
 * `wrapper` is the class of the surrounding div; `control` draws the bare element, and drawField
 * adds label and message place.
 */
interface Renderer {
  wrapper: string;
  control(spec: FieldSpec): TemplateResult;
}

/**
 * The controls name this id in aria-describedby and drawField gives it to the message paragraph;
 * both must use it, or screen readers lose the link.
 */
const errorId = (id: string): string => `${id}-error`;

/**
 * Keyed by every kind of FieldSpec, so a new kind does not compile until it has a renderer here.
 */
const renderers: Record<FieldSpec['kind'], Renderer> = {
  date: { wrapper: 'textfield_input', control: dateControl },
  txt: { wrapper: 'textfield_input', control: textInput },
  digits: { wrapper: 'textfield_input', control: textInput },
  number: {
    wrapper: 'textfield_input',
    // Without step="any" the browser would count 5400.50 as invalid, because the default step is
    // 1. `limit` is not read, as maxlength has no effect on number inputs.
    control: ({ id, className, editable, mandatory, help }) =>
      html`<input
        type="number"
        step="any"
        id=${id}
        name=${id}
        class=${className}
        data-type="number"
        inputmode=${help.inputmode ?? 'decimal'}
        aria-required=${mandatory}
        aria-describedby=${errorId(id)}
        ?disabled=${!editable}
      />`,
  },
  ddl: {
    wrapper: 'dropdown_input',
    // shownValue gives "0" for a choice without an answer, so this first option must keep that
    // value.
    control: ({ id, className, editable, mandatory }) =>
      html`<select
        id=${id}
        class=${className}
        data-type="ddl"
        aria-required=${mandatory}
        aria-describedby=${errorId(id)}
        ?disabled=${!editable}
      >
        <option value="0" selected>${translateText('Select')}</option>
      </select>`,
  },
  chk: {
    wrapper: 'checkboxfield_input',
    control: ({ id, className, editable, mandatory }) =>
      html`<input
        type="checkbox"
        id=${id}
        name=${id}
        class=${className}
        data-type="chk"
        aria-required=${mandatory}
        aria-describedby=${errorId(id)}
        ?disabled=${!editable}
      />`,
  },
  textarea: {
    wrapper: 'textarea_input',
    // Nothing may stand between the two tags, since it would become the answer's text. Without a
    // limit, ifDefined leaves maxlength out.
    control: ({ id, className, editable, limit }) =>
      html`<textarea
        id=${id}
        name=${id}
        class=${className}
        data-type="textarea"
        maxlength=${ifDefined(limit)}
        aria-describedby=${errorId(id)}
        ?disabled=${!editable}
      ></textarea>`,
  },
};

export function drawField(spec: FieldSpec): TemplateResult {
  const { wrapper, control } = renderers[spec.kind];
  return html`<div class="field ${wrapper}">
    <label for=${spec.id} class=${spec.labelClass}>${translateText(spec.label)}</label>
    ${control(spec)}
    <p class="field-error" id=${errorId(spec.id)} hidden></p>
  </div>`;
}

/** Puts a message beside a control; an empty one takes it away. */
export function showError(control: HTMLElement, text: string): void {
  // The attribute is removed rather than emptied, and this happens even if no place for the
  // message is found.
  if (text) control.setAttribute('aria-invalid', 'true');
  else control.removeAttribute('aria-invalid');
  // Relies on the markup of drawField: the control and its paragraph share the nearest `.field`.
  const place = control.closest('.field')?.querySelector<HTMLElement>('.field-error');
  if (!place) return;
  // Set as text, so markup in a message is shown and not interpreted.
  place.textContent = text;
  place.hidden = !text;
}

/** A number of a fixed form is text that takes digits only: it can be cut, and keeps its leading zeros. */
function textInput({ id, kind, className, editable, limit, mandatory, help }: FieldSpec): TemplateResult {
  // `digits` differs from `txt` in three ways: its data-type is "number", its keyboard is always
  // numeric, and it listens to input.
  const digits = kind === 'digits';
  return html`<input
    type="text"
    id=${id}
    name=${id}
    class=${className}
    data-type=${digits ? 'number' : 'txt'}
    placeholder=""
    maxlength=${ifDefined(limit)}
    inputmode=${ifDefined(digits ? 'numeric' : help.inputmode)}
    autocomplete=${help.autocomplete ?? 'off'}
    autocapitalize=${ifDefined(help.autocapitalize)}
    aria-required=${mandatory}
    aria-describedby=${errorId(id)}
    ?disabled=${!editable}
    @input=${digits ? keepDigits : nothing}
  />`;
}

/**
 * Runs after the browser has changed the value, so pasted text is filtered too: "0540-12" becomes
 * "054012". Only 0 to 9 stay; signs, points and digits of other scripts go.
 */
function keepDigits({ target }: InputEvent): void {
  const input = target as HTMLInputElement;
  const digits = input.value.replace(/\D/g, '');
  // Setting the value from code fires no input event, so this does not call itself again.
  if (digits !== input.value) input.value = digits;
}
