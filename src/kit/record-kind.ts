// What a section says about one kind of record: its table, its operations, its rules.

import type { Outcome } from '../contracts/kit';
import type { ClassicReply } from '../contracts/operation';
import type { View } from '../screen/view';
import type { Check } from './checks';
import type { Choice } from './controls';
import { type FieldMap, shownValue, type Wire } from './field-map';
import type { FormSource } from './form-source';
import type { Lookup } from './lookup-chain';
import type { Verdict } from './outcome';

/** Choices of the selects, by the fields' names in the request. */
export type Lists = Partial<Record<string, readonly Choice[]>>;

export interface RecordKind<Update extends object = Wire, Row extends object = Wire> {
  /** Tells its drafts from those of other forms. */
  name: string;
  /** Records that a person has always, such as the own address, come without one. */
  idField?: keyof Update & keyof Row & string;
  /** Hook classes of the form's buttons. */
  hooks: { save: string; cancel: string };
  /** In the order in which they are told; the mandatory fields come first by themselves. */
  checks: readonly Check<Update>[];
  /** A person has one record of this kind at most. */
  single?: boolean;

  /** Both answer nothing once a failure has been told, and drop what arrives for a closed view. */
  load(view: View): Promise<readonly Row[] | undefined>;
  lists?(view: View): Promise<Lists | undefined>;
  lookups?: readonly Lookup[];
  /** Goes on when the form has been closed: what was sent has an outcome all the same. */
  save(update: Update): Promise<ClassicReply<Outcome[]> | undefined>;
  verdict(row?: Outcome): Verdict;

  /** After filling and after every change: which fields rest. */
  arrange?(form: FormSource): void;
  /** The section's last word on what is sent. */
  complete?(update: Update): Update;
}

export interface Records<Row extends object = Wire> {
  rows: readonly Row[];
  lists: Lists;
}

/** Lists that are known already are not asked for again. */
export async function loadRecords<Row extends object>(
  kind: RecordKind<Wire, Row>,
  view: View,
  known?: Lists,
): Promise<Records<Row> | undefined> {
  const [rows, lists] = await Promise.all([kind.load(view), known ?? (kind.lists ? kind.lists(view) : {})]);
  return rows && lists && { rows, lists };
}

/** "0" for a new record. */
export const idOf = ({ idField }: RecordKind, row?: Wire): string =>
  idField ? String(row?.[idField] || '0') : '';

/** Whether a stored row is what has been sent. Only texts are compared: the server writes the rest in its own way. */
export function isSame(fields: FieldMap, sent: Wire, row: Wire): boolean {
  return fields.every((field) => {
    const { kind = 'text', value, send } = field;
    return kind !== 'text' || value !== undefined || String(sent[send]).trim() === shownValue(field, row);
  });
}
