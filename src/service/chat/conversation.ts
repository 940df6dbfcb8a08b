// The messages of one conversation, in order and without duplicates.
import type { ChatMessage, StoredMessage } from '../../contracts/chat';

export interface Message extends StoredMessage {
  /**
   * Undefined once it has been delivered. "waiting": it was written without a connection. "lost": the server did not
   * answer, so only the history shows if it arrived.
   */
  state?: 'waiting' | 'sending' | 'lost';
  /** The original message, in case it has to be sent again. */
  sent?: ChatMessage;
  tries?: number;
}

export const pageSize = 25;

export class Conversation {
  /** Oldest first. */
  messages: Message[] = [];
  /** Text that has been typed but not sent. */
  draft = '';
  /** Whether the first message has been loaded, so that there are no older pages. */
  complete = false;
  /** The time up to which the history is complete; undefined before the first page. */
  reached?: number;

  static revive(saved: Pick<Conversation, 'draft' | 'messages'>): Conversation {
    return Object.assign(new Conversation(), saved);
  }

  /** What is saved for a reload. The server has the rest. */
  toJSON(): Pick<Conversation, 'draft' | 'messages'> {
    return { draft: this.draft, messages: this.undelivered };
  }

  get newest(): Message | undefined {
    return this.messages.at(-1);
  }

  get oldest(): Message | undefined {
    return this.messages[0];
  }

  /** Later than all known messages, so that an answer never appears above its question when clocks differ. */
  timeFor(now: number): number {
    return Math.max(now, (this.newest?.ts ?? 0) + 1);
  }

  /** Received messages replace their local copies. */
  add(arrived: readonly Message[]): void {
    const key = ({ from, ts }: Message) => `${from} ${ts}`;
    const known = new Map([...this.messages, ...arrived].map((message) => [key(message), message]));
    this.messages = [...known.values()].sort((one, other) => one.ts - other.ts);
  }

  /**
   * Adds a page of the history, newest first. If there is still a gap before the known messages, returns the time from
   * which to fetch the next page.
   */
  addPage(page: readonly StoredMessage[], since?: number): number | undefined {
    this.add(page);
    const full = page.length >= pageSize;
    const last = page.at(-1);
    if (since !== undefined && full && last && last.ts > since) return last.ts;
    if (!full && since === undefined) this.complete = true;
    return undefined;
  }

  /** Keeps only the newest page, so that a long chat opens quickly the next time. */
  closeOldPages(): void {
    const unsent = this.messages.findIndex(({ state }) => state);
    const from = Math.min(this.messages.length - pageSize, unsent < 0 ? Number.POSITIVE_INFINITY : unsent);
    if (from <= 0) return;
    this.messages = this.messages.slice(from);
    this.complete = false;
  }

  get undelivered(): Message[] {
    return this.messages.filter(({ state }) => state);
  }
}
