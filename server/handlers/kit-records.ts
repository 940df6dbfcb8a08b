// Helpers for the joining kit's sections: stored records, date formats and replies.
import type { Outcome } from '../../src/contracts/kit';
import { type Call, Refusal } from '../call';
import type { Candidate } from '../data/candidates';
import { perCandidate, perStore } from '../data/store';

export const saved: { DataList: Outcome[] } = { DataList: [{ Msg: 'Success' }] };

/** Replies to deletions have no reason. */
const deleted: { DataList: Outcome[] } = { DataList: [{ FLAG: 1 }] };
export const notDeleted: { DataList: Outcome[] } = { DataList: [{ FLAG: 0 }] };

export const refused = (reason: string): { DataList: Outcome[] } => ({
  DataList: [{ FLAG: -1, Msg: reason }],
});

/** The request without the fields that identify the user. */
export function valuesOf<Request extends object>(request: Request) {
  const { AuthToken, SubscriptionName, ApplicantID, UpdatedBy, ...values } = request as Request &
    Record<'AuthToken' | 'SubscriptionName' | 'ApplicantID' | 'UpdatedBy', unknown>;
  return values;
}

/** Converts yyyy-mm-dd to dd/mm/yyyy, which the records use. Clients send either of them, or nothing. */
export function dayFirst(date: unknown): string {
  const text = String(date ?? '');
  if (text && !/^(\d{2}\/\d{2}\/\d{4}|\d{4}-\d{2}-\d{2})$/.test(text)) throw new Refusal('Invalid date');
  return text.split('-').reverse().join('/');
}

/** Accepts both formats, with or without a time. */
export function dateOf(text: unknown): Date | undefined {
  const [date] = String(text ?? '').split(' ');
  const [day, month, year] = dayFirst(date).split('/').map(Number);
  return day && month && year ? new Date(year, month - 1, day) : undefined;
}

/** Stores rows of one type for each candidate. New rows get unique ids. `missing` is the reply for unknown ids. */
export function recordsOf<Row extends object>(
  idField: keyof Row & string,
  seed: (owner: Candidate) => Row[],
  missing = 'Record not found',
) {
  const added = perStore(() => ({ lastId: 900 }));
  const known = perCandidate(seed);
  const rows = ({ store, candidate }: Call): Row[] => known(store, candidate);
  const at = (call: Call, id: unknown) => rows(call).findIndex((row) => String(row[idField]) === String(id));
  return {
    rows,
    find: (call: Call, id: unknown): Row | undefined => rows(call)[at(call, id)],
    /** Adds a row if the id is "0", otherwise updates the given fields. */
    save(call: Call, values: Partial<Row>) {
      const id = values[idField];
      if (String(id) === '0') {
        const ids = added(call.store);
        ids.lastId += 1;
        rows(call).push({ ...values, [idField]: String(ids.lastId) } as Row);
        return saved;
      }
      const row = rows(call)[at(call, id)];
      if (!row) return refused(missing);
      Object.assign(row, values);
      return saved;
    },
    remove(call: Call, id: unknown) {
      const index = at(call, id);
      if (index < 0) return notDeleted;
      rows(call).splice(index, 1);
      return deleted;
    },
  };
}
