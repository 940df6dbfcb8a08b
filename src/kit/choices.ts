// Where a select has its choices from: a list of the section's masters, other answers, or the table itself.
import { translateText } from '../app/translation';
import type { CallOptions } from '../service/wire/frames';
import type { AnyRecord } from './field';

export interface Choice {
  value: string;
  text: string;
}

/** A list in the reply of one of the kind's `masters`. */
interface MasterList {
  list: string;
  value: string;
  text: string;
}

/** Choices that follow from other answers: the states of a country, the branches of a bank. */
export interface Lookup {
  /** The fields of the request whose answers they follow from. */
  from: readonly string[];
  /** Nothing once a failure has been told, or when the form has been closed. */
  ask(call: CallOptions, ...answers: string[]): Promise<readonly Choice[] | undefined>;
  /** What an empty list says; "Select" if not told. */
  first?: string;
}

export type Choices = readonly Choice[] | MasterList | Lookup;

/** Most masters call their rows' fields `ID` and `Description`. */
export const listed = (list: string, value = 'ID', text = 'Description'): MasterList => ({
  list,
  value,
  text,
});

/** The rows of a list as choices. */
export const choicesOf = <Row extends object>(
  rows: readonly Row[] | null | undefined,
  value: keyof Row,
  text: keyof Row,
): Choice[] =>
  (rows ?? []).map((row) => ({ value: String(row[value] || ''), text: String(row[text] || '') }));

/** What a select offers as soon as it shows; nothing where the choices follow from other answers. */
export function choicesIn(lists: AnyRecord, choices?: Choices): readonly Choice[] | undefined {
  if (!choices || 'from' in choices) return undefined;
  if ('list' in choices) return choicesOf(lists[choices.list], choices.value, choices.text);
  return choices.map(({ value, text }) => ({ value, text: translateText(text) }));
}
