// Stored chat messages. Users can only read their own conversations.
import type { ChatMessageBody, RecentChat, StoredMessage } from '../../src/contracts/chat';
import { companies } from '../data/companies';
import { conversations } from '../data/conversations';
import { fullName } from '../data/names';
import { findCandidate, perStore, type Store } from '../data/store';

export type Text = ChatMessageBody & { msg: string; ts: number };

/**
 * `storeMessage` appends to this array, so each call for a store has to return the same one.
 * Seeded messages are not written to the saved state; they are built again with dates relative to
 * the current day.
 */
const texts = perStore((store) => [
  ...seeded(store, Date.now()),
  ...(store.savedState?.read('chat') ?? []).map(asText),
]);

/**
 * Restores the two fields that `storeMessage` leaves out of the saved entry. The code comes from
 * the room: 'demo_1001' gives '1001'.
 */
const asText = (entry: Omit<Text, 'type' | 'fromEmployeeCode'>): Text => ({
  ...entry,
  type: 'text',
  fromEmployeeCode: entry.from.split('_')[1] ?? '',
});

function seeded(store: Store, now: number): Text[] {
  return conversations.flatMap(({ company: code, candidate: id, employee: employeeCode, days }) => {
    const company = companies.find((known) => known.code === code);
    const employee = company?.employees.find((known) => known.code === employeeCode);
    const candidate = findCandidate(store, company, id);
    if (!candidate || !employee) return [];
    // Rooms must be in lower case, as the chat server derives them from sessions in that form.
    const joiner = { room: `${code}_${id}`.toLowerCase(), name: candidate.firstName };
    const hr = {
      room: `${code}_${employeeCode}`.toLowerCase(),
      name: fullName(employee),
    };
    return days.flatMap(({ ago, at, lines }) => {
      const [hours = 0, minutes = 0] = at.split(':').map(Number);
      const start = new Date(now);
      // A day below 1 rolls back into the previous month: on the 2nd, `ago` 3 gives -1, the last
      // day but one of that month.
      start.setDate(start.getDate() - ago);
      start.setHours(hours, minutes, 0, 0);
      return lines.map((line, index) => {
        const [from, to] = line.startsWith('> ') ? [hr, joiner] : [joiner, hr];
        // Lines are 97 seconds apart, so the third is 194 seconds after the first. Distinct times
        // also keep them in order when sorted.
        const ts = start.getTime() + index * 97_000;
        const msg = line.replace(/^> /, '');
        return asText({ from: from.room, to: to.room, fromName: from.name, toName: to.name, msg, ts });
      });
    });
  });
}

/** Returns false for a duplicate. Clients resend a message if they receive no reply. */
export function storeMessage(store: Store, text: Text): boolean {
  // The text is not compared, so a different message with the same sender, recipient and time also
  // counts as a duplicate.
  const known = texts(store).some(
    ({ from, to, ts }) => from === text.from && to === text.to && ts === text.ts,
  );
  if (known) return false;
  texts(store).push(text);
  const { from, to, fromName, toName, msg, ts } = text;
  store.savedState?.add('chat', { from, to, fromName, toName, msg, ts });
  return true;
}

const newestFirst = (one: Text, other: Text) => other.ts - one.ts;

export function historyPage(
  store: Store,
  own: string,
  peer: string,
  before: number,
  limit: number,
): StoredMessage[] {
  // `before` is exclusive, so passing the time of the oldest message received gives the next page
  // without repeating it.
  return texts(store)
    .filter(
      ({ from, to, ts }) => ts < before && ((from === own && to === peer) || (from === peer && to === own)),
    )
    .sort(newestFirst)
    .slice(0, limit)
    .map(({ ts, from, msg }) => ({ ts, from, msg }));
}

/** The latest message of each conversation. */
export function recentChats(store: Store, own: string): RecentChat[] {
  const rows = new Map<string, RecentChat>();
  for (const text of texts(store)
    .filter(({ from, to }) => from === own || to === own)
    .sort(newestFirst)) {
    const peer = text.from === own ? text.to : text.from;
    // Texts come newest first, so the first one for a peer is the latest. Sorting the two rooms
    // gives both sides the same `_id`.
    if (!rows.has(peer)) rows.set(peer, { _id: [own, peer].sort().join(' '), recentchat: [text] });
  }
  return [...rows.values()];
}
