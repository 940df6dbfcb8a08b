// One drawn field, whoever describes it: the server's configuration row, or a row of the section's table.
import type { SubjectKey } from '../../config/messages';
import type { KitField } from '../../contracts/kit';
import { type Field, type Fields, kindOf } from '../field';

/** What the browser is told of a text field. */
interface InputHints {
  inputmode?: 'numeric' | 'decimal' | 'tel' | 'email' | 'url';
  autocomplete?: string;
  autocapitalize?: 'characters' | 'words' | 'none';
  /** A person's. */
  isName?: boolean;
  /** Where the kind of the field does not tell how its answer is read. */
  format?: 'serial' | 'email' | 'phone' | 'mobile' | 'countryCode' | 'aadhaar';
}

const inputHints = {
  text: {},
  code: { autocapitalize: 'characters' },
  /** The number of a passport, an account: whatever its groups on paper, one word. */
  serial: { autocapitalize: 'characters', format: 'serial' },
  aadhaar: { inputmode: 'numeric', format: 'aadhaar' },
  name: { autocomplete: 'name', autocapitalize: 'words', isName: true },
  firstName: { autocomplete: 'given-name', autocapitalize: 'words', isName: true },
  middleName: { autocomplete: 'additional-name', autocapitalize: 'words', isName: true },
  lastName: { autocomplete: 'family-name', autocapitalize: 'words', isName: true },
  company: { autocomplete: 'organization', autocapitalize: 'words' },
  position: { autocomplete: 'organization-title', autocapitalize: 'words' },
  /** The person's own mobile number, to which one-time passwords go: ten digits. */
  mobile: { inputmode: 'tel', autocomplete: 'tel-national', format: 'mobile' },
  countryCode: { inputmode: 'tel', autocomplete: 'tel-country-code', format: 'countryCode' },
  email: { inputmode: 'email', autocomplete: 'email', autocapitalize: 'none', format: 'email' },
  web: { inputmode: 'url', autocomplete: 'url', autocapitalize: 'none' },
  // Not the person's own, or a second one: the browser would offer the wrong answer.
  otherName: { autocapitalize: 'words', isName: true },
  otherPhone: { inputmode: 'tel', format: 'phone' },
  otherEmail: { inputmode: 'email', autocapitalize: 'none', format: 'email' },
} satisfies Record<string, InputHints>;

export type Content = keyof typeof inputHints;

export interface FieldSpec {
  id: string;
  /** Also the control's `data-type`; `own` has no control, but what the section draws itself. */
  kind: 'txt' | 'date' | 'ddl' | 'chk' | 'number' | 'textarea' | 'custom';
  label: string;
  className: string;
  labelClass: string;
  mandatory: boolean;
  missingMessage?: SubjectKey;
  editable: boolean;
  /** Once stored, its answer cannot be changed; some come masked. */
  locked: boolean;
  limit?: number;
  /** A number without a decimal point. */
  whole?: boolean;
  inputHints: InputHints;
  hint?: string;
  years: readonly [back: number, ahead: number];
  /** The section's row; none for fields that only the configuration knows. */
  field?: Field;
}

const defaultLimits: Partial<Record<string, number>> = { txt: 50, number: 40, textarea: 150 };
const knownControls = new Set<string>([
  'txt',
  'ddl',
  'chk',
  'number',
  'textarea',
] satisfies FieldSpec['kind'][]);
const defaultYears = [100, 10] as const;

/** Nothing for section headers, and for kinds that neither the machine nor the section can draw. */
export function specOfRow(row: KitField, fields: Fields = []): FieldSpec | undefined {
  const { Control, RecFieldName: id = '', FieldCode = '', FieldName = '' } = row;
  const field = fields.find((known) => known.value === undefined && (known.id ?? known.send) === id);
  const isCustom = field?.kind === 'custom';
  if (!knownControls.has(Control) && !isCustom) return undefined;
  const kind = isCustom ? 'custom' : kindOfRow(row, field);
  const mandatory = !!(field?.mandatory ?? row.MandatoryFlag);
  const tick = kind === 'chk';
  return {
    id,
    kind,
    label: field?.label ?? FieldName,
    className: classes(
      tick ? `${FieldCode}_h check_style selected_Cand` : `${id}_h`,
      mandatory && 'reqrd',
      kind === 'date' && 'add_date_h',
    ),
    labelClass: classes(`${tick ? FieldCode : id}label_h`, mandatory && 'mandatory'),
    mandatory,
    editable: !!row.EditFlag,
    locked: !!(field?.locked || row.IsLockedField),
    limit: field?.limit ?? defaultLimits[kind],
    ...sharedSpec(field),
  };
}

/** Some companies have text where a number is wanted: it is read as one all the same. */
function kindOfRow({ Control, IsDateControl }: KitField, field?: Field): FieldSpec['kind'] {
  if (Control !== 'txt') return Control as FieldSpec['kind'];
  if (IsDateControl) return 'date';
  return field && kinds[kindOf(field)] === 'number' ? 'number' : 'txt';
}

const kinds = {
  text: 'txt',
  area: 'textarea',
  number: 'number',
  amount: 'number',
  date: 'date',
  choice: 'ddl',
  tick: 'chk',
  custom: 'custom',
} as const;

/** Nothing for fields that the fixed form does not show. */
function specOfField(field: Field): FieldSpec | undefined {
  const { label, mandatory = false, id = field.send, hook = `${id}_h` } = field;
  if (!label) return undefined;
  return {
    id: hook.replace(/_h$/, ''),
    kind: kinds[kindOf(field)],
    label,
    className: classes(hook, mandatory && 'reqrd'),
    labelClass: classes(mandatory && 'mandatory'),
    mandatory: !!mandatory,
    editable: true,
    locked: !!field.locked,
    limit: field.limit,
    ...sharedSpec(field),
  };
}

const sharedSpec = (field?: Field) => ({
  field,
  missingMessage: field?.missingMessage,
  whole: field && kindOf(field) === 'number',
  inputHints: inputHints[field?.content ?? 'text'] as InputHints,
  hint: field?.hint,
  years: field?.years ?? defaultYears,
});

/** The fields of a fixed form in the order of the screen. */
export function specsOfFields(fields: Fields): FieldSpec[] {
  const placed = fields.filter(({ after }) => after === undefined);
  let moved = fields.filter(({ after }) => after !== undefined).reverse();
  for (let left = 0; left !== moved.length; ) {
    left = moved.length;
    moved = moved.filter((field) => {
      const place = placed.findIndex(({ send }) => send === field.after);
      const found = place >= 0 || !field.after;
      if (found) placed.splice(place + 1, 0, field);
      return !found;
    });
  }
  return [...placed, ...moved].flatMap((field) => specOfField(field) ?? []);
}

const classes = (...names: (string | false)[]): string => names.filter(Boolean).join(' ');
