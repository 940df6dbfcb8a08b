// A record as a table, one row a field. Filling a form, emptying it and building the request all walk the table.
import { changeDateFormat } from '../lib/dates';
import type { Content } from './field-spec';
import type { FormSource } from './form-source';

export interface Field<Update extends object = AnyRecord, Row extends object = AnyRecord> {
  /** Its name in the request; in the reply too, unless `read` says otherwise. */
  send: keyof Update & string;
  read?: keyof Row & string;
  /** The reply's field with the text of a choice, for a choice that the list lacks. */
  text?: keyof Row & string;
  /** Its control: the id in a configured form, the hook class in a fixed one (the id and "_h" by default). */
  id?: string;
  hook?: string;
  kind?: 'text' | 'date' | 'choice' | 'tick';
  /** A field without a control always sends this. */
  value?: string | (() => string);
  /** Numbers, addresses, codes: `lettersFirst` leaves them alone. */
  numberFirst?: boolean;
  /** It chooses the phone's keyboard and what the browser offers. */
  content?: Content;
  /** Years before and after this one that a date picker offers. */
  years?: readonly [back: number, ahead: number];

  // How a fixed form draws it.
  label?: string;
  control?: 'textarea' | 'digits';
  limit?: number;
  mandatory?: boolean;
}

export type FieldMap<Update extends object = AnyRecord, Row extends object = AnyRecord> = readonly Field<
  Update,
  Row
>[];

/** A record of whichever section; the sections name their own types. */
// biome-ignore lint/suspicious/noExplicitAny: the fields of all sections
export type AnyRecord = any;

const absent = { text: '', date: '', choice: '0', tick: false } as const;

const isTicked = (value: unknown): boolean => ['1', 'true'].includes(String(value));

/** The part before a time. */
export const dayOf = (value: unknown): string => String(value ?? '').split(' ')[0] ?? '';

/** A stored value as its control shows it. */
export function shownValue(
  { kind = 'text', send, read = send }: Field,
  row: AnyRecord = {},
): string | boolean {
  const value = row[read];
  if (kind === 'tick') return isTicked(value);
  if (kind === 'date') return dayOf(value);
  return value || value === 0 ? String(value) : absent[kind];
}

export function fillForm(form: FormSource, row: AnyRecord = {}, fields: FieldMap = form.fields): void {
  for (const field of fields) {
    form.set(field.send, shownValue(field, row), field.text && String(row[field.text] ?? ''));
  }
}

/** The request's fields in their order. What the form does not show goes back as it was loaded. */
export function readForm<Update extends object>(form: FormSource, loaded?: AnyRecord): Update {
  const entries = form.fields.map((field) => {
    const { send, kind, value } = field;
    if (value !== undefined) return [send, typeof value === 'string' ? value : value()];
    const typed = form.get(send) ?? shownValue(field, loaded);
    return [send, kind === 'date' && form.isoDates ? changeDateFormat(String(typed)) : typed];
  });
  return Object.fromEntries(entries);
}
