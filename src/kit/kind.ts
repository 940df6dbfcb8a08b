// One kind of record in a section: its fields, rules and operations, and what differs by mode.
import type { KitMode } from '../app/app';
import type { SubjectKey } from '../config/messages';
import type { StatusFlag } from '../contracts/kit';
import type { ClassicReply } from '../contracts/operation';
import type { CallOptions } from '../service/wire/frames';
import type { RequestError } from '../service/wire/http';
import type { CardLine } from './cards';
import type { Check } from './checks';
import { type AnyRecord, type Differences, type Field, type Fields, fieldsIn, inMode } from './field';
import type { OpenForm } from './form/open-form';

type Reply<Data> = Promise<ClassicReply<Data> | undefined>;

export interface Kind<Update extends object = AnyRecord, Row extends object = AnyRecord>
  extends Behaviour<Update, Row> {
  /** The code of its section in the configuration. */
  code: string;
  /** Unique within its section. */
  name: string;
  /** The flag in the kit's status that tells whether there is a record. */
  flag?: StatusFlag;
  /** In the order of the request. */
  fields: Fields<Update, Row>;
  modes?: Differences<
    Omit<Behaviour<Update, Row>, 'list' | 'hooks'> & { list: Partial<List<Row>>; hooks: Partial<Hooks> }
  >;
}

interface Behaviour<Update extends object, Row extends object> {
  /** The heading of its list, and of its panel in a fixed form. */
  title?: string;
  /**
   * The field with the record's id, in the request and, unless `read` names another one, in the reply. Left out if
   * there can be only one record. Ids may repeat unless the records have the same `within`.
   */
  id?: { send: keyof Update & string; read?: keyof Row & string; within?: keyof Row & string };
  /** Classes of the form's buttons and of the list's controls. A button without one is not shown. */
  hooks: Hooks;
  /** Left out if a person has one record of this kind at most: the screen is then its form. */
  list?: List<Row>;
  /** In the order in which they are reported, after missing mandatory answers. */
  checks?: readonly Check<Update>[];
  /** Replaces the usual text of a message; gets the label of the field. */
  messages?: Partial<Record<SubjectKey, (label: string) => string>>;

  load(call: CallOptions): Reply<readonly Row[]>;
  /** Resolves with the reply once the record has been saved. */
  save(update: Update, call: CallOptions): Promise<object | undefined>;
  /** One save may add several records. Joins them again, to recognise them if the reply was lost. */
  joined?(rows: readonly Row[]): readonly Row[];
  remove?(id: string, call: CallOptions, row: Row): Promise<object | undefined>;
  /**
   * Waits for a file that is still being uploaded, for example. Resolves to false if that failed, which has been
   * reported.
   */
  beforeSave?(): Promise<boolean> | undefined;
  /** The user has discarded the changes: drop what the section keeps outside the form, such as a file. */
  discarded?(form: OpenForm<Update, Row>): void;
  /** The service's own message about a save. */
  savedText?(reply: object): string | undefined;
  /** Replaces `error.isUncertain`: whether a save that has failed may be found among the records. */
  mayBeSaved?(error: RequestError): boolean;
  /** Shown if the service refuses a save without a reason. */
  rejection?: SubjectKey;

  /** Shows, hides or disables fields. Runs after the form is filled and after every change. */
  arrange?(form: OpenForm<Update, Row>, row: Partial<Row>): void;
  /** Runs after the user has changed a field, given by its name in the request or, if it has none, by its id. */
  changed?(field: string, form: OpenForm<Update, Row>, row: Partial<Row>): void;
  /** Adjusts the request before it is sent. Dates are still dd/mm/yyyy here. */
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
  /** Shown if there are no records. It says what to do next. */
  emptyText: string;
  heading(row: Row): string | undefined;
  lines(row: Row): readonly CardLine[];
  /** Parts of a record with headings of their own, such as the nominees of a plan. */
  parts?(row: Row): readonly CardPart[];
  /** Groups the cards under headings, which are also shown for empty groups. */
  groups?(rows: readonly Row[]): readonly CardGroup<Row>[];
  /** Opens an empty form at once if there are no records, or only if the reply has no list of them. */
  opensFormWhenEmpty?: boolean | 'withoutList';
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

/** A kind with the differences of one mode applied. */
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

/** The id as the service sent it, number or text; "0" for a new record. */
export const sentId = ({ id }: Pick<KindInMode, 'id'>, row?: AnyRecord) =>
  id ? row?.[id.read ?? id.send] || '0' : '';

/** The id as text, for comparisons. */
export const idOf = (kind: Pick<KindInMode, 'id'>, row?: AnyRecord): string =>
  [sentId(kind, row), row?.[kind.id?.within ?? '']].filter(Boolean).join(' ');

/** If the kind allows one record only, a new one becomes an edit of the stored one. Without a list, there is no other. */
export function recordIn(
  kind: Pick<KindInMode, 'id' | 'list' | 'hooks'>,
  rows: readonly AnyRecord[],
  id?: string,
): AnyRecord | undefined {
  const known = rows.find((row) => idOf(kind, row) === id);
  const isNew = !id || id.split(' ')[0] === '0';
  return known ?? (!kind.list || (isNew && !kind.hooks.add) ? rows[0] : undefined);
}
