// One conversation as this device knows it: every message once and in its order, wherever it came from.
import type { ChatMessage, StoredMessage } from '../../contracts/chat';

export interface Message extends StoredMessage {
  /** Without a state it is at the server. "lost": no answer came, so the history has to tell whether it arrived. */
  state?: 'sending' | 'lost';
  /** What was sent, for as long as it may have to be sent again. */
  sent?: ChatMessage;
  tries?: number;
}

export const pageSize = 25;

export class Conversation {
  /** Oldest first. */
  messages: Message[] = [];
  /** Typed and not sent. */
  draft = '';
  /** The very first message is here: there is nothing older to ask for. */
  complete = false;
  /** Has the history been read at all, and up to when is it without a gap? */
  reached?: number;

  get newest(): Message | undefined {
    return this.messages.at(-1);
  }

  get oldest(): Message | undefined {
    return this.messages[0];
  }

  /** After everything that is known, so that an answer never comes before its question when two clocks differ. */
  timeFor(now: number): number {
    return Math.max(now, (this.newest?.ts ?? 0) + 1);
  }

  /** What the server has takes the place of the same message on its way there. */
  add(arrived: readonly Message[]): void {
    const key = ({ from, ts }: Message) => `${from} ${ts}`;
    const known = new Map([...this.messages, ...arrived].map((message) => [key(message), message]));
    this.messages = [...known.values()].sort((one, other) => one.ts - other.ts);
  }

  /**
   * Takes a page of the history, newest first. When it does not reach back to what was read before, the result is
   * the time from which to go on asking.
   */
  addPage(page: readonly StoredMessage[], since?: number): number | undefined {
    this.add(page);
    const full = page.length >= pageSize;
    const last = page.at(-1);
    if (since !== undefined && full && last && last.ts > since) return last.ts;
    if (!full && since === undefined) this.complete = true;
    return undefined;
  }

  /** Whoever comes back begins with the newest again, however far up he has read: a long chat opens as fast as any. */
  closeOldPages(): void {
    const unsent = this.messages.findIndex(({ state }) => state);
    const from = Math.min(this.messages.length - pageSize, unsent < 0 ? Number.POSITIVE_INFINITY : unsent);
    if (from <= 0) return;
    this.messages = this.messages.slice(from);
    this.complete = false;
  }

  /** Those whose fate the history has not settled. */
  get lost(): Message[] {
    return this.messages.filter(({ state }) => state === 'lost');
  }
}
