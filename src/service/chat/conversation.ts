// The messages of one conversation, in order and without duplicates.
import type { ChatMessage, StoredMessage } from '../../contracts/chat';

export interface Message extends StoredMessage {
  /**
   * Undefined once it has been delivered. "waiting": it has not been sent yet. "lost": the server did not answer, so only
   * the history shows if it arrived.
   */
  state?: 'waiting' | 'sending' | 'lost';
  /** The original message, in case it has to be sent again. */
  sent?: ChatMessage;
  tries?: number;
  /** The time of the last try. */
  sentAt?: number;
}

export const pageSize = 25;
/** For each connection, in case the server never accepts a message. */
const maxTries = 3;
/** How far other devices' clocks may be ahead. */
export const clockTolerance = 60_000;
/** How long a message may still arrive over a broken connection. After that, the server has closed it. */
export const arrivalTime = 60_000;

/**
 * Not simply the next millisecond, which another device of the same person may use as well: the server takes two messages
 * with the same time for one.
 */
const timeAfter = (ts: number): number => ts + 1 + Math.floor(Math.random() * 100);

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
    return Math.max(now, timeAfter(this.newest?.ts ?? 0));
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
  addPage(page: readonly StoredMessage[], since = Number.POSITIVE_INFINITY): number | undefined {
    this.add(page);
    const full = page.length >= pageSize;
    const last = page.at(-1);
    if (full && last && last.ts > since) return last.ts;
    if (!full) this.complete = true;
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

  /** What has to be sent before anything new, in the order in which it was written. */
  get overdue(): Message[] {
    return this.undelivered.filter(({ state, tries = 0 }) => state !== 'sending' && tries < maxTries);
  }

  /**
   * Moves overdue messages to the end, where the other person sees them, in the same order. Lost ones keep their time for
   * a while, by which the server recognises them if they arrive after all.
   */
  moveToEnd(overdue: readonly Message[], now: number): void {
    let last = this.messages.findLast((message) => !overdue.includes(message))?.ts ?? 0;
    let isMoving = false;
    for (const message of overdue) {
      isMoving ||= message.state === 'waiting' || this.#isOutOfSight(message, now);
      if (isMoving) message.ts = Math.max(now, timeAfter(last));
      if (message.sent) message.sent.msg.ts = message.ts;
      last = Math.max(last, message.ts);
    }
  }

  #isOutOfSight({ from, ts, sentAt = 0 }: Message, now: number): boolean {
    // The device's clock was wrong.
    if (ts > now + clockTolerance) return true;
    const later = this.messages.filter((message) => message.ts > ts && !message.state);
    const isOvertaken = later.length > 0 && later.every((message) => message.from !== from);
    return isOvertaken && sentAt < now - arrivalTime;
  }
}
