// The database. It runs in a worker, because browsers allow synchronous access to private files only there.
import sqlite3InitModule, { type BindingSpec, type Database } from '@sqlite.org/sqlite-wasm';

export interface Statement {
  sql: string;
  bind?: BindingSpec;
}

export interface StatementResult {
  rows: Record<string, unknown>[];
  rowsAffected: number;
}

export interface Task {
  id: number;
  file: string;
  statements: Statement[];
}

export type Answer = { id: number } & (
  | { results: StatementResult[] }
  /** The index of the failed statement; -1 if the database could not be opened. */
  | { error: string; at: number }
);

let database: Promise<Database> | undefined;

/**
 * Uses memory if the browser has no private files. If another tab has locked them, opening fails, because what is saved
 * in memory would be lost. The next operation tries again.
 */
async function open(file: string): Promise<Database> {
  const sqlite = await sqlite3InitModule();
  const files = await navigator.storage?.getDirectory?.().catch(() => undefined);
  if (!files) return new sqlite.oo1.DB(':memory:');
  const pool = await sqlite.installOpfsSAHPoolVfs({});
  return new pool.OpfsSAHPoolDb(`/${file}`);
}

/** Runs all statements as one transaction. */
async function run({ id, file, statements }: Task): Promise<Answer> {
  let at = -1;
  try {
    database ??= open(file);
    const db = await database;
    const results = db.transaction(() =>
      statements.map(({ sql, bind }, index) => {
        at = index;
        const before = db.changes(true);
        const rows = db.selectObjects(sql, bind);
        return { rows, rowsAffected: Number(db.changes(true)) - Number(before) };
      }),
    );
    return { id, results };
  } catch (error) {
    if (at < 0) database = undefined;
    return { id, error: error instanceof Error ? error.message : String(error), at };
  }
}

addEventListener('message', async ({ data }: MessageEvent<Task>) => postMessage(await run(data)));
