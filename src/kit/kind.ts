// What a section says about one kind of record: its table, its rules, its operations, and what differs by mode.
import type { KitMode } from '../app/app';
import type { SubjectKey } from '../config/messages';
import type { Outcome, StatusFlag } from '../contracts/kit';
import type { ClassicReply } from '../contracts/operation';
import type { CallOptions } from '../service/wire/frames';
import type { CardLine } from './cards';
import type { Check } from './checks';
import { type AnyRecord, type Differences, type Field, type Fields, fieldsIn, inMode } from './field';
import type { OpenForm } from './form/open-form';
import type { SaveResult } from './outcome';

type Reply<Data> = Promise<ClassicReply<Data> | undefined>;

export interface Kind<Update extends object = AnyRecord, Row extends object = AnyRecord>
  extends Behaviour<Update, Row> {
  /** Its section in the configuration. */
  code: string;
  /** Tells it from the other kinds of the kit. */
  name: string;
  /** In the status of the kit it says that a record is on file. */
  flag?: StatusFlag;
  /** One row a field, in the request's order. */
  fields: Fields<Update, Row>;
  modes?: Differences<
    Omit<Behaviour<Update, Row>, 'list' | 'hooks'> & { list: Partial<List<Row>>; hooks: Partial<Hooks> }
  >;
}

interface Behaviour<Update extends object, Row extends object> {
  /** Over its list; on a panel of a fixed tab too. */
  title?: string;
  /** Its id in the request; in the reply too, unless `read` says otherwise. A person's one address has none. */
  id?: { send: keyof Update & string; read?: keyof Row & string };
  /** Hook classes of the form's buttons and of the list's controls: what has none is not offered. */
  hooks: Hooks;
  /** Without it a person has one record of this kind at most, and its form is the screen. */
  list?: List<Row>;
  /** In the order in which they are told; the mandatory fields come first by themselves. */
  checks?: readonly Check<Update>[];
  /** Its own words for a message, with the name of the field in them. */
  messages?: Partial<Record<SubjectKey, (label: string) => string>>;

  load(call: CallOptions): Reply<readonly Row[]>;
  save(update: Update, call: CallOptions): Reply<Outcome[]>;
  remove?(id: string, call: CallOptions, row: Row): Reply<Outcome[]>;
  /** What a save has to wait for, a file on its way; false once its failure has been told. */
  beforeSave?(): Promise<boolean> | undefined;
  /** What was typed is not wanted any more: nor is what the section keeps of it elsewhere, such as a file. */
  discarded?(form: OpenForm<Update, Row>): void;
  /** How the server says that a save is done; `byMessage` if not told. */
  readResult?(row?: Outcome): SaveResult;

  /** After filling and after every change: which fields show, and which need no answer. */
  arrange?(form: OpenForm<Update, Row>, row: Partial<Row>): void;
  /** The user has changed this field: by its name in the request, or by its id if the request has none. */
  changed?(field: string, form: OpenForm<Update, Row>, row: Partial<Row>): void;
  /** The section's last word on what is sent. Its dates are dd/mm/yyyy here, as everywhere. */
  amend?(update: Update, row: Partial<Row>): Update;
}

export interface Hooks {
  save: string;
  cancel?: string;
  list?: string;
  form?: string;
  add?: string;
  edit?: string;
  remove?: string;
}

export interface List<Row extends object = AnyRecord> {
  /** What to do next while there is no record. */
  emptyText: string;
  heading(row: Row): string | undefined;
  lines(row: Row): readonly CardLine[];
  /** What the record is made of, in its card: the nominees of a plan. */
  parts?(row: Row): readonly CardPart[];
  /** The cards stand under these headings, also under those without any. */
  groups?(rows: readonly Row[]): readonly CardGroup<Row>[];
  /** Without records the empty form opens by itself. */
  opensFormWhenEmpty?: boolean;
}

interface CardPart {
  heading: string;
  lines: readonly CardLine[];
}

interface CardGroup<Row extends object = AnyRecord> {
  heading: string;
  note?: string;
  rows: readonly Row[];
}

/** A kind as one mode has it. */
export interface KindInMode<Update extends object = AnyRecord, Row extends object = AnyRecord>
  extends Behaviour<Update, Row> {
  name: string;
  mode: KitMode;
  fields: readonly Field[];
}

export function kindIn<Update extends object, Row extends object>(
  { modes, fields, ...kind }: Kind<Update, Row>,
  mode: KitMode,
): KindInMode<Update, Row> {
  const own = inMode(modes, mode);
  const list = kind.list && { ...kind.list, ...own.list };
  const hooks = { ...kind.hooks, ...own.hooks };
  return { ...kind, ...own, list, hooks, mode, fields: fieldsIn(fields, mode) };
}

/** As it goes back to the service: number or text, as it came. "0" for a new record. */
export const sentId = ({ id }: Pick<KindInMode, 'id'>, row?: AnyRecord) =>
  id ? row?.[id.read ?? id.send] || '0' : '';

/** As records are told apart here. */
export const idOf = (kind: Pick<KindInMode, 'id'>, row?: AnyRecord): string => String(sentId(kind, row));

/** Where no other can be added, whoever fills in the form changes the record that is there, whoever has stored it. */
export function recordIn(
  kind: Pick<KindInMode, 'id' | 'list' | 'hooks'>,
  rows: readonly AnyRecord[],
  id?: string,
): AnyRecord | undefined {
  const known = rows.find((row) => idOf(kind, row) === id);
  return known ?? (kind.list && kind.hooks.add ? undefined : rows[0]);
}
