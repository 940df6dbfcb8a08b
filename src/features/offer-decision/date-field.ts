// A day in the training form: the browser's own date input, or the picker of a phone that brings one.
import { html, nothing, type TemplateResult } from 'lit-html';
import calendar from 'lucide-static/icons/calendar-days.svg?raw';
import cross from 'lucide-static/icons/x.svg?raw';
import { translateText } from '../../app/translation';
import { device } from '../../device/device';
import { changeDateFormat, getDateTime } from '../../lib/dates';
import { readJoiningDate } from '../../lib/joining-date';
import { icon } from '../../screen/icon';

export interface DateFieldOptions {
  /** Class and id. */
  hook: string;
  label: string;
  mandatory: boolean;
  earliest?: Date;
  latest?: Date;
  changed(): void;
}

const iso = (date: Date | undefined): string =>
  date ? changeDateFormat(getDateTime(date, { date: true }).date ?? '') : '';

export const readDay = (input: HTMLInputElement | undefined): Date | undefined =>
  readJoiningDate(input?.value)?.date;

export function writeDay(input: HTMLInputElement | undefined, date: Date | undefined): void {
  if (!input) return;
  input.value = input.type === 'date' ? iso(date) : (date?.toDateString() ?? '');
  markEmpty(input);
}

/** There is nothing to clear: a date input itself does not say so to the style sheet. */
const markEmpty = (input: HTMLInputElement) => input.toggleAttribute('data-empty', !input.value);

/** A day that was typed can lie outside of what the picker offers. */
export const isOutside = (input: HTMLInputElement | undefined): boolean => input?.validity?.valid === false;

export const errorPlace = (hook: string): TemplateResult =>
  html`<p class="field-error" id="${hook}_error" aria-live="polite"></p>`;

export function dateField({
  hook,
  label,
  mandatory,
  earliest,
  latest,
  changed,
}: DateFieldOptions): TemplateResult {
  const inputOf = (event: Event) =>
    (event.currentTarget as HTMLElement).parentElement?.querySelector('input') ?? undefined;
  const pick = async (event: Event) => {
    const input = inputOf(event);
    if (!device.pickDate || !input || input.disabled) return;
    (document.activeElement as HTMLElement | null)?.blur();
    const date = await device.pickDate({ date: new Date(), minDate: earliest, maxDate: latest });
    if (!date) return;
    writeDay(input, date);
    changed();
  };
  const clearDate = (event: Event) => {
    const input = inputOf(event);
    if (!input || input.disabled) return;
    writeDay(input, undefined);
    changed();
  };
  const typed = (event: Event) => {
    markEmpty(event.currentTarget as HTMLInputElement);
    changed();
  };
  return html`<div class="field">
    <label for=${hook} class=${mandatory ? 'mandatory' : ''}>${translateText(label)}</label>
    <span class="day">
      <input
        type=${device.pickDate ? 'text' : 'date'}
        id=${hook}
        class=${hook}
        aria-required=${mandatory}
        aria-describedby="${hook}_error"
        min=${iso(earliest)}
        max=${iso(latest)}
        data-empty
        ?readonly=${!!device.pickDate}
        @click=${pick}
        @change=${typed}
      />
      <button type="button" class="icon-button clear_date_h" aria-label=${translateText('Clear this date')} aria-describedby=${hook} @click=${clearDate}>
        ${icon(cross)}
      </button>
      ${device.pickDate ? icon(calendar) : nothing}
    </span>
    ${errorPlace(hook)}
  </div>`;
}
