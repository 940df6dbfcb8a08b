// The reply to a save can be lost although the server has stored it. So before anything is reported or sent again,
// these functions look for it in the records.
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
  /** The records before the save. */
  before: readonly AnyRecord[];
  /** The form's answers at that time, as text, to find out whether the user has typed on since. */
  typed?: string;
}

export const textOf = (typed: Typed): string => JSON.stringify([...typed]);

/** If a save of the draft did succeed, only what was typed after it remains in the draft. */
export function settleDraft(kind: KindInMode, rows: readonly AnyRecord[]): void {
  const slot = draftSlot(kind.name);
  const draft = slot.find();
  const stored = draft?.pendingSave && findSaved(kind, draft.pendingSave, rows);
  if (!draft || !stored) return;
  const typed: Typed = textOf(draft.typed) === draft.pendingSave?.typed ? new Map() : draft.typed;
  slot.keep({ recordId: idOf(kind, stored), row: stored, typed });
}

/** The stored record if the save succeeded: a new one, or one that has all the changes. */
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
  // Compare the texts only if several records are new, because the server may have reworded them.
  const texts = answerFields(kind).filter((field) => kindOf(field) === 'text');
  const isOurs = (row: AnyRecord) => texts.every((field) => isSent(field, update, row));
  return added.length > 1 ? (added.find(isOurs) ?? added.at(-1)) : added[0];
}

/** The record that has all these answers already: saving them again must not add another one. */
export const findEqual = (
  kind: KindInMode,
  update: AnyRecord,
  rows: readonly AnyRecord[],
): AnyRecord | undefined =>
  rows.find((row) => answerFields(kind).every((field) => isSent(field, update, row)));

/** Fields that somebody else has changed since the form was filled, and that this save would overwrite. */
export const conflictingFields = (
  kind: KindInMode,
  update: AnyRecord,
  was: AnyRecord,
  now: AnyRecord,
): Field[] => answerFields(kind).filter((field) => !isSame(field, was, now) && !isSent(field, update, now));

/** Constants and fields that are not in the request say nothing about a record. */
const answerFields = ({ fields }: KindInMode): Field[] =>
  fields.filter(({ value, formOnly }) => value === undefined && !formOnly);

const shownText = (field: Field, row?: AnyRecord): string => String(shownValue(field, row)).trim();

const isSame = (field: Field, was?: AnyRecord, now?: AnyRecord): boolean =>
  shownText(field, was) === shownText(field, now);

/** Whether the record has this answer as the save sent it. */
const isSent = (field: Field, update: AnyRecord, row?: AnyRecord): boolean =>
  shownText({ ...field, read: field.send }, update) === shownText(field, row);
