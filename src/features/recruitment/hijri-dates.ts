// Hijri dates, for companies that use that calendar: shows the chosen date in it and offers a calendar to choose from.
// The form stores the Gregorian date.
import './hijri-dates.css';
import { html, nothing } from 'lit-html';
import left from 'lucide-static/icons/chevron-left.svg?raw';
import right from 'lucide-static/icons/chevron-right.svg?raw';
import { serverTime } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { formatDate, parseDate } from '../../kit/dates';
import type { Field } from '../../kit/field';
import type { OpenForm } from '../../kit/form/open-form';
import { addDays } from '../../lib/dates';
import { hijriDay, writeIslamicDate } from '../../lib/hijri';
import { icon } from '../../screen/icon';
import type { Markup } from '../../screen/view';
import { jobSettings } from '../../service/wire/recruitment';
import { firstFieldName } from './field-rows';

/**
 * Keyed by the name of the date field that the Hijri date belongs to. Without hasCalendar, the
 * date is only displayed.
 */
const hijriFields: Partial<Record<string, { id: string; label: string; hasCalendar?: boolean }>> = {
  ActualDateofBirth: { id: 'HijriDateDob', label: 'Actual Date of Birth (Hijri)' },
  NationalIDExpiryDate: { id: 'HijriDate', label: 'National ID Expiry Date (Hijri)', hasCalendar: true },
};

/** Extra markup below a date field, or `undefined` for other fields and companies. */
export function hijriDate({ send }: Field): Field['extra'] {
  // The suffix of a second-language field is removed first, so such a field finds the same entry
  // as its original.
  const field = hijriFields[firstFieldName(send)];
  if (!field || !jobSettings().isHijriCalender) return undefined;
  const { label, hasCalendar } = field;
  // Keeps a suffix, so that the two fields do not share an id: 'NationalIDExpiryDateMulti' gives
  // 'HijriDateMulti'.
  const id = send.replace(firstFieldName(send), field.id);
  // Created here and not in the function returned below, because the calendar remembers its open
  // month in a closure. Created at each drawing, it would be closed again every time.
  const chooser = hasCalendar && settings.enableHijri ? hijriCalendar(send) : () => nothing;
  return (form) => {
    const date = parseDate(String(form.get(send)));
    return html`${chooser(form)}
    ${
      date
        ? html`<div class="hijri_date">
            <label for=${id} class="small soft">${translateText(label)}</label>
            <input id=${id} class="${id}_h" value=${writeIslamicDate(date)} disabled />
          </div>`
        : nothing
    }`;
  };
}

/** All days of the Hijri month that contains the date. */
export function monthOf(date: Date): Date[] {
  // Goes back to day 1 of the month: for day 14, 1 - 14 moves the date by -13 days.
  const first = addDays(date, 1 - hijriDay(date).day);
  // A Hijri month has 29 or 30 days. The date 29 days after the first is either day 1 of the next
  // month, which means 29, or day 30 of this one.
  const length = hijriDay(addDays(first, 29)).day === 1 ? 29 : 30;
  return Array.from({ length }, (_, index) => addDays(first, index));
}

/**
 * Returns the drawing function of one field's calendar. The clicks only change open or the form's
 * value and then have the extras drawn again, which calls that function anew.
 */
function hijriCalendar(name: string): (form: OpenForm) => Markup {
  /** A day of the displayed month, or `undefined` while the calendar is closed. */
  let open: Date | undefined;
  return (form) => {
    const chosen = String(form.get(name));
    // Returns a click handler that displays the month of the given day. Called without a day, it
    // gives one that closes the calendar.
    const show = (day?: Date) => (): void => {
      open = day;
      form.drawExtras();
    };
    const choose = (day: Date) => (event: Event) => {
      // Looked up before the calendar closes, since the clicked day is then removed from the page
      // and no longer leads to its surroundings. The focus can thus return to the button that
      // opened the calendar.
      const place = (event.currentTarget as HTMLElement).closest('.beside');
      form.set(name, formatDate(day));
      show()();
      place?.querySelector<HTMLElement>('.add_date_hijri_h')?.focus();
    };
    // Opens at the chosen date, or at the server's current day if none can be read from the field.
    const toggle = show(open ? undefined : (parseDate(chosen) ?? new Date(serverTime())));
    return html`<button
        type="button"
        class="link-button add_date_hijri_h"
        aria-expanded=${!!open}
        @click=${toggle}
      >
        ${translateText('Choose from the Hijri calendar')}
      </button>
      ${open ? grid(monthOf(open), chosen, show, choose) : nothing}`;
  };
}

type Act = (day: Date) => (event: Event) => void;

function grid(days: readonly Date[], chosen: string, show: Act, choose: Act): Markup {
  // The default is there for the type only, as monthOf returns at least 29 days.
  const [first = new Date(serverTime())] = days;
  const last = days.at(-1) ?? first;
  const step = (picture: string, label: string, day: Date) => html`<button
    type="button"
    class="icon-button"
    aria-label=${translateText(label)}
    @click=${show(day)}
  >
    ${icon(picture)}
  </button>`;
  // Strips weekday and day from a date such as "Sabt, 1 Ramadan 1420 AH".
  const month = writeIslamicDate(first).replace(/^.*?\d+ /, '');
  // The arrows need no month arithmetic: the day before the first and the day after the last lie
  // in the neighbouring months, which monthOf then completes. Only the first day is given a
  // column, and the others follow it. Sunday is column 1, so a month that begins on a Friday
  // (getDay() 5) starts in column 6.
  return html`<div class="hijri">
    <div class="hijri_month">
      ${step(left, 'Earlier', addDays(first, -1))} <b>${month}</b> ${step(right, 'Later', addDays(last, 1))}
    </div>
    <div class="hijri_days">
      ${days.map(
        (day, index) => html`<button
          type="button"
          style=${index ? nothing : `grid-column: ${day.getDay() + 1}`}
          aria-label=${writeIslamicDate(day)}
          aria-pressed=${formatDate(day) === chosen}
          @click=${choose(day)}
        >
          ${index + 1}
        </button>`,
      )}
    </div>
  </div>`;
}
