// Groups the messages of a conversation by day.
import { dayText } from '../../app/on-screen';
import type { Message } from '../../service/chat/conversation';

export interface Day {
  /** Local midnight, in milliseconds. */
  key: number;
  title: string;
  messages: Message[];
}

/**
 * Days appear in the order of their first messages, since a Map keeps insertion order. Messages at
 * 23:59 and 00:01 get different keys, because setHours returns the local midnight before each.
 */
export function byDay(messages: readonly Message[]): Day[] {
  const days = new Map<number, Day>();
  for (const message of messages) {
    const key = new Date(message.ts).setHours(0, 0, 0, 0);
    const day = days.get(key) ?? {
      key,
      title: dayText(key),
      messages: [],
    };
    day.messages.push(message);
    days.set(key, day);
  }
  return [...days.values()];
}
