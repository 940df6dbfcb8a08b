// What the rules of a section see of a form.
import type { Control } from '../controls/controls';
import type { FieldSpec } from '../controls/spec';
import type { AnyRecord } from '../field';

export type Value = string | boolean;

/** `value` is what is sent, and `text` what the form shows: the text of a chosen option, or the input as typed. */
export interface Answer {
  value: Value;
  text?: string;
}

/** By the name of the field in the request. */
export type Answers = Map<string, Answer>;

/** Only `reveal` changes locked answers. */
export interface OpenForm<Update extends object = AnyRecord, Row extends object = AnyRecord> {
  /** The current answer, even if the form does not show the field. Dates are dd/mm/yyyy. */
  get(field: keyof Update & string): Value;
  /** The row of the master list that is chosen. */
  chosen(field: keyof Update & string): AnyRecord | undefined;
  /** Sets an answer as if the user had typed it. `text` is that of a choice that the list may lack. */
  set(field: keyof Update & string, value: Value, text?: string): void;
  /** Empties an answer. Unlike `set`, this does not count as typing. */
  clear(field: keyof Update & string): void;
  /** Copies answers from another record, such as an address. */
  fill(answers: Partial<Row>): void;
  /** A hidden field keeps its answer, and may be empty. */
  show(field: keyof Update & string, shown: boolean): void;
  /** Disables a field that another answer makes unnecessary; it may then be empty. */
  skip(field: keyof Update & string, needless: boolean): void;
  /** Shows the full text of a locked answer and sends that; without a text, goes back to the stored one. */
  reveal(field: keyof Update & string, text?: string): void;
  isLocked(control: Control): boolean;
  /** Redraws what `extra` adds to the fields. */
  drawExtras(): void;
  specOf(control: Control): FieldSpec | undefined;
  /** Undefined if the form does not show the field. */
  control(field: keyof Update & string): Control | undefined;
}
