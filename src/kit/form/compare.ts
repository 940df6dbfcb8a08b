// Compares what the user saw, what the user has typed and what is on file now. HR and the candidate may edit a record at
// the same time, and the reply to a save can be lost although the record has been stored.
import { type AnyRecord, type Field, kindOf } from '../field';
import { idOf, type KindInMode, recordIn } from '../kind';
import type { Draft } from './drafts';
import type { Answer, Answers } from './open-form';
import { shownValue } from './values';

type Rows = readonly AnyRecord[];

interface Comparison {
  /** The user's changes, on top of the record as it is now. */
  draft: Draft;
  /** All of them are on file already. */
  isSaved?: boolean;
  isDeleted?: boolean;
  /** The record is not the one that the form shows. */
  isNewer?: boolean;
  /** The fields that somebody else has changed as well. */
  conflicts?: readonly string[];
}

export function compare(kind: KindInMode, draft: Draft, rows: Rows): Comparison {
  const settled = settle(kind, draft, rows);
  const { seen, typed } = settled;
  const now = recordOf(kind, settled, rows);
  const hasArrived = settled !== draft && !typed.size;
  if (hasArrived || (!now && findSaved(kind, settled, typed, rows))) return { draft: settled, isSaved: true };
  if (!now && isNew(settled)) return { draft };
  if (!now) {
    // The next save adds the whole record again, and the form shows all of it.
    const fields = kind.fields.filter(({ value }) => value === undefined);
    const all = fields
      // The mask of a locked number is not the number: it has to be entered again.
      .filter((field) => !(field.locked && isMasked(storedText(field, seen))))
      .map((field) => [field.send, answerIn(field, seen)] as const);
    return {
      draft: { seen: {}, known: idsOf(kind, rows), typed: new Map([...all, ...typed]) },
      isDeleted: true,
    };
  }
  const changed = answerFields(kind).filter((field) => storedText(field, seen) !== storedText(field, now));
  const isConflict = (field: Field) => {
    const answer = typed.get(field.send);
    const isSame =
      field.isSame?.(seen, now) ||
      (field.locked && answer && fitsMask(storedText(field, now), String(answer.value)));
    return answer && !isSame && !isStored(field, answer, now);
  };
  return {
    draft: { ...settled, seen: now },
    isNewer: changed.length > 0 || settled !== draft,
    conflicts: changed.filter(isConflict).map(({ send }) => send),
  };
}

/** If a save without an answer has arrived, only what was typed after it remains. */
export function settle(kind: KindInMode, draft: Draft, rows: Rows): Draft {
  const { seen, typed, sent } = draft;
  const saved = sent && findSaved(kind, draft, sent, rows);
  if (!saved) return draft;
  // An answer that was changed back since then is no longer in `typed`.
  const before = answerFields(kind).map((field) => [field.send, answerIn(field, seen)] as const);
  const later = [...new Map([...before, ...typed])].filter(
    ([name, { value }]) => (sent.has(name) || typed.has(name)) && sent.get(name)?.value !== value,
  );
  return { seen: saved, known: idsOf(kind, rows), typed: new Map(later) };
}

/** The record that has these answers: the edited one, or one that was added since the form was opened. */
export function findSaved(
  kind: KindInMode,
  draft: Draft,
  answers: Answers,
  rows: Rows,
): AnyRecord | undefined {
  const now = recordOf(kind, draft, rows);
  const added = rows.filter((row) => !draft.known?.includes(idOf(kind, row)));
  const candidates = now ? [now] : isNew(draft) && answers.size ? (kind.joined?.(added) ?? added) : [];
  return candidates.find((row) =>
    answerFields(kind).every((field) => {
      const answer = answers.get(field.send);
      return !answer || isStored(field, answer, row) || isReworded(field, answer, draft.seen, row);
    }),
  );
}

export const idsOf = (kind: KindInMode, rows: Rows): string[] => rows.map((row) => idOf(kind, row));

const isNew = ({ seen }: Draft): boolean => !Object.keys(seen ?? {}).length;

/** In some forms, the user chooses which record to edit. */
function recordOf(kind: KindInMode, { seen, typed }: Draft, rows: Rows): AnyRecord | undefined {
  const chosen = kind.id && typed.get(kind.id.send)?.value;
  return recordIn(kind, rows, chosen ? String(chosen) : idOf(kind, seen));
}

/** Constants and fields that are not in the request say nothing about a record. */
const answerFields = ({ fields }: KindInMode): Field[] =>
  fields.filter(({ value, formOnly }) => value === undefined && !formOnly);

const answerIn = (field: Field, row: AnyRecord = {}): Answer => ({
  value: shownValue(field, row),
  text: field.text && row[field.text],
});

/** Some replies have only the text of a choice. */
function storedText(field: Field, row: AnyRecord = {}): string {
  const { send, read = send, text = '' } = field;
  return String((row[read] === undefined && row[text]) || shownValue(field, row)).trim();
}

function isStored(field: Field, { value, text = '' }: Answer, now: AnyRecord): boolean {
  const stored = storedText(field, now);
  return storedText(field, { [field.read ?? field.send]: value }) === stored || (!!stored && text === stored);
}

/** The service may write an answer in its own way or mask it, but an old answer is not a new one in other words. */
function isReworded(field: Field, { value }: Answer, seen: AnyRecord, now: AnyRecord): boolean {
  const stored = storedText(field, now);
  if (stored === storedText(field, seen)) return false;
  if (kindOf(field) === 'amount') return Number(value) === Number(stored.replaceAll(',', ''));
  return fitsMask(stored, String(value));
}

const mask = /[X*•●#]{2,}|x{4,}/;

/** Services may also mask numbers in a way that is not recognised. Some passports have two X. */
export const isMasked = (text: string): boolean => /X{3,}|[*•●#]{2,}|x{4,}/.test(text);

/** Whether a text is the same as a stored one, which may be masked. */
export function fitsMask(stored: string, full: string): boolean {
  const pattern = stored.split(mask).map(plain).join('.*');
  return new RegExp(`^${pattern}$`).test(plain(full));
}

/** Without the marks, which are the vowels of Indian scripts, different names would look the same. */
const plain = (text: string): string => text.toLowerCase().replace(/[^\p{L}\p{M}\p{N}]+/gu, '');
