/*
 * Checks when the history asks the server for a chat, which chat an answer is stored under, and
 * when a lost message is sent again. A fake socket records each requested room and stays silent
 * until the test calls reply, while fake timers let the waiting times pass. Conversations are the
 * real ones, so the tests read the results from there.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { resetSession } from '../../app/person';
import { sessionVars } from '../../app/session';
import type { ChatMessage } from '../../contracts/chat';
import { startService } from '../wire/fixture';
import { chatTimeout } from './connection';
import { conversationWith } from './conversations';
import { ChatHistory } from './history';

type Listener = (...values: unknown[]) => void;

/** A connection to a server that answers when the test says so. */
function connect() {
  const asked: string[] = [];
  // Holds one listener for each event, so listening again replaces the old one and does not handle
  // an answer twice.
  const listeners = new Map<string, Listener>();
  const socket = {
    on: (event: string, listener: Listener) => listeners.set(event, listener),
    emit: (_event: string, { msg }: { msg: { to: string } }) => asked.push(msg.to),
  };
  const connection = { room: 'demo_e100', isConnected: true, socket, initChatSetup: vi.fn() };
  const resent = vi.fn();
  const history = new ChatHistory(connection as never, resent);
  history.listen(socket as never);
  // Stands for a reconnect: listening again resets the count of answers still due. Unlike a real
  // connection it requests nothing afterwards, so the tests call requestNewest themselves.
  connection.initChatSetup.mockImplementation(() => history.listen(socket as never));
  // A single message is less than a full page, so an answer never leads to a request for older
  // ones.
  const reply = (msg: string, from = 'demo_e100') =>
    listeners.get('fetchmessages')?.([{ chats: [{ ts: 5, from, msg }] }]);
  return { asked, connection, history, reply, resent };
}

const open = (room: string) => {
  sessionVars.currentPage = 'chatLayout';
  sessionVars.receiverEmployeeDetails = { receiverName: '', receiverEmployeeCode: '', roomName: room };
};
const texts = (room: string) => conversationWith(room).messages.map(({ msg }) => msg);

beforeEach(() => {
  // Before the service's time is read, which would otherwise seem to be outdated.
  vi.useFakeTimers();
  resetSession();
  startService(() => new Response('{}'));
});
afterEach(() => vi.useRealTimers());

test('a chat is only requested when the answer for the last one has arrived', () => {
  const { asked, history, reply } = connect();
  open('demo_1016');
  history.show('demo_1016');
  open('demo_1002');
  history.show('demo_1002');
  expect(asked).toEqual(['demo_1016']);
  reply('For Leela');
  expect(asked).toEqual(['demo_1016', 'demo_1002']);
  reply('For Arjun');
  // The first answer goes to the chat that was requested, although another one is open by then.
  expect([texts('demo_1016'), texts('demo_1002')]).toEqual([['For Leela'], ['For Arjun']]);
});

test('an unanswered request is repeated ever more seldom while its chat is open', () => {
  const { asked, connection, history } = connect();
  open('demo_1016');
  history.show('demo_1016');
  // The waits double: 1, 2 and 4 times chatTimeout add up to 7, so the requests go out at 0, 1, 3
  // and 7.
  vi.advanceTimersByTime(7 * chatTimeout);
  expect(asked).toHaveLength(4);
  expect(connection.initChatSetup).not.toHaveBeenCalled();
  // The fourth request still runs out, but its chat is no longer open and has no undelivered
  // messages, so it is dropped.
  sessionVars.currentPage = 'home';
  vi.advanceTimersByTime(1000 * chatTimeout);
  expect(asked).toHaveLength(4);
});

test('another chat gets a new connection, which does not bring the late answer', () => {
  const { asked, connection, history, reply } = connect();
  open('demo_1016');
  history.show('demo_1016');
  vi.advanceTimersByTime(chatTimeout);
  open('demo_1002');
  history.show('demo_1002');
  // Two answers for the first chat are still due at this point, and either would be stored under
  // the second one.
  expect(connection.initChatSetup).toHaveBeenCalledOnce();
  // The new connection requests the open chat.
  history.requestNewest('demo_1002');
  expect(asked.at(-1)).toBe('demo_1002');
  reply('For Arjun');
  expect([texts('demo_1016'), texts('demo_1002')]).toEqual([[], ['For Arjun']]);
});

test('a message that may have arrived keeps its time, by which the server recognises it, unless others have written since', () => {
  const { connection, history, reply, resent } = connect();
  const lose = (ts: number) => {
    const message = { msg: 'Hello?', from: connection.room, ts };
    conversationWith('demo_1016').add([{ ...message, state: 'lost', sent: { msg: message } as never }]);
    history.requestNewest('demo_1016');
    reply('Earlier', 'demo_1016');
    return resent.mock.lastCall?.[0].msg.ts;
  };
  // Nothing delivered is later than 6, so the message is still at the end and keeps its time.
  expect(lose(6)).toBe(6);
  conversationWith('demo_1016').messages = [];
  // Now the other person's message at 5 is later than 4. Without sentAt, the last try counts as
  // long ago, so the message moves to the current time.
  expect(lose(4)).toBeGreaterThan(5);
});

test('a message is only sent again if an answer that could contain it does not', () => {
  const { connection, history, reply, resent } = connect();
  open('demo_1016');
  history.show('demo_1016');
  vi.advanceTimersByTime(chatTimeout);
  const sent = { room: 'demo_1016', msg: { ts: 9 } } as ChatMessage;
  conversationWith('demo_1016').add([{ from: 'demo_e100', ts: 9, msg: 'Lost?', state: 'lost', sent }]);
  // The repeated request is still open, so this one has to wait. While it waits, an answer
  // triggers no resending.
  history.requestNewest('demo_1016');
  reply('The answer to the first request');
  // One answer from before the loss is still due and could be taken for the new one, so the
  // waiting request needs a new connection first.
  expect(connection.initChatSetup).toHaveBeenCalledOnce();
  expect(resent).not.toHaveBeenCalled();
  history.requestNewest('demo_1016');
  reply('The answer on the new connection');
  expect(resent).toHaveBeenCalledOnce();
});
