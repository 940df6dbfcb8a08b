// Draws a field: label, control, hints, error message, and what the section adds.
import { html, nothing, type TemplateResult } from 'lit-html';
import { ifDefined } from 'lit-html/directives/if-defined.js';
import { isEmployer } from '../../app/person';
import { translateText } from '../../app/translation';
import { dateControl, dateRange } from './date-control';
import { hasNote } from './input-formats';
import type { FieldSpec } from './spec';

/**
 * `wrapper` is the class that `drawField` adds to the box around the field. `control` returns
 * `nothing` where the section draws the control itself.
 */
interface Renderer {
  wrapper: string;
  control(spec: FieldSpec): TemplateResult | typeof nothing;
}

/**
 * The paragraphs in `drawField` and `aria-describedby` on the controls both take their ids from
 * here and must agree. A field without hints has no hint paragraph; browsers skip an id that they
 * cannot find.
 */
const errorId = (id: string): string => `${id}-error`;
const hintId = (id: string): string => `${id}-hint`;

/** Ids of the texts that a screen reader announces with the field. */
const describedBy = (id: string): string => `${hintId(id)} ${errorId(id)}`;

/**
 * The `Record` type demands an entry for every kind, so a new kind does not compile until it can
 * be drawn here.
 */
const renderers: Record<FieldSpec['kind'], Renderer> = {
  custom: { wrapper: 'own_input', control: () => nothing },
  date: {
    wrapper: 'textfield_input',
    control: (spec) => dateControl({ ...spec, range: dateRange(spec.years), opensIn: spec.field?.opensIn }),
  },
  txt: { wrapper: 'textfield_input', control: textInput },
  number: { wrapper: 'textfield_input', control: textInput },
  ddl: {
    wrapper: 'dropdown_input',
    // The one option drawn here has the value 0, so a select without an answer reads "0", not an
    // empty text.
    control: ({ id, className, editable, mandatory }) =>
      html`<select
        id=${id}
        class=${className}
        data-type="ddl"
        aria-required=${mandatory}
        aria-describedby=${describedBy(id)}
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
        aria-describedby=${describedBy(id)}
        ?disabled=${!editable}
      />`,
  },
  textarea: {
    wrapper: 'textarea_input',
    // The closing tag follows the opening one directly, because blanks between them would become
    // the text of the field.
    control: ({ id, className, editable, mandatory }) =>
      html`<textarea
        id=${id}
        name=${id}
        class=${className}
        data-type="textarea"
        dir="auto"
        aria-required=${mandatory}
        aria-describedby=${describedBy(id)}
        ?disabled=${!editable}
      ></textarea>`,
  },
};

/**
 * Stays untranslated here, as `drawField` translates all hints together. Ticks do not get it, nor
 * do fields whose format has a note: those have the `stored-as` paragraph.
 */
export const cannotBeChanged = 'Please check this: it cannot be changed after saving';

/** CSS hides them while the control is disabled. */
const hintsOf = (spec: FieldSpec): string[] => [
  ...(spec.hint ? [spec.hint] : []),
  ...(spec.locked && spec.kind !== 'chk' && !hasNote(spec) ? [cannotBeChanged] : []),
];

export function drawField(spec: FieldSpec): TemplateResult {
  const { id, kind, label, labelClass, field } = spec;
  const { wrapper, control } = renderers[kind];
  const caption = translateText(label);
  const hints = hintsOf(spec).map(translateText);
  // A custom field gets a `span`, since there is no control with this id for a `label` to point
  // to. The error paragraph is drawn even while empty: a live region has to be in the page before
  // its text changes, or screen readers may miss the message.
  return html`<div class="field ${wrapper}" data-field=${id} lang=${ifDefined(field?.lang)}>
    ${
      kind === 'custom'
        ? html`<span class="label ${labelClass}">${caption}</span>`
        : html`<label for=${id} class=${labelClass}>${caption}</label>`
    }
    ${control(spec)} ${field?.extra ? html`<div class="beside"></div>` : nothing}
    <p class="field-error" id=${errorId(id)} aria-live="polite"></p>
    ${hasNote(spec) ? html`<p class="stored-as" aria-live="polite"></p>` : nothing}
    ${hints.length ? html`<p class="field-hint" id=${hintId(id)}>${hints.join('. ')}</p>` : nothing}
  </div>`;
}

/** Not `type="number"`: such inputs lose what they cannot parse, and the mouse wheel changes them. */
function textInput(spec: FieldSpec): TemplateResult {
  const { id, kind, className, editable, mandatory, inputHints, integer } = spec;
  const number = kind === 'number';
  // The browser would suggest HR's own details, not the candidate's.
  const autocomplete = (!isEmployer() && inputHints.autocomplete) || 'off';
  // `integer` is set for the field kind `number` but not for `amount`, so an account number gets
  // plain digits and a salary the decimal point. An `inputmode` from the hints wins, such as `tel`
  // for phone numbers.
  const keyboard = number ? (integer ? 'numeric' : 'decimal') : undefined;
  return html`<input
    type="text"
    id=${id}
    name=${id}
    class=${className}
    data-type=${kind}
    dir="auto"
    placeholder=""
    inputmode=${ifDefined(inputHints.inputmode ?? keyboard)}
    autocomplete=${autocomplete}
    autocapitalize=${ifDefined(inputHints.autocapitalize)}
    aria-required=${mandatory}
    aria-describedby=${describedBy(id)}
    ?disabled=${!editable}
  />`;
}
