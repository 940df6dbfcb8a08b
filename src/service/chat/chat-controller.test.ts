/*
 * Runs the real chat controller on a fake socket and a fake clock. A test acts through the
 * controller, plays the server's part with `line`, and then reads what was sent or which status is
 * shown. Every test starts disconnected, with a fresh setup for the same user.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { vent } from '../../app/events';
import { resetSession } from '../../app/person';
import { learnServerTime, sessionVars } from '../../app/session';
import type { ChatMessage } from '../../contracts/chat';
import { startService } from '../wire/fixture';
import { chatController } from './chat-controller';
import { openChat } from './peer';
import { noteActivity } from './presence';

/** A connection that loses whatever is sent, until the test connects it again. */
const line = vi.hoisted(() => {
  const listeners: [event: string, listener: (reply?: unknown) => void][] = [];
  const sent: string[] = [];
  // Logs chat messages as type and text, such as "videoend 4711". Other events leave no trace, and
  // no acknowledgement is ever called.
  const emit = (event: string, message: ChatMessage) => {
    if (event === 'message') sent.push(`${message.msg.type} ${message.msg.msg}`);
  };
  const socket = {
    connected: false,
    on: (event: string, listener: (reply?: unknown) => void) => void listeners.push([event, listener]),
    timeout: () => ({ emit }),
    emit,
  };
  const receive = (received: string, reply?: unknown) => {
    for (const [event, listener] of listeners) if (event === received) listener(reply);
  };
  // Empties the log before announcing the connection, so a test sees just what is sent from then
  // on.
  const reconnect = () => {
    sent.length = 0;
    socket.connected = true;
    receive('connect');
  };
  // Removes the listeners of the last setup; otherwise they would also hear the events meant for
  // the next one.
  const closeSocket = () => listeners.splice(0);
  return { socket, sent, receive, reconnect, closeSocket };
});
vi.mock('./socket', () => ({ openSocket: () => line.socket, closeSocket: line.closeSocket }));

beforeEach(() => {
  // Before the service, so that its time is known by the same clock.
  vi.useFakeTimers();
  startService(() => new Response('{}'));
  resetSession();
  sessionVars.userLogout = false;
  line.socket.connected = false;
  line.sent.length = 0;
  chatController.initChatSetup('demo_1002');
});
afterEach(() => vi.useRealTimers());

test('a hang-up that was lost is repeated', () => {
  chatController.endCall(4711, 'demo_e100');
  line.reconnect();
  expect(line.sent).toEqual(['videoend 4711', 'videoend 4711']);
});

test('a new message is only sent after those that were written without a connection', () => {
  chatController.sendText('one', 'demo_e100');
  line.reconnect();
  chatController.sendText('two', 'demo_e100');
  expect(line.sent).toEqual([]);
  // The queue waits for two replies: one to the request made on connecting, one to that for "two".
  // Both texts then leave in the order of writing.
  for (const _request of ['of the new connection', 'for the new message'])
    line.receive('fetchmessages', [{ chats: [] }]);
  expect(line.sent).toEqual(['text one', 'text two']);
});

// The activity is noted while the server's time is an hour ahead, then the time is set back. An
// expiry measured by that time would keep "Typing..." for another hour instead of ending within 8
// seconds.
test('"Typing..." disappears after a while, even if the clock is set meanwhile', () => {
  openChat('Leena', 'E100');
  line.reconnect();
  const now = Date.now();
  learnServerTime(now + 3_600_000);
  noteActivity(true);
  learnServerTime(now);
  expect(chatController.status).toBe('Typing...');
  vi.advanceTimersByTime(8000);
  expect(chatController.status).toBe('Online');
});

// The fake socket stays `connected` throughout, so the controller cannot take its state from that
// alone. Listeners must already read false when the event reaches them.
test('the chat counts as offline while a new connection replaces the last one', () => {
  line.reconnect();
  const states: boolean[] = [];
  const stop = vent.on('chat:connection', () => void states.push(chatController.isConnected));
  chatController.initChatSetup('demo_1002');
  stop();
  expect(states).toEqual([false]);
});
