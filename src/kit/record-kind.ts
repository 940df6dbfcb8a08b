// What a section says about one kind of record: its table, its operations, its rules.
import type { Outcome } from '../contracts/kit';
import type { ClassicReply } from '../contracts/operation';
import type { View } from '../screen/view';
import type { Check } from './checks';
import type { Choice } from './controls';
import type { AnyRecord } from './field-map';
import type { FormSource } from './form-source';
import type { Lookup } from './lookup-chain';
import type { Verdict } from './outcome';
import type { RecordForm } from './record-form';

/** Choices of the selects, by the fields' names in the request. */
export type Lists = Partial<Record<string, readonly Choice[]>>;

export interface RecordKind<Update extends object = AnyRecord, Row extends object = AnyRecord> {
  /** Tells its drafts from those of other forms. */
  name: string;
  /** Its id in the request; in the reply too, unless `read` says otherwise. A person's one address has none. */
  id?: { send?: keyof Update & string; read?: keyof Row & string };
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

  /** After filling and after every change: which fields need no answer. `row` is the record as it was loaded. */
  arrange?(form: FormSource, row: Partial<Row>): void;
  /** The section's last word on what is sent. */
  amend?(update: Update): Update;

  /** The user has changed the control with this id. */
  changed?(id: string, form: RecordForm<Update, Row>): void;
}

export interface Records<Row extends object = AnyRecord> {
  rows: readonly Row[];
  lists: Lists;
}

/** Lists that are known already are not asked for again. */
export async function loadRecords<Row extends object>(
  kind: RecordKind<AnyRecord, Row>,
  view: View,
  known?: Lists,
): Promise<Records<Row> | undefined> {
  const [rows, lists] = await Promise.all([kind.load(view), known ?? (kind.lists ? kind.lists(view) : {})]);
  return rows && lists && { rows, lists };
}

/** "0" for a new record. */
export const idOf = ({ id }: RecordKind, row?: AnyRecord): string =>
  id ? String(row?.[id.read ?? id.send ?? ''] || '0') : '';
