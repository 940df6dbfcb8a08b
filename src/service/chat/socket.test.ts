/*
 * Connects the chat to a local server that accepts the connection but never answers, and checks
 * that closing the chat ends the attempt.
 */
import { once } from 'node:events';
import { type AddressInfo, createServer, type Socket } from 'node:net';
import { expect, test } from 'vitest';
import { urls } from '../../config/urls';
import { closeSocket, loadSocketFile, openSocket } from './socket';

test('an attempt to connect over a dead line ends when another one is needed', async () => {
  const server = createServer((line) => line.resume()).listen(0);
  await Promise.all([once(server, 'listening'), loadSocketFile()]);
  urls.baseUrls.LIVE_CHAT_SERVER = `http://localhost:${(server.address() as AddressInfo).port}`;
  const socket = openSocket();
  const [line] = (await once(server, 'connection')) as [Socket];
  // No handshake has arrived, so the engine has no id and `closeSocket` must close the transport
  // itself.
  if (socket) closeSocket(socket);
  await once(line, 'close');
  expect(socket?.io.engine.readyState).toBe('closed');
  server.close();
});
