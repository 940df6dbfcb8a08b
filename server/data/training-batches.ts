// The training calendar. A new batch of each programme starts every second Monday, in two places.
import type { TrainingBatch } from '../../src/contracts/offer';
import { getDateTime } from '../../src/lib/dates';

/**
 * The position is a digit of the batch id, and one more than it is the `CourseID`. Reordering
 * changes the meaning of existing ids, and a fifth programme would also need a wider pattern in
 * `findBatch`.
 */
const programmes = ['Seamanship', 'Navigation', 'Electric Drives', 'Guest Service'];
/**
 * The position is the last digit of the batch id, which `findBatch` limits to 0 and 1.
 */
const places = ['Pier 4, Kochi', 'Dock 2, Mumbai'];
const day = 86_400_000;
const fortnight = 14 * day;
/** A Monday in January 1970. */
const firstMonday = 4 * day;

export interface Batch {
  /**
   * The turn, then one digit each for programme and place: "142021" is turn 1420 of "Electric
   * Drives" in Mumbai.
   */
  id: string;
  /** Counts the starts since 1970. */
  turn: number;
  programme: string;
  place: string;
  /** Midnight UTC. */
  start: number;
}

/**
 * Everything in a batch follows from these three numbers, so batches are computed when needed and
 * not stored.
 */
function batchAt(turn: number, programme: number, place: number): Batch {
  return {
    id: `${turn}${programme}${place}`,
    turn,
    programme: programmes[programme] ?? '',
    place: places[place] ?? '',
    start: firstMonday + turn * fortnight,
  };
}

/**
 * Returns nothing if the id is malformed or belongs to another course. It does not check whether
 * the batch is in the past.
 */
export function findBatch(id: string, course: string): Batch | undefined {
  // The last two digits are programme and place, and all digits before them are the turn. Turn "0"
  // is accepted, because a non-empty string is truthy.
  const [, turn, programme, place] = /^(\d+)([0-3])([01])$/.exec(id) ?? [];
  const isKnown = turn && courseOf(Number(programme)) === course;
  return isKnown ? batchAt(Number(turn), Number(programme), Number(place)) : undefined;
}

const courseOf = (programme: number): string => String(programme + 1);

/**
 * Same programme and place, a fortnight later. Their positions are read back from the id, since a
 * batch otherwise has only their names.
 */
export const nextBatch = ({ turn, id }: Batch): Batch =>
  batchAt(turn + 1, Number(id.at(-2)), Number(id.at(-1)));

/** Every fifth batch is full. Candidates who choose it are waitlisted and join the next one. */
export const isFull = ({ turn }: Batch): boolean => turn % 5 === 0;

/**
 * Takes the calendar day in UTC, because midnight UTC is still the previous day in time zones to
 * the west.
 */
export const startOf = ({ start }: Batch): string =>
  getDateTime(new Date(start).toISOString().slice(0, 10).replaceAll('-', '/'), { date: true, holiday: true })
    .date ?? '';

/**
 * Both limits are inclusive. Each turn adds eight rows, four programmes in two places, so the rows
 * are in order of date.
 */
export function batchesBetween(from: number, to: number): TrainingBatch[] {
  const rows: TrainingBatch[] = [];
  // Rounding up finds the first start that is not before `from`. If that is day 10, (10 - 4) / 14
  // is about 0.43, which gives turn 1 on day 18.
  for (let turn = Math.ceil((from - firstMonday) / fortnight); firstMonday + turn * fortnight <= to; turn++) {
    for (const programme of programmes.keys())
      for (const place of places.keys()) {
        const batch = batchAt(turn, programme, place);
        rows.push({
          TrainingDate: startOf(batch),
          TrainingAddress: isFull(batch) ? `${batch.place} (waiting list)` : batch.place,
          TrainingProgrammeName: batch.programme,
          CourseID: courseOf(programme),
          CalendarID: batch.id,
        });
      }
  }
  return rows;
}
