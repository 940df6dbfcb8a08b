// Where a select has its choices from: a list of the section's masters, other answers, or the table itself.
import type { MasterRow } from '../contracts/kit';
import type { ClassicReply } from '../contracts/operation';
import type { CallOptions } from '../service/wire/frames';
import type { AnyRecord } from './field';

export interface Choice {
  value: string;
  text: string;
}

/** A reply full of lists, or one list. A form loads those from which its fields choose. */
export type Master<Lists extends object = AnyRecord> = (
  call: CallOptions,
) => Promise<ClassicReply<Lists> | undefined>;

interface MasterList {
  /** Without one, the screen itself offers the list. */
  master?: Master;
  /** None where the reply is the list. */
  list?: string;
  value: string;
  text: string;
}

/** The rows of a list. */
export type Lists = (from: MasterList) => readonly AnyRecord[];

/** Choices that follow from other answers: the states of a country, the branches of a bank. */
export interface Lookup {
  /** The fields of the request whose answers they follow from. */
  dependsOn: readonly string[];
  /** Nothing once a failure has been told, or when the form has been closed. */
  load(call: CallOptions, ...answers: string[]): Promise<readonly Choice[] | undefined>;
  /** What an empty list says; "Select" if not told. */
  placeholder?: string;
}

export type Choices = readonly Choice[] | MasterList | Lookup;

type RowOf<Lists, Name extends keyof Lists> =
  NonNullable<Lists[Name]> extends readonly (infer Row)[] ? Row : never;
/** Most lists call their rows' fields `ID` and `Description`; the others say how. */
type Columns<Row> = Row extends MasterRow ? [] : [value: keyof Row & string, text: keyof Row & string];

/** The lists of one master: `ofFamily('BloodGroup')`. */
export const listsOf =
  <Lists extends object>(master: Master<Lists>) =>
  <Name extends keyof Lists & string>(list: Name, ...columns: Columns<RowOf<Lists, Name>>): MasterList => {
    const [value = 'ID', text = 'Description']: readonly string[] = columns;
    return { master, list, value, text };
  };

/** For a reply that is the list. */
export const masterList = <Row extends object>(
  master: Master<Row[]>,
  value: keyof Row & string,
  text: keyof Row & string,
): MasterList => ({ master, value, text });

/** The rows of a list as choices. */
export const choicesOf = <Row extends object>(
  rows: readonly Row[] | null | undefined,
  value: keyof Row,
  text: keyof Row,
): Choice[] =>
  (rows ?? []).map((row) => ({ value: String(row[value] || ''), text: String(row[text] || '') }));

/** What a select offers as soon as it shows; nothing where the choices follow from other answers. */
export function initialChoices(lists: Lists, choices?: Choices): readonly Choice[] | undefined {
  if (!choices || 'dependsOn' in choices) return undefined;
  if ('value' in choices) return choicesOf(lists(choices), choices.value, choices.text);
  return choices;
}
