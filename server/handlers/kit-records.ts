// What the joining kit's sections share at the server: saved records in memory, dates in both forms of the wire,
// and the answers to a save.
import type { Outcome } from '../../src/contracts/kit';
import type { Call } from '../call';
import type { Candidate } from '../data/candidates';
import { perStore } from '../data/store';

export const saved: { DataList: Outcome[] } = { DataList: [{ FLAG: 1, Msg: 'Success' }] };

export const refused = (reason: string): { DataList: Outcome[] } => ({
  DataList: [{ FLAG: -1, Msg: reason }],
});

/** yyyy-mm-dd and dd/mm/yyyy both arrive; records keep dd/mm/yyyy. */
export function dayFirst(date: unknown): string {
  const text = String(date ?? '');
  return /^\d{4}-\d{2}-\d{2}$/.test(text) ? text.split('-').reverse().join('/') : text;
}

/** Of a date in either form, with or without a time behind it. */
export function dateOf(text: unknown): Date | undefined {
  const [day, month, year] = dayFirst(text).split(/[/ ]/).map(Number);
  return day && month && year ? new Date(year, month - 1, day) : undefined;
}

/** Each candidate's rows of one kind, with ids that no other row of the run has. */
export function recordsOf<Row extends object>(
  idField: keyof Row & string,
  seed: (owner: Candidate) => Row[],
) {
  const lists = perStore(() => ({ byOwner: new Map<Candidate, Row[]>(), lastId: 900 }));
  const rows = ({ store, candidate }: Call): Row[] => {
    const { byOwner } = lists(store);
    const known = byOwner.get(candidate) ?? seed(candidate);
    byOwner.set(candidate, known);
    return known;
  };
  const at = (call: Call, id: unknown) => rows(call).findIndex((row) => String(row[idField]) === String(id));
  return {
    rows,
    find: (call: Call, id: unknown): Row | undefined => rows(call)[at(call, id)],
    /** The id "0" adds a row. What an update leaves out keeps its value; an unknown id changes nothing. */
    save(call: Call, values: Partial<Row>): boolean {
      const id = values[idField];
      if (String(id) === '0') {
        const state = lists(call.store);
        state.lastId += 1;
        rows(call).push({ ...values, [idField]: String(state.lastId) } as Row);
        return true;
      }
      const known = rows(call)[at(call, id)];
      if (known) Object.assign(known, values);
      return !!known;
    },
    remove(call: Call, id: unknown): boolean {
      const index = at(call, id);
      if (index >= 0) rows(call).splice(index, 1);
      return index >= 0;
    },
  };
}
