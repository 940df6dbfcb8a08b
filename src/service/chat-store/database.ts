// The page's side of the database: one transaction a call, in the order of the calls.
import type { Answer, Statement, StatementResult, Task } from './worker';

/**
 * Rejects a transaction, either with the worker's own error and position or, when the database is
 * closed, with the reason and -1.
 */
export class TransactionError extends Error {
  constructor(
    message: string,
    /** The statement that failed; -1 when none was reached. */
    readonly at: number,
  ) {
    super(message);
  }
}

interface Waiting {
  resolve(results: StatementResult[]): void;
  reject(error: TransactionError): void;
}

export class LocalDatabase {
  readonly #worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });
  /**
   * Calls by their number. The worker's answer carries the same number, which is how it finds its
   * promise.
   */
  readonly #waiting = new Map<number, Waiting>();
  #count = 0;

  constructor(private readonly file: string) {
    this.#worker.onmessage = ({ data }: MessageEvent<Answer>) => {
      const waiting = this.#waiting.get(data.id);
      this.#waiting.delete(data.id);
      // An answer whose call is no longer waiting is ignored.
      if ('results' in data) waiting?.resolve(data.results);
      else waiting?.reject(new TransactionError(data.error, data.at));
    };
    // A worker error names no call, so it fails everything that waits.
    this.#worker.onerror = ({ message }) => this.close(message || 'database not open');
  }

  transaction(statements: Statement[]): Promise<StatementResult[]> {
    const id = ++this.#count;
    return new Promise((resolve, reject) => {
      // Registered before posting, so that the answer finds its entry.
      this.#waiting.set(id, { resolve, reject });
      this.#worker.postMessage({ id, file: this.file, statements } satisfies Task);
    });
  }

  /** Whatever still waits has failed. */
  close(reason = 'aborted'): void {
    // Stopped first: no more answers will come, so the open promises must be rejected here or they
    // would never settle.
    this.#worker.terminate();
    for (const { reject } of this.#waiting.values()) reject(new TransactionError(reason, -1));
    this.#waiting.clear();
  }
}
