// The answer to a save can be lost though the server has done the work. Before anything is said or sent again, the
// records are read: a new record is stored once, and what has really happened is told.
import { type AnyRecord, type Field, kindOf } from '../field';
import { idOf, type KindInMode } from '../kind';
import { draftSlot } from './drafts';
import { shownValue } from './form';
import type { Typed } from './form-draft';

/** A save whose outcome is not known yet. */
export interface PendingSave {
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
  const place = draftSlot(kind.name);
  const draft = place.find();
  const stored = draft?.pendingSave && findSaved(kind, draft.pendingSave, rows);
  if (!draft || !stored) return;
  const typed: Typed = textOf(draft.typed) === draft.pendingSave?.typed ? new Map() : draft.typed;
  place.keep({ recordId: idOf(kind, stored), row: stored, typed });
}

/** The stored record, if the save has reached the server: a new row, or one that has all that the save would change. */
export function findSaved(
  kind: KindInMode,
  { id, update, before }: PendingSave,
  rows: readonly AnyRecord[],
): AnyRecord | undefined {
  const byId = (row: AnyRecord) => idOf(kind, row) === id;
  if (id !== '0') {
    const [was, now] = [before.find(byId), rows.find(byId)];
    const hasArrived = (field: Field) => isSent(field, update, was) || !isSame(field, was, now);
    return now && answerFields(kind).every(hasArrived) ? now : undefined;
  }
  const known = new Set(before.map((row) => idOf(kind, row)));
  const added = rows.filter((row) => !known.has(idOf(kind, row)));
  // The server may have reworded it: only among several is its text looked at.
  const texts = answerFields(kind).filter((field) => kindOf(field) === 'text');
  const isOurs = (row: AnyRecord) => texts.every((field) => isSent(field, update, row));
  return added.length > 1 ? (added.find(isOurs) ?? added.at(-1)) : added[0];
}

/** The answers that somebody has changed since the form was filled with them, and that this save would undo. */
export const conflictingFields = (
  kind: KindInMode,
  update: AnyRecord,
  was: AnyRecord,
  now: AnyRecord,
): Field[] => answerFields(kind).filter((field) => !isSame(field, was, now) && !isSent(field, update, now));

/** Constants, and what stands on the form only, tell nothing of a record. */
const answerFields = ({ fields }: KindInMode): Field[] =>
  fields.filter(({ value, formOnly }) => value === undefined && !formOnly);

const shownText = (field: Field, row?: AnyRecord): string => String(shownValue(field, row)).trim();

const isSame = (field: Field, was?: AnyRecord, now?: AnyRecord): boolean =>
  shownText(field, was) === shownText(field, now);

/** Whether the record has this answer as the save sends it. */
const isSent = (field: Field, update: AnyRecord, row?: AnyRecord): boolean =>
  shownText({ ...field, read: field.send }, update) === shownText(field, row);
