/*
 * Checks how a conversation merges, trims, saves and re-times its messages. Times are small whole
 * numbers, so an expected list of them shows both the order and which messages were dropped.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Conversation, pageSize } from './conversation';

const text = (ts: number, from = 'demo_e100') => ({ ts, from, msg: `at ${ts}` });
/** Newest first, like the server's answers. */
const page = (newest: number, length = pageSize) =>
  Array.from({ length }, (_, index) => text(newest - index));
const times = ({ messages }: Conversation) => messages.map(({ ts }) => ts);

afterEach(() => vi.restoreAllMocks());

test('messages from all sources are merged in order, without duplicates', () => {
  const conversation = new Conversation();
  conversation.add([{ ...text(30), state: 'sending' }]);
  conversation.add([text(20, 'demo_1002')]);
  conversation.addPage([text(30), text(20, 'demo_1002'), text(10)]);
  expect(times(conversation)).toEqual([10, 20, 30]);
  // The stored copy has the same sender and time as the local one and replaces it whole, so the
  // state disappears too.
  expect(conversation.newest?.state).toBeUndefined();
  expect(conversation.complete).toBe(true);
});

test('after a reconnect, pages are fetched until they reach the known messages', () => {
  const conversation = new Conversation();
  conversation.addPage(page(100));
  const since = 100;
  // This page ends at 136, still later than 100, so the next one starts there. The third page ends
  // at 86, which closes the gap.
  expect(conversation.addPage(page(160), since)).toBe(136);
  expect(conversation.addPage(page(135), since)).toBe(111);
  expect(conversation.addPage(page(110), since)).toBeUndefined();
  // Four pages hold 100 messages, but 86 to 100 come twice, which leaves 85.
  expect(times(conversation)).toEqual(Array.from({ length: 85 }, (_, index) => 76 + index));
  expect(conversation.complete).toBe(false);
});

test("an answer comes after its question, even if this device's clock is slow", () => {
  const conversation = new Conversation();
  expect(conversation.timeFor(500)).toBe(500);
  conversation.add([text(900)]);
  const times = Array.from({ length: 20 }, () => conversation.timeFor(500));
  expect(Math.min(...times)).toBeGreaterThan(900);
  // Two devices of the same person may answer at the same moment.
  expect(new Set(times).size).toBeGreaterThan(1);
});

test('a closed chat keeps its newest page and all unsent messages', () => {
  const conversation = new Conversation();
  conversation.addPage(page(100, 10));
  conversation.closeOldPages();
  expect([times(conversation).length, conversation.complete]).toEqual([10, true]);
  conversation.add(page(200, 100));
  conversation.closeOldPages();
  // Of the 110 messages from 91 to 200, the newest 25 start at 176.
  expect([times(conversation)[0], conversation.complete]).toEqual([176, false]);
  conversation.add([{ ...text(177), state: 'lost' }, ...page(300, 50)]);
  conversation.closeOldPages();
  // The newest page alone would start at 276, but the cut stops at the lost message, so only 176
  // goes.
  expect(times(conversation)[0]).toBe(177);
});

test('undelivered messages and the draft survive a reload', () => {
  const conversation = new Conversation();
  const lost = { ...text(2), state: 'lost' as const };
  conversation.add([text(1), lost]);
  conversation.draft = 'And today?';
  const { draft, messages } = Conversation.revive(JSON.parse(JSON.stringify(conversation)));
  expect([draft, messages]).toEqual(['And today?', [lost]]);
});

test.each([
  ['a short fault', 30_000, [], [10, 20, 30_000]],
  ['a long one', 90_000, [], [20, 90_000, 90_001]],
  ['a long one, if the user has written since on another device', 90_000, [text(15)], [10, 15, 20, 90_000]],
])('after %s, messages are sent in the order in which they were written', (_, now, written, expected) => {
  // Makes timeAfter return exactly the next millisecond, hence 90_001 after 90_000.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const conversation = new Conversation();
  // After 30 seconds the lost message may still arrive, so it keeps time 10. After 90 it moves,
  // unless a later delivered message of the same sender, here 15, shows that it was not overtaken.
  conversation.add([{ ...text(10), state: 'lost', sentAt: 10 }, text(20, 'demo_1002'), ...written]);
  conversation.add([{ ...text(25), state: 'waiting' }]);
  conversation.moveToEnd(conversation.overdue, now);
  // moveToEnd only changes the times; add sorts the messages again, even when nothing arrives.
  conversation.add([]);
  expect(times(conversation)).toEqual(expected);
});
