// A date as dd/mm/yyyy, typed or chosen in the picker of the phone or the browser.
import './date-control.css';
import { html, noChange, nothing, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import calendar from 'lucide-static/icons/calendar-days.svg?raw';
import clear from 'lucide-static/icons/x.svg?raw';
import { serverTime } from '../../app/session';
import { translateText } from '../../app/translation';
import { device } from '../../device/device';
import { changeDateFormat } from '../../lib/dates';
import { icon } from '../../screen/icon';
import { formatDate, parseDate } from '../dates';
import type { FieldSpec } from './spec';

/** Adds the slashes while digits are typed. Typing them works as well. */
export function withSlashes(text: string): string {
  const padded = text.replace(/\b\d(?=\/)/g, '0$&');
  const digits = padded.replace(/\D/g, '');
  if (!/^[\d/]*$/.test(padded) || digits.length > 8) return text;
  const parts = [digits.slice(0, 2), digits.slice(2, 4), digits.slice(4)].filter(Boolean).join('/');
  return padded.endsWith('/') && [2, 4].includes(digits.length) ? `${parts}/` : parts;
}

const now = (): Date => new Date(serverTime());

/** The earliest and the latest date allowed; without `maxDate` there is no latest one. */
export interface DateRange {
  minDate: Date;
  maxDate?: Date;
}

export function dateRange([back, ahead]: FieldSpec['years']): DateRange {
  const today = now();
  const year = today.getFullYear();
  return { minDate: new Date(year - back, 0, 1), maxDate: ahead ? new Date(year + ahead, 11, 31) : today };
}

export function dateFault(text: string, { minDate, maxDate }: DateRange): string | undefined {
  if (!text.trim()) return undefined;
  const date = parseDate(text);
  if (!date) return translateText('Please enter a valid date (dd/mm/yyyy)');
  if (date < minDate) return `${translateText('The earliest date is')} ${formatDate(minDate)}`;
  if (!maxDate || date <= maxDate) return undefined;
  if (maxDate <= now()) return translateText('This date is in the future');
  return `${translateText('The latest date is')} ${formatDate(maxDate)}`;
}

const inputOf = (event: Event): HTMLInputElement | null =>
  (event.currentTarget as HTMLElement).closest('.date-control')?.querySelector('input[data-type]') ?? null;

/** Fires the events of typing, so that the form notices the change. */
function setDate(input: HTMLInputElement, date: Date | undefined): void {
  input.value = date ? formatDate(date) : '';
  input.dispatchEvent(new Event('input', { bubbles: true }));
  input.dispatchEvent(new Event('change', { bubbles: true }));
}

interface DateSpec extends Pick<FieldSpec, 'id' | 'className' | 'editable' | 'mandatory'> {
  range: DateRange;
  /** The year that a phone's date picker opens with while there is no date. Default: this year. */
  opensIn?: number;
  /** For forms that hold their values. The others set them in the page. */
  value?: string;
}

export function dateControl(spec: DateSpec): TemplateResult {
  const { id, className, editable, mandatory, range, opensIn, value } = spec;
  const phone = !!device.pickDate;
  const addDateTime = async (event: Event) => {
    const input = inputOf(event);
    if (!input || input.disabled) return;
    input.blur();
    const first = opensIn ? new Date(opensIn, 0, 1) : now();
    const date = await device.pickDate?.({ date: parseDate(input.value) ?? first, ...range });
    if (date) setDate(input, date);
    input.focus({ preventScroll: true });
  };
  return html`<div class="date-control">
    <input
      type="text"
      id=${id}
      name=${id}
      class=${className}
      data-type="date"
      placeholder=${translateText('dd/mm/yyyy')}
      inputmode="numeric"
      autocomplete="off"
      aria-required=${mandatory}
      aria-describedby="${id}-hint ${id}-error"
      .value=${value === undefined ? noChange : live(value)}
      ?readonly=${phone}
      ?disabled=${!editable}
      @click=${phone ? addDateTime : nothing}
      @input=${typeDate}
      @change=${tidyDate}
    />
    <button type="button" class="icon-button clear_date_h" aria-label=${translateText('Clear this date')} aria-describedby=${id} @click=${clearDate}>
      ${icon(clear)}
    </button>
    ${phone ? icon(calendar) : browserPicker(spec)}
  </div>`;
}

/** Browsers open their date picker only from a date input, so a transparent one lies over the icon. */
function browserPicker({ editable, range: { minDate, maxDate } }: DateSpec): TemplateResult {
  const iso = (date: Date) => changeDateFormat(formatDate(date));
  const open = (event: Event) => {
    const date = parseDate(inputOf(event)?.value ?? '');
    (event.currentTarget as HTMLInputElement).value = date ? iso(date) : '';
  };
  const pick = (event: Event) => {
    event.stopPropagation();
    const input = inputOf(event);
    const { value, validity } = event.currentTarget as HTMLInputElement;
    const [year = 0, month = 1, day] = value.split('-').map(Number);
    // The picker's own "Reset" empties it.
    if (input && !validity.badInput) setDate(input, value ? new Date(year, month - 1, day) : undefined);
  };
  return html`<span class="date-picker">
    ${icon(calendar)}
    <input
      type="date"
      tabindex="-1"
      aria-hidden="true"
      min=${iso(minDate)}
      max=${maxDate ? iso(maxDate) : nothing}
      ?disabled=${!editable}
      @pointerdown=${open}
      @input=${pick}
      @change=${pick}
    />
  </span>`;
}

/** Pasted text keeps its own separators. */
const typedInput = /^insert(Composition)?Text$/;

function typeDate(event: InputEvent): void {
  const input = event.currentTarget as HTMLInputElement;
  const atEnd = input.selectionStart === input.value.length;
  if (atEnd && typedInput.test(event.inputType)) input.value = withSlashes(input.value);
}

function tidyDate(event: Event): void {
  const input = event.currentTarget as HTMLInputElement;
  const date = parseDate(input.value);
  if (date) input.value = formatDate(date);
}

function clearDate(event: Event): void {
  const input = inputOf(event);
  if (!input || input.disabled) return;
  setDate(input, undefined);
  input.focus();
}
