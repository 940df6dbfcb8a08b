// @vitest-environment node
import { mkdtempSync, rmSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import fastify, { type FastifyInstance } from 'fastify';
import { io, type Socket } from 'socket.io-client';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type {
  ChatMessageBody,
  ChatToClient,
  ChatToServer,
  Presence,
  StoredMessage,
} from '../../src/contracts/chat';
import { createStore, findCandidate, findCompany, findEmployee, type Store } from '../data/store';
import { SavedState } from '../saved-state';
import { closeSession, findSession, openSession } from '../sessions';
import { serveChat } from '.';

type Client = Socket<ChatToClient, ChatToServer>;

/**
 * A server that is stopped and started within one test reopens the same file here, so its saved
 * messages and sessions outlast the restart.
 */
const folder = mkdtempSync(join(tmpdir(), 'chat-'));
let app: FastifyInstance;
let store: Store;
let clients: Client[] = [];

async function startServer() {
  // Rebuilds the store from the file, so what was only in memory is lost. A second call within a
  // test therefore acts as a restart.
  store = createStore(Date.now(), new SavedState(join(folder, 'kept.jsonl')));
  app = fastify({ forceCloseConnections: true });
  serveChat(app, { store, clock: Date.now });
  // Port 0 makes the system choose a free port, which `connect` then reads from the server's
  // address.
  await app.listen({ port: 0, host: '127.0.0.1' });
}

async function stopServer() {
  for (const client of clients) client.close();
  clients = [];
  await app.close();
}

beforeEach(startServer);
afterEach(async () => {
  await stopServer();
  rmSync(folder, { recursive: true, force: true });
});

/**
 * Opens a session directly in the current store, without a login request. '1001' is found as a
 * candidate and 'E101' as an employee; an unknown id throws instead of returning an unusable
 * token.
 */
function logIn(person: string): string {
  const company = findCompany(store, 'DEMO');
  const candidate = findCandidate(store, company, person);
  const employee = findEmployee(company, person);
  if (company && candidate) return openSession(store, Date.now(), { company, candidate }).token;
  if (company && employee) return openSession(store, Date.now(), { company, employee }).token;
  throw new Error(`Unknown user: ${person}`);
}

/** Connects to the server and joins a room. */
async function connect(token: string, room: string): Promise<Client> {
  const { port } = app.server.address() as AddressInfo;
  // Without `forceNew`, clients of the same URL could share one connection. Without reconnection,
  // a client that the server drops stays offline, which the presence checks rely on.
  const client: Client = io(`http://127.0.0.1:${port}`, {
    auth: { token },
    transports: ['websocket'],
    forceNew: true,
    reconnection: false,
  });
  // Added before the connection succeeds, so that `stopServer` also closes a client that was
  // refused.
  clients.push(client);
  await new Promise<void>((resolve, reject) => {
    client.on('connect', resolve);
    client.on('connect_error', reject);
  });
  client.emit('create or join', room);
  return client;
}

/**
 * `fromEmployeeCode` must match the sender's room or the server rejects the message: 'demo_1001'
 * gives '1001'. The server replaces `fromName` with the name from the session.
 */
const text = (from: string, to: string, msg: string, ts = Date.now()): ChatMessageBody => ({
  msg,
  type: 'text',
  from,
  fromEmployeeCode: from.split('_')[1] ?? '',
  to,
  toName: '',
  fromName: 'Somebody else',
  ts,
});

/**
 * Resolves for duplicates too, as the server acknowledges them. For a rejected message it stays
 * pending, so `isIgnored` races it against a second request.
 */
const send = (client: Client, body: ChatMessageBody): Promise<Presence> =>
  client.emitWithAck('message', { room: body.to, msg: body });

/** The server ignores such a message, and answers the next one. */
const isIgnored = (client: Client, body: ChatMessageBody) =>
  Promise.race([
    send(client, body).then(() => false),
    client.emitWithAck('isonline', { room: body.from }).then(() => true),
  ]);

async function history(client: Client, from: string, to: string): Promise<StoredMessage[]> {
  // The page arrives as an event and not through the callback, so the listener has to exist before
  // the request is sent.
  const reply = new Promise<StoredMessage[]>((resolve) =>
    client.once('fetchmessages', ([page]) => resolve(page?.chats ?? [])),
  );
  client.emit(
    'fetchmessages',
    { room: from, msg: { from, to, lastts: Date.now() + 1000, limit: 25 } },
    () => {},
  );
  return reply;
}

test('a message that is sent twice is delivered once, and is kept after a restart', async () => {
  const token = logIn('1001');
  const [joiner, hr] = [await connect(token, 'demo_1001'), await connect(logIn('E101'), 'demo_e101')];
  const received: unknown[] = [];
  hr.on('message', (body) => received.push(body));
  const body = text('demo_1001', 'demo_e101', 'Hello?');
  expect(await send(joiner, body)).toEqual({ isonline: true });
  await send(joiner, body);
  // Both sends have the same sender, recipient and time, so the second is acknowledged but not
  // passed on.
  expect(received).toEqual([{ ...body, fromName: 'Maya' }]);

  await stopServer();
  await startServer();
  const again = await connect(token, 'demo_1001');
  expect(await history(again, 'demo_1001', 'demo_e101')).toEqual([
    { ts: body.ts, from: 'demo_1001', msg: 'Hello?' },
  ]);
  // The HR client was closed with the first server and has not connected again, so its room is
  // empty.
  expect(await send(again, text('demo_1001', 'demo_e101', 'Still there?'))).toEqual({ isonline: false });
});

test('users cannot read or write in conversations of others', async () => {
  const joiner = await connect(logIn('1001'), 'demo_1001');
  const hr = await connect(logIn('E101'), 'demo_e101');
  await send(joiner, text('demo_1001', 'demo_e101', 'Between us'));

  // The session belongs to 1003, so the server refuses to let this client join the room of 1001.
  const stranger = await connect(logIn('1003'), 'demo_1001');
  const received: unknown[] = [];
  stranger.on('message', (body) => received.push(body));
  await send(hr, text('demo_e101', 'demo_1001', 'Of course'));
  // The server takes the reader from the session and ignores `from`, so this asks for the
  // conversation of 1003 with E101.
  expect(await history(stranger, 'demo_1001', 'demo_e101')).toEqual([]);
  // In another user's name, to another candidate, to another company, and with a date in the future.
  for (const body of [
    text('demo_1001', 'demo_e101', 'I am Maya'),
    text('demo_1003', 'demo_1001', 'Hi'),
    text('demo_1003', 'fixed_e200', 'Hi'),
    text('demo_1003', 'demo_e101', 'Hi', Date.now() + 3 * 86_400_000),
  ]) {
    expect(await isIgnored(stranger, body)).toBe(true);
  }
  expect(received).toEqual([]);
});

test('an invalid message disconnects only its sender', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const hr = await connect(logIn('E101'), 'demo_e101');
  const { port } = app.server.address() as AddressInfo;
  const caller = io(`http://127.0.0.1:${port}/video-call`, { transports: ['websocket'], forceNew: true });
  const joiner = await connect(logIn('1001'), 'demo_1001');
  // Converting this object to a string throws a TypeError, because neither of its conversion
  // members is a function.
  const unreadable = { toString: 'no function', valueOf: 'either' };
  for (const client of [caller, joiner as Socket]) {
    // Each client needs its own listener before it sends anything, or the disconnection could be
    // missed.
    const ended = new Promise((resolve) => client.on('disconnect', resolve));
    client.emit('join', unreadable);
    client.emit('isonline', { room: unreadable });
    expect(await ended).toBe('io server disconnect');
  }
  expect(await send(hr, text('demo_e101', 'demo_1001', 'Are you there?'))).toEqual({ isonline: false });
});

test('only logged-in users can connect, until they log out', async () => {
  await expect(connect('no token', 'demo_1001')).rejects.toThrow('Invalid Token');
  const token = logIn('1001');
  const client = await connect(token, 'demo_1001');
  const session = findSession(store, Date.now(), token);
  if (session) closeSession(store, session);
  const ended = new Promise((resolve) => client.on('disconnect', resolve));
  // The session is looked up again for each chat event, so the first request after the logout ends
  // the connection.
  client.emit('recentchats', { room: 'demo_1001' }, () => {});
  expect(await ended).toBe('io server disconnect');
});
