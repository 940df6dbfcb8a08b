// Stores sessions and chat messages in a file, so that they survive a restart. Entries are appended as lines, so
// nothing is lost if the process is killed.
import { appendFileSync, existsSync, mkdirSync, readFileSync, rmSync, statSync } from 'node:fs';
import { dirname } from 'node:path';

interface Entries {
  session: { digest: string; company: string; candidate?: string; employee?: string; expires: number };
  sessionEnd: string;
  chat: { from: string; to: string; toName: string; fromName: string; msg: string; ts: number };
}

/** On another day, the demonstration starts with its original data. */
const maxAge = 12 * 3_600_000;

export class SavedState {
  readonly #lines: [kind: keyof Entries, entry: unknown][] = [];

  constructor(private readonly file: string) {
    if (!existsSync(file)) return;
    if (Date.now() - statSync(file).mtimeMs > maxAge) rmSync(file);
    else this.#load(readFileSync(file, 'utf8'));
  }

  #load(text: string): void {
    for (const line of text.split('\n')) {
      try {
        this.#lines.push(JSON.parse(line));
      } catch {
        // The empty last line, or one that is incomplete because the process was killed.
      }
    }
  }

  read<Kind extends keyof Entries>(kind: Kind): Entries[Kind][] {
    return this.#lines.filter(([known]) => known === kind).map(([, entry]) => entry as Entries[Kind]);
  }

  add<Kind extends keyof Entries>(kind: Kind, entry: Entries[Kind]): void {
    mkdirSync(dirname(this.file), { recursive: true });
    appendFileSync(this.file, `${JSON.stringify([kind, entry])}\n`, { mode: 0o600 });
  }

  clear(): void {
    this.#lines.length = 0;
    rmSync(this.file, { force: true });
  }
}
