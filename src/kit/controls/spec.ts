// A field ready to be drawn. It comes from a row of the server's configuration or of the section's table.
import type { SubjectKey } from '../../config/messages';
import type { KitField } from '../../contracts/kit';
import { type Field, type Fields, kindOf } from '../field';

/** `country` is the name or code of the country in the form. */
export interface Format {
  read(text: string, country?: string): string;
  pattern?: RegExp;
  /** Shown if the answer does not match `pattern`. */
  message?: string;
  /** The error message for what a pattern cannot check. */
  findFault?(text: string, country?: string): string | undefined;
  /** What the user should know about a valid answer before it is saved. Empty if there is nothing to say. */
  note?(text: string, country?: string): string;
}

/** Attributes of a text input that help with typing, and the format of its answer. */
export interface InputHints {
  inputmode?: 'numeric' | 'decimal' | 'tel' | 'email' | 'url';
  autocomplete?: string;
  autocapitalize?: 'characters' | 'words' | 'none';
  /** The name of a person. */
  isName?: boolean;
  /** How the answer is read, if `kind` alone does not decide it. */
  format?: 'serial' | 'email' | 'aadhaar' | Format;
}

const inputHints = {
  text: {},
  code: { autocapitalize: 'characters' },
  /** Numbers of passports, accounts and the like: spaces and hyphens are removed. */
  serial: { autocapitalize: 'characters', format: 'serial' },
  aadhaar: { inputmode: 'numeric', format: 'aadhaar' },
  name: { autocomplete: 'name', autocapitalize: 'words', isName: true },
  firstName: { autocomplete: 'given-name', autocapitalize: 'words', isName: true },
  middleName: { autocomplete: 'additional-name', autocapitalize: 'words', isName: true },
  lastName: { autocomplete: 'family-name', autocapitalize: 'words', isName: true },
  company: { autocomplete: 'organization', autocapitalize: 'words' },
  position: { autocomplete: 'organization-title', autocapitalize: 'words' },
  email: { inputmode: 'email', autocomplete: 'email', autocapitalize: 'none', format: 'email' },
  web: { inputmode: 'url', autocomplete: 'url', autocapitalize: 'none' },
  // Other people's details, or a second address: autocomplete would suggest the wrong ones.
  otherName: { autocapitalize: 'words', isName: true },
  otherEmail: { inputmode: 'email', autocapitalize: 'none', format: 'email' },
} satisfies Record<string, InputHints>;

/** Phone numbers have their own file, `phone-fields.ts`. */
export type Content = keyof typeof inputHints | InputHints;

export interface FieldSpec {
  id: string;
  /** Also the control's `data-type`. `custom` has no control: the section draws it. */
  kind: 'txt' | 'date' | 'ddl' | 'chk' | 'number' | 'textarea' | 'custom';
  label: string;
  className: string;
  labelClass: string;
  mandatory: boolean;
  missingMessage?: SubjectKey;
  editable: boolean;
  /** Cannot be changed once it is stored. Some of these answers are masked. */
  locked: boolean;
  /** Hidden by the company, but needed to choose another answer: shown until the record has it. */
  onlyUntilStored?: boolean;
  limit?: number;
  /** Without decimals. */
  integer?: boolean;
  inputHints: InputHints;
  hint?: string;
  years: readonly [back: number, ahead: number];
  /** The section's row. Fields that only the configuration knows have none. */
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

const fieldOfRow = ({ RecFieldName: id = '' }: KitField, fields: Fields): Field | undefined =>
  fields.find((known) => known.value === undefined && (known.id ?? known.send) === id);

/** In the order of the configuration. */
export function specsOfRows(rows: readonly KitField[], fields: Fields): FieldSpec[] {
  const shown = rows.filter(({ ViewFlag }) => ViewFlag);
  const neededFor = (row: KitField): KitField[] => {
    const name = fieldOfRow(row, fields)?.send;
    return shown.filter((other) => name && parentsOf(fieldOfRow(other, fields), fields).includes(name));
  };
  return rows.flatMap((row) => {
    if (row.ViewFlag) return specOfRow(row, fields) ?? [];
    const dependents = neededFor(row);
    const MandatoryFlag = dependents.some((other) => other.MandatoryFlag);
    const spec = dependents.length && specOfRow({ ...row, EditFlag: true, MandatoryFlag }, fields);
    return spec ? { ...spec, onlyUntilStored: true } : [];
  });
}

/** The answers on which the options of a field depend, directly or not. */
function parentsOf(field: Field | undefined, fields: Fields): string[] {
  const { choices } = field ?? {};
  if (!choices || !('dependsOn' in choices)) return [];
  const above = choices.dependsOn.map((name) => fields.find(({ send }) => send === name));
  return [...choices.dependsOn, ...above.flatMap((parent) => parentsOf(parent, fields))];
}

/** Undefined for section headers, and for controls that neither the kit nor the section can draw. */
export function specOfRow(row: KitField, fields: Fields = []): FieldSpec | undefined {
  const { Control, RecFieldName: id = '', FieldCode = '', FieldName = '' } = row;
  const field = fieldOfRow(row, fields);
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
    locked: field?.locked === 'ifConfigured' ? !!row.IsLockedField : !!field?.locked,
    limit: field?.limit ?? defaultLimits[kind],
    ...sharedSpec(field),
  };
}

/** Some companies configure a text control for a number, a date or a choice. The section knows better. */
function kindOfRow({ Control, IsDateControl }: KitField, field?: Field): FieldSpec['kind'] {
  const own = field && kinds[kindOf(field)];
  // A select without options could never be answered.
  if (Control === 'ddl' && own && !field.choices) return own;
  if (Control !== 'txt') return Control as FieldSpec['kind'];
  if (IsDateControl) return 'date';
  return own && own !== 'textarea' ? own : 'txt';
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

/** Undefined for fields that fixed forms do not show. */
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
    locked: field.locked === true,
    limit: field.limit,
    ...sharedSpec(field),
  };
}

const hintsFor = (content: Content): InputHints =>
  typeof content === 'string' ? inputHints[content] : content;

const sharedSpec = (field?: Field) => ({
  field,
  missingMessage: field?.missingMessage,
  integer: field && kindOf(field) === 'number',
  inputHints: hintsFor(field?.content ?? 'text'),
  hint: field?.hint,
  years: field?.years ?? defaultYears,
});

/** In the order of the screen. */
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
