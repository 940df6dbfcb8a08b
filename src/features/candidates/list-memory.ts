// Where HR was in a list: who comes back from a candidate goes on from there.
import { vent } from '../../app/events';
import type { CandidateListRow, Requisition } from '../../contracts/candidates';
import { splitPhoneNumber } from '../../lib/phone-numbers';
import { toSearchText } from '../../lib/texts';
import type { ListKind } from './list-kind';
import type { RowPlace } from './row-window';

/** A row, with everything of it that can be searched. */
export interface Entry {
  row: CandidateListRow;
  words: string;
}

export interface ListMemory {
  entries?: readonly Entry[];
  requisitions: readonly Requisition[];
  text: string;
  requisition?: Requisition;
  place?: RowPlace;
  /** What the servers have found for the search as it stands. */
  found?: readonly Entry[];
  /** The candidate who was opened last. */
  opened?: string;
}

const memories = new Map<ListKind, ListMemory>();
vent.on('session:reset', () => memories.clear());

export const newMemory = (): ListMemory => ({ requisitions: [], text: '' });

export function memoryOf(list: ListKind): ListMemory {
  const memory = memories.get(list) ?? newMemory();
  memories.set(list, memory);
  return memory;
}

const portion = 1500;

export const keyOf = ({ row }: Entry): string => String(row.CandidateID);

/** In portions: a slow phone would stand still for thousands at once. */
export async function entriesOf(rows: readonly CandidateListRow[]): Promise<Entry[]> {
  const entries: Entry[] = [];
  for (const row of rows) {
    if (entries.length % portion === 0) await new Promise((goOn) => setTimeout(goOn));
    const { CandidateName, ApplicantID, RequisitionTitle, EmailID, Mobile } = row;
    const words = toSearchText([CandidateName, ApplicantID, RequisitionTitle, EmailID, Mobile].join(' '));
    entries.push({ row, words });
  }
  return entries;
}

/** A number may have been copied in any form, and a name from a table: "Nair, Arjun". */
function wordsOf(text: string): string[] {
  const number = splitPhoneNumber(text)?.number.replace(/^0+/, '');
  return number
    ? [number]
    : toSearchText(text)
        .split(/[\s,،;+]+/)
        .filter(Boolean);
}

/** Every word that was typed occurs somewhere in the row. */
export function filterEntries(
  entries: readonly Entry[],
  { text, requisition }: Pick<ListMemory, 'text' | 'requisition'>,
): readonly Entry[] {
  const typed = wordsOf(text);
  if (!typed.length && !requisition) return entries;
  const wanted = requisition && String(requisition.RequisitionID);
  return entries.filter(
    ({ row, words }) =>
      (!wanted || String(row.RequisitionID) === wanted) && typed.every((word) => words.includes(word)),
  );
}

/** What the list shows already stays: the servers search fewer details of a candidate, but know more candidates. */
export function withFound(shown: readonly Entry[], found: readonly Entry[]): readonly Entry[] {
  const known = new Set(shown.map(keyOf));
  return [...shown, ...found.filter((entry) => !known.has(keyOf(entry)))];
}
