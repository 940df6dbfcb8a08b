// The answer to a save can be lost though the server has done the work. Before anything is said or sent again, the
// records are read: a new record is stored once, and what has really happened is told.
import { type AnyRecord, kindOf } from '../field';
import { idOf, type KindInMode } from '../kind';
import { shownValue } from './form';

/** A save whose outcome is not known yet. */
export interface Sent {
  /** "0" for a new record. */
  id: string;
  update: AnyRecord;
  /** What the server had before. */
  before: readonly AnyRecord[];
}

/** The stored record, if the save has reached the server: a new row, or one that is no longer what it was. */
export function storedBy(
  kind: KindInMode,
  { id, update, before }: Sent,
  rows: readonly AnyRecord[],
): AnyRecord | undefined {
  const known = new Map(before.map((row) => [idOf(kind, row), JSON.stringify(row)]));
  if (id !== '0') {
    return rows.find((row) => idOf(kind, row) === id && JSON.stringify(row) !== known.get(id));
  }
  const added = rows.filter((row) => !known.has(idOf(kind, row)));
  // The server may have reworded it: only among several is its text looked at.
  return added.length > 1 ? (added.find((row) => isSame(kind, update, row)) ?? added.at(-1)) : added[0];
}

function isSame({ fields }: KindInMode, update: AnyRecord, row: AnyRecord): boolean {
  return fields.every(
    (field) =>
      kindOf(field) !== 'text' ||
      field.value !== undefined ||
      String(update[field.send]).trim() === shownValue(field, row),
  );
}
