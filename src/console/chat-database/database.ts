// Sends transactions to the database worker, which runs them in order.
import type { Answer, Statement, StatementResult, Task } from './worker';

export class TransactionError extends Error {
  constructor(
    message: string,
    /** The index of the failed statement; -1 if none was run. */
    readonly at: number,
  ) {
    super(message);
  }
}

interface Pending {
  resolve(results: StatementResult[]): void;
  reject(error: TransactionError): void;
}

/**
 * Gives each transaction a number and keeps its promise's functions in `#pending` until the worker
 * answers with the same number. The worker starts with the first transaction, not with the
 * constructor.
 */
export class LocalDatabase {
  #worker?: Worker;
  readonly #pending = new Map<number, Pending>();
  /**
   * Continues after `close`, so a number is not used again for the next worker.
   */
  #count = 0;

  constructor(private readonly file: string) {}

  #start(): Worker {
    const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });
    worker.onmessage = ({ data }: MessageEvent<Answer>) => {
      const pending = this.#pending.get(data.id);
      this.#pending.delete(data.id);
      if ('results' in data) pending?.resolve(data.results);
      else pending?.reject(new TransactionError(data.error, data.at));
    };
    // Such an error does not say which transaction it belongs to, so all pending ones are
    // rejected.
    worker.onerror = ({ message }) => this.close(message || 'database not open');
    return worker;
  }

  transaction(statements: Statement[]): Promise<StatementResult[]> {
    const id = ++this.#count;
    return new Promise((resolve, reject) => {
      this.#pending.set(id, { resolve, reject });
      this.#worker ??= this.#start();
      this.#worker.postMessage({ id, file: this.file, statements } satisfies Task);
    });
  }

  /** Pending transactions fail. The next one opens the database again. */
  close(reason = 'aborted'): void {
    // A terminated worker sends no more answers, so the promises would stay open without the loop
    // below. Clearing the field lets `transaction` start a new worker.
    this.#worker?.terminate();
    this.#worker = undefined;
    // Handlers of the rejected promises run after this method has finished, so `clear` does not
    // drop a transaction that one of them starts.
    for (const { reject } of this.#pending.values()) reject(new TransactionError(reason, -1));
    this.#pending.clear();
  }
}
