// A day in the training form: the kit's date control, and the days that this form takes.
import { html, type TemplateResult } from 'lit-html';
import { translateText } from '../../app/translation';
import { type DateRange, dateControl, dateFault } from '../../kit/controls/date-control';
import { formatDate, parseDate } from '../../kit/dates';
import { addDays } from '../../lib/dates';
import { showError } from '../../shell/field-error';
import { isPrepared } from './training-dates';

const today = (): Date => new Date(new Date().setHours(0, 0, 0, 0));

/** By class and id. */
const fields = {
  resignation_period_h: () => {
    const latest = today();
    const earliest = new Date(latest.getFullYear(), latest.getMonth() - 5, latest.getDate());
    return { minDate: earliest, maxDate: latest };
  },
  tentative_joining_date_h: () => ({ minDate: today() }),
  not_working_tentative_joining_date_h: () => ({ minDate: addDays(today(), isPrepared() ? 6 : 0) }),
} satisfies Record<string, () => DateRange>;

type DayField = keyof typeof fields;
const isDayField = (id: string): id is DayField => id in fields;

export function writeDay(input: HTMLInputElement | undefined, date: Date): void {
  if (!input) return;
  input.value = formatDate(date);
  showError(input, '');
}

/** What is wrong with a day that was typed; nothing for any other field, or for what was told before and holds on. */
export const dayFault = (input: HTMLInputElement | undefined): string | undefined =>
  input && isDayField(input.id) && !input.disabled ? dateFault(input.value, fields[input.id]()) : undefined;

export const readDay = (input: HTMLInputElement | undefined): Date | undefined =>
  dayFault(input) ? undefined : parseDate(input?.value ?? '');

export const errorPlace = (hook: string): TemplateResult =>
  html`<p class="field-error" id="${hook}-error" aria-live="polite"></p>`;

export function dateField(
  hook: DayField,
  label: string,
  { mandatory, changed }: { mandatory: boolean; changed(): void },
): TemplateResult {
  const spec = { id: hook, className: hook, editable: true, mandatory, range: fields[hook]() };
  return html`<div class="field" @change=${changed}>
    <label for=${hook} class=${mandatory ? 'mandatory' : ''}>${translateText(label)}</label>
    ${dateControl(spec)} ${errorPlace(hook)}
  </div>`;
}
