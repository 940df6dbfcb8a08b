// The form as the tables of a section know it.
import type { Control } from '../controls/controls';
import type { AnyRecord } from '../field';

export type Value = string | boolean;

/** What a section's rules may do with the form. None of it changes an answer that is locked, but `reveal`. */
export interface OpenForm<Update extends object = AnyRecord, Row extends object = AnyRecord> {
  /** The answer as it stands, also of a field that the form does not show. Dates are dd/mm/yyyy. */
  get(field: keyof Update & string): Value;
  /** The row behind a choice, in the list that the section's masters have brought. */
  chosen(field: keyof Update & string): AnyRecord | undefined;
  /** As if it had been typed; `text` has the words of a choice that the list lacks. */
  set(field: keyof Update & string, value: Value, text?: string): void;
  /** Takes over answers of another record: an address that is the same as another one. */
  fill(answers: Partial<Row>): void;
  /** A field that is not shown goes back as it was loaded, and is not asked for. */
  show(field: keyof Update & string, shown: boolean): void;
  /** A field that another answer makes needless takes no input and is not asked for. */
  skip(field: keyof Update & string, needless: boolean): void;
  /** Shows a locked answer in full, and sends it so; without a text, as it came. */
  reveal(field: keyof Update & string, text?: string): void;
  isLocked(control: Control): boolean;
  /** Draws anew what the section puts beside its controls. */
  drawExtras(): void;
  /** Its control; nothing while the form does not show the field. */
  control(field: keyof Update & string): Control | undefined;
}
