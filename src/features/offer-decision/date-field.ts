// The training form's date fields with their allowed ranges.
import { html, type TemplateResult } from 'lit-html';
import { serverTime } from '../../app/session';
import { translateText } from '../../app/translation';
import { type DateRange, dateControl, dateFault } from '../../kit/controls/date-control';
import { addDays } from '../../lib/dates';
import { isPrepared } from './training-dates';

/**
 * Midnight in the device's time zone, on the day given by the service's clock. `setHours` returns
 * a number, hence the outer `Date`.
 */
export const today = (): Date => new Date(new Date(serverTime()).setHours(0, 0, 0, 0));

/** By hook class, which is also the field's ID. */
const ranges = {
  // The ranges are functions, so they are worked out at each use and follow a change of day or of
  // `isPrepared()`.
  resignation_period_h: () => {
    const latest = today();
    // A negative month counts back into the previous year. On 31 July this asks for 31 February,
    // which JavaScript moves into March; day 0 of March is then the last day of February.
    const earliest = new Date(latest.getFullYear(), latest.getMonth() - 5, latest.getDate());
    // The month may be too short for this day.
    if (earliest.getDate() !== latest.getDate()) earliest.setDate(0);
    return { minDate: earliest, maxDate: latest };
  },
  tentative_joining_date_h: () => ({ minDate: today() }),
  // When prepared, the first allowed day is six days after today, otherwise today itself.
  not_working_tentative_joining_date_h: () => ({ minDate: addDays(today(), isPrepared() ? 6 : 0) }),
} satisfies Record<string, () => DateRange>;

export type DayField = keyof typeof ranges;

/** Why a typed date is invalid. */
export const dayFault = (field: DayField, text: string): string | undefined =>
  dateFault(text, ranges[field]());

/**
 * Fields refer to this ID with `aria-describedby`, so the suffix has to stay the same in both
 * places.
 */
export const errorElement = (hook: string): TemplateResult =>
  html`<p class="field-error" id="${hook}-error" aria-live="polite"></p>`;

interface DateField {
  value: string;
  locked?: boolean;
  mandatory: boolean;
  changed(): void;
}

export function dateField(
  hook: DayField,
  label: string,
  { value, locked, mandatory, changed }: DateField,
): TemplateResult {
  // Takes the same range as `dayFault`, so the control and the check of typed dates agree.
  const spec = { id: hook, className: hook, editable: !locked, mandatory, range: ranges[hook](), value };
  return html`<div class="field" @change=${changed}>
    <label for=${hook} class=${mandatory ? 'mandatory' : ''}>${translateText(label)}</label>
    ${dateControl(spec)} ${errorElement(hook)}
  </div>`;
}
