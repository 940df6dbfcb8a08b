// One drawn field, whoever describes it: the server's configuration row, or a row of a fixed form's table.
import type { KitField } from '../contracts/kit';
import { isSet } from './configuration';
import type { Field, FieldMap } from './field-map';

/** What the browser is told of a text field. */
interface Help {
  inputmode?: 'numeric' | 'decimal' | 'tel' | 'email' | 'url';
  autocomplete?: string;
  autocapitalize?: 'characters' | 'words' | 'none';
}

/**
 * `satisfies` checks the rows but keeps their names, from which Content is derived. Both builders
 * below fall back to `text`, so that row has to stay.
 */
const help = {
  text: {},
  number: { inputmode: 'numeric' },
  code: { autocapitalize: 'characters' },
  name: { autocomplete: 'name', autocapitalize: 'words' },
  company: { autocomplete: 'organization', autocapitalize: 'words' },
  position: { autocomplete: 'organization-title', autocapitalize: 'words' },
  phone: { inputmode: 'tel', autocomplete: 'tel' },
  email: { inputmode: 'email', autocomplete: 'email', autocapitalize: 'none' },
  web: { inputmode: 'url', autocomplete: 'url', autocapitalize: 'none' },
} satisfies Record<string, Help>;

export type Content = keyof typeof help;

/**
 * specOfRow and specOfField both fill this, so the renderers need not know where a field came
 * from.
 */
export interface FieldSpec {
  id: string;
  /** Also the control's `data-type`. */
  kind: 'txt' | 'date' | 'ddl' | 'chk' | 'number' | 'textarea' | 'digits';
  /**
   * Untranslated; drawField translates it when it draws.
   */
  label: string;
  className: string;
  labelClass: string;
  mandatory: boolean;
  editable: boolean;
  /** Once stored, its answer is shown masked and cannot be changed. */
  locked: boolean;
  /**
   * Undefined means that no maxlength is set.
   */
  limit?: number;
  help: Help;
  years: readonly [back: number, ahead: number];
}

/**
 * For configured rows only; a fixed form takes the limit from its own table. Kinds not listed have
 * none.
 */
const limits: Partial<Record<string, number>> = { txt: 50, date: 50, textarea: 150 };
/**
 * `date` is absent because such a row arrives as `txt` with a flag, and `digits` because only
 * fixed forms ask for it.
 */
const drawn = new Set<string>(['txt', 'ddl', 'chk', 'number', 'textarea'] satisfies FieldSpec['kind'][]);
const usualYears = [100, 10] as const;

/** Nothing for section headers, photos, uploads and kinds that are not known here. */
export function specOfRow(row: KitField, fields: FieldMap = []): FieldSpec | undefined {
  const { Control, RecFieldName: id = '', FieldCode = '', FieldName = '' } = row;
  // Has to come before the cast below, which relies on Control being one of the drawn kinds.
  if (!drawn.has(Control)) return undefined;
  // The date flag counts for `txt` alone: a `textarea` row that has it stays a textarea.
  const kind = Control === 'txt' && isSet(row.IsDateControl) ? 'date' : (Control as FieldSpec['kind']);
  const mandatory = isSet(row.MandatoryFlag);
  // A tick takes its classes from FieldCode, other kinds from RecFieldName. The control's id is
  // RecFieldName in both cases.
  const tick = kind === 'chk';
  // Matches only table rows with an explicit `id`. Without a match the field is still drawn, with
  // no keyboard help and the usual years.
  const known = fields.find((field) => field.id === id);
  return {
    id,
    kind,
    label: FieldName,
    className: classes(
      tick ? `${FieldCode}_h check_style selected_Cand` : `${id}_h`,
      mandatory && 'reqrd',
      kind === 'date' && 'add_date_h',
    ),
    labelClass: classes(`${tick ? FieldCode : id}label_h`, mandatory && 'mandatory'),
    mandatory,
    editable: isSet(row.EditFlag),
    locked: !!row.IsLockedField && !['false', '0'].includes(String(row.IsLockedField).toLowerCase()),
    limit: limits[kind],
    help: help[known?.content ?? 'text'],
    years: known?.years ?? usualYears,
  };
}

/**
 * An id "phone" gives "phone_h", from which specOfField cuts the suffix again; a hook that is
 * given wins over the id.
 */
export const hookOf = ({ id, hook = `${id}_h` }: Field): string => hook;

/**
 * Used only if the field names no `control`, which is how a fixed form gets `textarea` or
 * `digits`.
 */
const kinds = { text: 'txt', date: 'date', choice: 'ddl', tick: 'chk' } as const;

/** Nothing for fields that the fixed form does not show. */
export function specOfField(field: Field): FieldSpec | undefined {
  const { label, mandatory = false } = field;
  if (!label) return undefined;
  const hook = hookOf(field);
  return {
    id: hook.replace(/_h$/, ''),
    kind: field.control ?? kinds[field.kind ?? 'text'],
    label,
    className: classes(hook, mandatory && 'reqrd'),
    labelClass: classes(mandatory && 'mandatory'),
    mandatory,
    editable: true,
    locked: false,
    limit: field.limit,
    help: help[field.content ?? 'text'],
    years: field.years ?? usualYears,
  };
}

/**
 * Drops the false that an unmet condition leaves: ("phone_h", false) gives "phone_h".
 */
const classes = (...names: (string | false)[]): string => names.filter(Boolean).join(' ');
