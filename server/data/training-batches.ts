// The training calendar. A new batch of each programme starts every second Monday.
import type { TrainingBatch } from '../../src/contracts/offer';
import { getDateTime } from '../../src/lib/dates';

const programmes = ['Seamanship', 'Navigation', 'Electric Drives', 'Guest Service'];
const day = 86_400_000;
const fortnight = 14 * day;
/** A Monday in January 1970. */
const firstMonday = 4 * day;

export interface Batch {
  id: string;
  programme: string;
  /** Midnight UTC. */
  start: number;
}

function batchAt(turn: number, programme: number): Batch {
  const name = programmes[programme] ?? '';
  return { id: `${turn}${programme}`, programme: name, start: firstMonday + turn * fortnight };
}

export function findBatch(id: string): Batch | undefined {
  const [, turn, programme] = /^(\d+)(\d)$/.exec(id) ?? [];
  return turn && programme && Number(programme) < programmes.length
    ? batchAt(Number(turn), Number(programme))
    : undefined;
}

export const nextBatch = ({ id }: Batch): Batch => batchAt(Number(id.slice(0, -1)) + 1, Number(id.slice(-1)));

/** Every fifth batch is full. Candidates who choose it are waitlisted and join the next one. */
export const isFull = ({ id }: Batch): boolean => Number(id.slice(0, -1)) % 5 === 0;

export const startOf = ({ start }: Batch): string =>
  getDateTime(new Date(start).toISOString().slice(0, 10).replaceAll('-', '/'), { date: true, holiday: true })
    .date ?? '';

export function batchesBetween(from: number, to: number): TrainingBatch[] {
  const rows: TrainingBatch[] = [];
  for (let turn = Math.ceil((from - firstMonday) / fortnight); firstMonday + turn * fortnight <= to; turn++) {
    programmes.forEach((_name, programme) => {
      const batch = batchAt(turn, programme);
      rows.push({
        TrainingDate: startOf(batch),
        TrainingAddress: isFull(batch) ? 'Pier 4, Kochi (waiting list)' : 'Pier 4, Kochi',
        TrainingProgrammeName: batch.programme,
        CourseID: String(programme + 1),
        CalendarID: batch.id,
      });
    });
  }
  return rows;
}
