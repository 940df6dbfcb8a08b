// The training form's date fields with their allowed ranges.
import { html, type TemplateResult } from 'lit-html';
import { translateText } from '../../app/translation';
import { type DateRange, dateControl, dateFault } from '../../kit/controls/date-control';
import { formatDate, parseDate } from '../../kit/dates';
import { addDays } from '../../lib/dates';
import { showError } from '../../shell/field-error';
import { isPrepared } from './training-dates';

const today = (): Date => new Date(new Date().setHours(0, 0, 0, 0));

/** By hook class, which is also the field's ID. */
const ranges = {
  resignation_period_h: () => {
    const latest = today();
    const earliest = new Date(latest.getFullYear(), latest.getMonth() - 5, latest.getDate());
    return { minDate: earliest, maxDate: latest };
  },
  tentative_joining_date_h: () => ({ minDate: today() }),
  not_working_tentative_joining_date_h: () => ({ minDate: addDays(today(), isPrepared() ? 6 : 0) }),
} satisfies Record<string, () => DateRange>;

type DayField = keyof typeof ranges;
const isDayField = (id: string): id is DayField => id in ranges;

export function writeDay(input: HTMLInputElement | undefined, date: Date): void {
  if (!input) return;
  input.value = formatDate(date);
  showError(input, '');
}

/** Why a typed date is invalid. Always `undefined` for other fields and for dates that can no longer be changed. */
export const dayFault = (input: HTMLInputElement | undefined): string | undefined =>
  input && isDayField(input.id) && !input.disabled ? dateFault(input.value, ranges[input.id]()) : undefined;

export const readDay = (input: HTMLInputElement | undefined): Date | undefined =>
  dayFault(input) ? undefined : parseDate(input?.value ?? '');

export const errorElement = (hook: string): TemplateResult =>
  html`<p class="field-error" id="${hook}-error" aria-live="polite"></p>`;

export function dateField(
  hook: DayField,
  label: string,
  { mandatory, changed }: { mandatory: boolean; changed(): void },
): TemplateResult {
  const spec = { id: hook, className: hook, editable: true, mandatory, range: ranges[hook]() };
  return html`<div class="field" @change=${changed}>
    <label for=${hook} class=${mandatory ? 'mandatory' : ''}>${translateText(label)}</label>
    ${dateControl(spec)} ${errorElement(hook)}
  </div>`;
}
