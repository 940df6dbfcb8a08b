// Serves the page for video calls and connects its two participants.
import { resolve } from 'node:path';
import fastifyStatic from '@fastify/static';
import type { FastifyInstance } from 'fastify';
import type { Server } from 'socket.io';
import { urls } from '../../src/config/urls';
import { disconnectOnError } from './disconnect-on-error';

/**
 * Registers the static files of the call page, then relays signalling between sockets in one room.
 * A client sends 'join' with a link, whose string form names the room, and gets a 'signal' relay
 * once admitted.
 */
const root = resolve(import.meta.dirname, '..');

export async function serveVideoPage(app: FastifyInstance): Promise<void> {
  // The path loses what follows its last slash: '/call/index.html' would give the prefix '/call/'.
  const { pathname } = new URL(urls.baseUrls.VIDEO_SERVER, 'http://localhost');
  await app.register(fastifyStatic, {
    root: [resolve(root, 'video-call'), resolve(root, '../node_modules/socket.io/client-dist')],
    prefix: pathname.replace(/[^/]*$/, ''),
    decorateReply: false,
  });
}

export function connectVideoCalls(io: Pick<Server, 'of'>): void {
  const calls = io.of('/video-call');
  calls.on('connection', (client) => {
    const join = (link: unknown) => {
      const room = String(link);
      // Counted before joining: sizes 0 and 1 admit the client, while at 2 it gets 'full' and no
      // relay.
      if ((calls.adapter.rooms.get(room)?.size ?? 0) > 1) return client.emit('full');
      client.to(room).emit('joined');
      client.join(room);
      client.on(
        'signal',
        disconnectOnError(client, (signal: unknown) => client.to(room).emit('signal', signal)),
      );
    };
    client.on('join', disconnectOnError(client, join));
  });
}
