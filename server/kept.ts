// What outlives a restart of the stand-ins, where a file is given for it: who is logged in, and what was written in
// the chat. One line an entry, so that a process which is killed loses nothing.
import { appendFileSync, existsSync, mkdirSync, readFileSync, rmSync, statSync } from 'node:fs';
import { dirname } from 'node:path';

interface Entries {
  session: { digest: string; company: string; candidate?: string; employee?: string; expires: number };
  sessionEnd: string;
  chat: { from: string; to: string; toName: string; fromName: string; msg: string; ts: number };
}

/** Whoever starts the demonstration on another day finds it as it was made. */
const life = 12 * 3_600_000;

export class Kept {
  readonly #lines: [kind: keyof Entries, entry: unknown][] = [];

  constructor(private readonly file: string) {
    if (!existsSync(file)) return;
    if (Date.now() - statSync(file).mtimeMs > life) rmSync(file);
    else this.#load(readFileSync(file, 'utf8'));
  }

  #load(text: string): void {
    for (const line of text.split('\n')) {
      try {
        this.#lines.push(JSON.parse(line));
      } catch {
        // The end of the file, or of a process that was killed while it wrote.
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
