// Remembers each list's rows, search and scroll position while HR looks at a candidate.
import { vent } from '../../app/events';
import type { CandidateListRow, Requisition } from '../../contracts/candidates';
import { sameId } from '../../lib/ids';
import { readPhoneNumber } from '../../lib/phone-numbers';
import { toSearchText, trimCopied } from '../../lib/texts';
import type { ListKind } from './list-kind';
import type { RowPlace } from './row-window';

/** A row with its searchable text. */
export interface Entry {
  row: CandidateListRow;
  searchText: string;
}

export interface ListMemory {
  entries?: readonly Entry[];
  /** By `performance.now()`. Undefined once HR has changed a candidate. */
  loadedAt?: number;
  requisitions: readonly Requisition[];
  text: string;
  requisition?: Requisition;
  place?: RowPlace;
  /** What the service has found for the current search. */
  found?: readonly Entry[];
  /** The key of the row that was opened last. */
  opened?: string;
}

const memories = new Map<ListKind, ListMemory>();
vent.on('session:reset', () => memories.clear());

vent.on('kit:changed', () => {
  for (const memory of memories.values()) memory.loadedAt = undefined;
});

/** HR must see the new candidate in the list, whatever was searched for before. */
vent.on('candidate:added', (added) => {
  for (const [list, { entries, requisitions, requisition }] of memories) {
    const isShown = sameId(requisition?.RequisitionID, added);
    memories.set(list, { ...newMemory(), entries, requisitions, ...(isShown && { requisition }) });
  }
});

export const newMemory = (): ListMemory => ({ requisitions: [], text: '' });

export function memoryOf(list: ListKind): ListMemory {
  const memory = memories.get(list) ?? newMemory();
  memories.set(list, memory);
  return memory;
}

const chunkSize = 1500;

/** "K. R. Narayanan" is also found as "KR Narayanan". */
const spaceBetweenInitials = /(?<=(?:^| )\p{L}) (?=\p{L} )/gu;

/** A person who has applied for several jobs has several rows. */
export const keyOf = ({ row }: Entry): string =>
  [row.CandidateID, row.ApplicationID, row.RequisitionID].join('/');

/** Works in chunks, because thousands of rows at once would freeze a slow phone. */
export async function entriesOf(rows: readonly CandidateListRow[]): Promise<Entry[]> {
  const entries: Entry[] = [];
  for (const row of rows) {
    if (entries.length % chunkSize === 0) await new Promise((resolve) => setTimeout(resolve));
    // Applicants may have entered no name yet.
    row.CandidateName ||= '-';
    const { CandidateName, ApplicantID, RequisitionTitle, EmailID, Mobile } = row;
    const name = toSearchText(CandidateName).replace(spaceBetweenInitials, '');
    const others = toSearchText([ApplicantID, RequisitionTitle, Mobile].join(' '));
    // Without its full stop, "uma.yadav@…" would also be found as "maya".
    entries.push({ row, searchText: `${name} ${others} ${(EmailID ?? '').toLowerCase()}` });
  }
  return entries;
}

/**
 * Each word as it stands in names and in addresses. People paste phone numbers in any format, and names from tables, such as
 * "Nair, Arjun".
 */
function wordsOf(text: string): string[][] {
  const number = readPhoneNumber(text)?.number.replace(/^0+/, '');
  if (number) return [[number]];
  const words = trimCopied(text).split(/[\s,،;+]+/);
  return words.filter(toSearchText).map((word) => [toSearchText(word), word.toLowerCase()]);
}

/** Keeps the rows that contain every typed word. */
export function filterEntries(
  entries: readonly Entry[],
  { text, requisition }: Pick<ListMemory, 'text' | 'requisition'>,
): readonly Entry[] {
  const typed = wordsOf(text);
  if (!typed.length && !requisition) return entries;
  const wanted = requisition?.RequisitionID;
  return entries.filter(
    ({ row, searchText }) =>
      (!wanted || sameId(row.RequisitionID, wanted)) &&
      typed.every((forms) => forms.some((word) => searchText.includes(word))),
  );
}

/** Adds the service's results to the rows on the screen, because it matches fewer details but knows more candidates. */
export function withFound(shown: readonly Entry[], found: readonly Entry[]): readonly Entry[] {
  const known = new Set(shown.map(keyOf));
  return [...shown, ...found.filter((entry) => !known.has(keyOf(entry)))];
}
