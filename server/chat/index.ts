// The chat server. It delivers and stores messages between the candidates and HR users of a company. Permissions depend
// only on the session's token, not on names in the messages.
import type { FastifyInstance } from 'fastify';
import { Server, type Socket } from 'socket.io';
import type { ChatMessageBody, ChatToClient, ChatToServer } from '../../src/contracts/chat';
import { findCandidate, findEmployee, type Store } from '../data/store';
import { makeLoose } from '../loose-replies';
import type { Service } from '../service';
import { findSession, type Session } from '../sessions';
import { disconnectOnError } from './disconnect-on-error';
import { historyPage, recentChats, storeMessage, type Text } from './history';
import { connectVideoCalls } from './video';

type Client = Socket<ChatToServer, ChatToClient>;

const pageLimit = 100;
/**
 * Tolerates small clock differences. Messages from the future are rejected, as all replies would be sorted before them.
 */
const clockSlack = 60_000;

/** Some real servers fail if the client sends one of these events without a callback. */
const acknowledged: ReadonlySet<unknown> = new Set(['message', 'fetchmessages', 'recentchats', 'isonline']);

/** `origins` are other websites and apps that may connect. */
export function serveChat(app: FastifyInstance, service: Service, origins: string[] = []): void {
  const io = new Server<ChatToServer, ChatToClient>(app.server, {
    serveClient: false,
    destroyUpgrade: false,
    cors: { origin: origins },
  });
  connectVideoCalls(io);
  app.addHook('preClose', async () => {
    io.disconnectSockets(true);
    io.engine.close();
  });

  const sessionOf = ({ handshake }: Client) =>
    findSession(service.store, service.clock(), handshake.auth.token);
  const format = <Reply>(reply: Reply): Reply => (service.loose ? (makeLoose(reply) as Reply) : reply);
  const isOnline = (room: string) => !!io.sockets.adapter.rooms.get(room)?.size;

  io.use((client, next) => next(sessionOf(client) ? undefined : new Error('Invalid Token')));

  io.on('connection', (client) => {
    client.use(([event, ...values], next) => {
      const fails = service.loose && acknowledged.has(event) && typeof values.at(-1) !== 'function';
      if (!fails) next();
    });

    /** Disconnects the client if its session has expired. */
    const withSession = (act: (own: string, session: Session) => void) =>
      disconnectOnError(client, () => {
        const session = sessionOf(client);
        if (session) act(roomOf(session), session);
        else client.disconnect(true);
      })();

    client.on('create or join', (room) =>
      withSession((own) => {
        if (room !== own) return client.emit('log', 'This is the room of another user');
        client.emit(isOnline(own) ? 'joined' : 'created', own);
        client.join(own);
      }),
    );

    client.on('message', (message, answer) =>
      withSession((own, session) => {
        const room = String(message?.room);
        const body = bodyFrom(session, own, room, message?.msg);
        const isAhead = Number(body?.ts) > service.clock() + clockSlack;
        if (!body || isAhead || !mayWrite(service.store, session, room))
          return client.emit('log', 'Not delivered');
        const isNew = body.type !== 'text' || storeMessage(service.store, body as Text);
        if (isNew) io.to(room).emit('message', format(service.loose ? { ...body, from: '' } : body));
        if (typeof answer === 'function') answer(format({ isonline: isOnline(room) }));
      }),
    );

    client.on('fetchmessages', (request) =>
      withSession((own) => {
        const { to, lastts, limit } = request?.msg ?? {};
        const chats = historyPage(
          service.store,
          own,
          String(to),
          Number(lastts),
          Math.min(Number(limit) || 0, pageLimit),
        );
        client.emit('fetchmessages', format([{ chats }]));
      }),
    );

    client.on('recentchats', () =>
      withSession((own) => client.emit('recentchats', format(recentChats(service.store, own)))),
    );

    client.on('isonline', (request, answer) =>
      withSession((_own, session) => {
        const room = String(request?.room);
        const known = mayWrite(service.store, session, room);
        if (typeof answer === 'function') answer(format({ isonline: known && isOnline(room) }));
      }),
    );

    client.on('ipaddr', () => client.emit('ipaddr', client.handshake.address));
  });
}

function roomOf({ company, candidate, employee }: Session): string {
  return `${company.code}_${candidate?.id ?? employee?.code}`.toLowerCase();
}

/** Candidates can write to HR, HR users to everyone in their company, and both to their own other devices. */
function mayWrite(store: Store, session: Session, room: string): boolean {
  const { company, candidate } = session;
  if (room === roomOf(session)) return true;
  const [code, person] = room.split('_');
  if (code !== company.code.toLowerCase()) return false;
  return !!findEmployee(company, person) || (!candidate && !!findCandidate(store, company, person));
}

/** Rejects messages in the name of another user, or whose ids and rooms do not match. */
function bodyFrom(
  { candidate }: Session,
  own: string,
  room: string,
  body: ChatMessageBody | undefined,
): ChatMessageBody | undefined {
  const codeOf = (name: string) => name.split('_')[1] ?? '';
  if (body?.from !== own || body.to !== room || body.fromEmployeeCode !== codeOf(own)) return undefined;
  const { msg, type, ts } = body;
  if (type === 'text' && !(typeof msg === 'string' && Number.isFinite(ts))) return undefined;
  return {
    msg,
    type,
    from: own,
    fromEmployeeCode: codeOf(own),
    to: room,
    toName: String(body.toName ?? ''),
    fromName: candidate?.firstName ?? 'admin',
    ts,
  };
}
