// The answer to a save can be lost though the server has done the work. Before anything is said or sent again, the
// records are read: a new record is stored once, and what has really happened is told.
import { type AnyRecord, kindOf } from '../field';
import { idOf, type KindInMode } from '../kind';
import { draftPlace } from './drafts';
import { shownValue } from './form';
import type { Typed } from './form-draft';

/** A save whose outcome is not known yet. */
export interface Sent {
  /** "0" for a new record. */
  id: string;
  update: AnyRecord;
  /** What the server had before. */
  before: readonly AnyRecord[];
  /** What stood in the form, as text: somebody may have typed on since. */
  typed?: string;
}

export const textOf = (typed: Typed): string => JSON.stringify([...typed]);

/** Once the records are known, a save that has reached the server leaves of a draft only what was typed after it. */
export function settleDraft(kind: KindInMode, rows: readonly AnyRecord[]): void {
  const place = draftPlace(kind.name);
  const draft = place.find();
  const stored = draft?.sent && storedBy(kind, draft.sent, rows);
  if (!draft || !stored) return;
  const typed: Typed = textOf(draft.typed) === draft.sent?.typed ? new Map() : draft.typed;
  place.keep({ recordId: idOf(kind, stored), typed });
}

/** The stored record, if the save has reached the server: a new row, or one that is no longer what it was. */
export function storedBy(
  kind: KindInMode,
  { id, update, before }: Sent,
  rows: readonly AnyRecord[],
): AnyRecord | undefined {
  const known = new Map(before.map((row) => [idOf(kind, row), answersOf(kind, row)]));
  if (id !== '0') {
    return rows.find((row) => idOf(kind, row) === id && answersOf(kind, row) !== known.get(id));
  }
  const added = rows.filter((row) => !known.has(idOf(kind, row)));
  // The server may have reworded it: only among several is its text looked at.
  return added.length > 1 ? (added.find((row) => isSame(kind, update, row)) ?? added.at(-1)) : added[0];
}

export const answersOf = ({ fields }: KindInMode, row: AnyRecord): string =>
  JSON.stringify(fields.map((field) => shownValue(field, row)));

function isSame({ fields }: KindInMode, update: AnyRecord, row: AnyRecord): boolean {
  return fields.every(
    (field) =>
      kindOf(field) !== 'text' ||
      field.value !== undefined ||
      String(update[field.send]).trim() === shownValue(field, row),
  );
}
