// Runs the statements of an operation as one transaction, and reports the result to its callbacks.
import { sessionVars } from '../../app/session';
import { encodeDecodeString } from '../texts';
import type { LocalDatabase, TransactionError } from './database';
import { create, exists, insert, select, type Table, update } from './tables';
import type { Statement, StatementResult } from './worker';

/**
 * One shape for all reports. Every field is optional because each reporter fills in only its own:
 * `checkTable`, for example, sends `tableExist` without any `Code`.
 */
interface StoreResult {
  /** 1: success, 0: failure, 2: the table does not exist yet. */
  Code?: 0 | 1 | 2;
  data?: unknown;
  errorData?: unknown;
  message?: string;
  transactionStatus?: 'done' | 'Fail';
  sqlError?: string;
  tableExist?: boolean;
  tableExistData?: unknown;
}

export type Callback = ((result: StoreResult) => void) | undefined;

declare module '../../app/session' {
  interface SessionVars {
    DBConnection?: LocalDatabase;
  }
}

/**
 * Also what `run` passes to `final` when the caller gives no `committed` result.
 */
const done = { Code: 1, transactionStatus: 'done' } as const;
export const inserted = { ...done, message: 'Data inserted as new record' };
export const updated = { ...done, message: 'Data updated in existing record' };
export const insertFailed = { Code: 0, transactionStatus: 'Fail', message: 'Insert of record fail' } as const;
export const updateFailed = { Code: 0, transactionStatus: 'Fail', message: 'update of record fail' } as const;
export const readFailed = { Code: 0, message: 'Transaction fail' } as const;
export const noData = { Code: 0, message: 'No Data exist' } as const;
export const readCommitted = { Code: 1, message: 'Final Call' } as const;
const noConnection = { Code: 0, errorData: 'Database connection is not open' } as const;

export const toBase64 = (text: string) => encodeDecodeString().encode(text);

interface Run {
  statements: Statement[];
  success: (results: StatementResult[]) => void;
  /** The results to report for failed statements, by index. */
  failures?: (StoreResult | undefined)[];
  error: Callback;
  final?: Callback;
  committed?: StoreResult;
}

/**
 * Calls `success` before `final`. Without a connection both `error` and `final` get the same
 * report. When the transaction fails, only `error` is called, and `final` is not.
 */
export function run({ statements, success, failures = [], error, final, committed = done }: Run): void {
  const connection = sessionVars.DBConnection;
  if (!connection) {
    error?.(noConnection);
    final?.(noConnection);
    return;
  }
  // Both handlers go to one `then`, so an exception thrown by `success` or `final` does not reach
  // the second handler and is not reported as a database failure.
  connection.transaction(statements).then(
    (results) => {
      success(results);
      final?.(committed);
    },
    (reason: TransactionError) => {
      // The position of the failed statement selects its report. A position without an entry, such
      // as -1, gives undefined, and then `error` gets only the message below; otherwise it is
      // called twice.
      const failure = failures[reason.at];
      if (failure) error?.(failure);
      error?.({ Code: 0, errorData: reason.message });
    },
  );
}

export function checkTable(
  table: Table,
  isTableExist: Callback,
  transactionError: Callback,
  final?: Callback,
): void {
  run({
    statements: [exists(table)],
    // A missing table is no failure here: the query returns no rows, so `success` gets
    // `tableExist: false`.
    success: ([found]) => isTableExist?.({ tableExist: !!found?.rows.length, tableExistData: found?.rows }),
    error: transactionError,
    final,
  });
}

export function createTable(table: Table, success: Callback, error: Callback, final?: Callback): void {
  // The statement does nothing if the table is there already, so that case is reported as success
  // too.
  run({ statements: [create(table)], success: ([data]) => success?.({ Code: 1, data }), error, final });
}

export type Values = Record<string, string | number>;

interface Upsert {
  table: Table;
  /**
   * The columns that identify the record. `row` holds all values for a new record, `change` only
   * those to set in a known one.
   */
  key: Values;
  row: Values;
  change: Values;
  /** For tables that are created with their first row. */
  before?: Statement[];
  success: Callback;
  error: Callback;
  final?: Callback;
  /**
   * Gets the record as it was before the update, and is called only if there was one.
   */
  replaced?: (row: Record<string, unknown>) => void;
}

export function insertOrUpdate(options: Upsert): void {
  const { table, key, row, change, before = [], success, error, final, replaced } = options;
  // Both the update and the insert run each time, and the key decides which has an effect. The
  // select must come first, because its rows tell whether the record existed. `failures` has to
  // follow the same order: with one statement in `before`, the select is at 1, the update at 2 and
  // the insert at 3, so a failure at 3 reports `insertFailed`.
  run({
    statements: [...before, select(table, key), update(table, key, change), insert(table, row, key)],
    failures: [...before.map(() => undefined), undefined, updateFailed, insertFailed],
    success: (results) => {
      // Drops the results of `before`, so that the three names match the select, update and
      // insert.
      const [known, changed, added] = results.slice(before.length);
      const [earlier] = known?.rows ?? [];
      if (earlier) replaced?.(earlier);
      success?.(earlier ? { ...updated, data: changed } : { ...inserted, data: added });
    },
    error,
    final,
  });
}

/**
 * Undefined and empty rows are treated alike, as `noData`.
 */
export const reportRows = (rows: unknown[] | undefined, success: Callback, error: Callback) =>
  rows?.length ? success?.({ Code: 1, data: rows }) : error?.(noData);

/** Reports a missing table with a code of its own. */
export async function readCommon(
  table: Table,
  where: Values,
  success: Callback,
  error: Callback,
  final?: Callback,
): Promise<void> {
  const connection = sessionVars.DBConnection;
  if (!connection) {
    error?.(noConnection);
    final?.(noConnection);
    return;
  }
  try {
    // The check has a transaction of its own, since selecting from a missing table would fail and
    // end in the catch block instead of giving code 2.
    const [found] = await connection.transaction([exists(table)]);
    if (!found?.rows.length) {
      const message = 'Table dose not exist';
      return success?.({ Code: 2, tableExist: false, message, tableExistData: found?.rows });
    }
    // Rows with the same `UpdatedDate` come with the higher ID first. SQLite sorts rows without a
    // date last here.
    const [rows] = await connection.transaction([select(table, where, 'UpdatedDate DESC, ID DESC')]);
    reportRows(rows?.rows, success, error);
    final?.(readCommitted);
  } catch (reason) {
    error?.({ ...readFailed, sqlError: (reason as TransactionError).message });
  }
}
