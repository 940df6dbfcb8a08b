// Where the options of a select come from: a master list, other answers, or the section's own table.
import type { MasterRow } from '../contracts/kit';
import type { ClassicReply } from '../contracts/operation';
import type { CallOptions } from '../service/wire/frames';
import type { AnyRecord } from './field';

export interface Choice {
  value: string;
  text: string;
}

/** Loads a reply that holds one list or several. A form loads only the masters that its fields use. */
export type Master<Lists extends object = AnyRecord> = (
  call: CallOptions,
) => Promise<ClassicReply<Lists> | undefined>;

interface MasterList {
  /** Left out if the screen provides the list itself. */
  master?: Master;
  /** Left out if the reply itself is the list. */
  list?: string;
  value: string;
  text: string;
}

export interface Lists {
  (from: MasterList): readonly AnyRecord[];
  /** A master without any lists has probably failed, so it is loaded again the next time. */
  isComplete?: boolean;
}

/** Options that depend on other answers, such as the states of a country or the branches of a bank. */
export interface Lookup {
  /** The names of those answers in the request. */
  dependsOn: readonly string[];
  /** Resolves to undefined if it failed, which has been reported, or if the form was closed. */
  load(call: CallOptions, ...answers: string[]): Promise<readonly Choice[] | undefined>;
}

export type Choices = readonly Choice[] | MasterList | Lookup;

type RowOf<Lists, Name extends keyof Lists> =
  NonNullable<Lists[Name]> extends readonly (infer Row)[] ? Row : never;
/** Most lists have the columns `ID` and `Description`; the others have to name theirs. */
type Columns<Row> = Row extends MasterRow ? [] : [value: keyof Row & string, text: keyof Row & string];

/** Picks lists from one master: `familyMaster('BloodGroup')`. */
export const listsOf =
  <Lists extends object>(master: Master<Lists>) =>
  <Name extends keyof Lists & string>(list: Name, ...columns: Columns<RowOf<Lists, Name>>): MasterList => {
    const [value = 'ID', text = 'Description']: readonly string[] = columns;
    return { master, list, value, text };
  };

/** For a master whose reply is the list itself. */
export const masterList = <Row extends object>(
  master: Master<Row[]>,
  value: keyof Row & string,
  text: keyof Row & string,
): MasterList => ({ master, value, text });

export const choicesOf = <Row extends object>(
  rows: readonly Row[] | null | undefined,
  value: keyof Row,
  text: keyof Row,
): Choice[] =>
  (rows ?? []).map((row) => ({ value: String(row[value] ?? ''), text: String(row[text] ?? '') }));

/** The options that a select has from the start; undefined if they depend on other answers. */
export function initialChoices(lists: Lists, choices?: Choices): readonly Choice[] | undefined {
  if (!choices || 'dependsOn' in choices) return undefined;
  if ('value' in choices) return choicesOf(lists(choices), choices.value, choices.text);
  return choices;
}
