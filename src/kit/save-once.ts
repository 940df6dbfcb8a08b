// A new record is stored once, also when the answer to its save was lost on the way: the next save looks first
// whether it has arrived.
import type { View } from '../screen/view';
import { type AnyRecord, type FieldMap, shownValue } from './field-map';
import { idOf, type RecordKind } from './record-kind';

/** A new record that has been sent: it may be stored, whatever became of the answer. */
export interface Sent {
  update: object;
  /** The ids that the server had before. */
  known: ReadonlySet<string>;
}

export function sentNow(kind: RecordKind, update: object, rows: readonly AnyRecord[] = []): Sent {
  return { update, known: new Set(rows.map((row) => idOf(kind, row))) };
}

/** What the server has made of it: the stored row, or none; nothing when the server cannot be asked. */
export async function findStored<Row extends object>(
  kind: RecordKind<AnyRecord, Row>,
  fields: FieldMap,
  { update, known }: Sent,
  view: View,
): Promise<{ row?: Row } | undefined> {
  const rows = await kind.load(view);
  const added = rows?.filter((row) => !known.has(idOf(kind, row)));
  return added && { row: added.find((row) => kind.single || isSame(fields, update, row)) };
}

/** Only texts are compared: the server writes the rest in its own way. */
function isSame(fields: FieldMap, sent: AnyRecord, row: AnyRecord): boolean {
  return fields.every((field) => {
    const { kind = 'text', value, send } = field;
    return kind !== 'text' || value !== undefined || String(sent[send]).trim() === shownValue(field, row);
  });
}
