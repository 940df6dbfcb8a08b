// The chat's server: passes messages on between a company's candidates and its HR people, and keeps the texts.
// A client shows the token of its session; what it may join, read and write follows from whose session that is,
// never from what it says of itself.
import type { FastifyInstance } from 'fastify';
import { Server, type Socket } from 'socket.io';
import type { ChatMessageBody, ChatToClient, ChatToServer } from '../../src/contracts/chat';
import { findCandidate, findEmployee, type Store } from '../data/store';
import { loosely } from '../loose-answers';
import type { Service } from '../service';
import { findSession, type Session } from '../sessions';
import { historyPage, keepText, recentChats, type Text } from './history';
import { orHangUp } from './line';
import { connectVideoCalls } from './video';

type Client = Socket<ChatToServer, ChatToClient>;

const pageLimit = 100;
/** Clocks differ a little. What is dated later than that would hide every answer until then. */
const clockSlack = 60_000;

/** A loose server calls the acknowledgement of these without looking whether there is one, and falls over. */
const acknowledged: ReadonlySet<unknown> = new Set(['message', 'fetchmessages', 'recentchats', 'isonline']);

/** `origins` are those of pages that do not come from here. */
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
  const said = <Said>(words: Said): Said => (service.loose ? (loosely(words) as Said) : words);
  const isOnline = (room: string) => !!io.sockets.adapter.rooms.get(room)?.size;

  io.use((client, next) => next(sessionOf(client) ? undefined : new Error('Invalid Token')));

  io.on('connection', (client) => {
    client.use(([event, ...values], next) => {
      const fails = service.loose && acknowledged.has(event) && typeof values.at(-1) !== 'function';
      if (!fails) next();
    });

    /** Runs for the person whose session this is, as long as it lasts. */
    const asOwner = (act: (own: string, session: Session) => void) =>
      orHangUp(client, () => {
        const session = sessionOf(client);
        if (session) act(roomOf(session), session);
        else client.disconnect(true);
      })();

    client.on('create or join', (room) =>
      asOwner((own) => {
        if (room !== own) return client.emit('log', 'This room belongs to somebody else');
        client.emit(isOnline(own) ? 'joined' : 'created', own);
        client.join(own);
      }),
    );

    client.on('message', (message, answer) =>
      asOwner((own, session) => {
        const room = String(message?.room);
        const body = bodyFrom(session, own, room, message?.msg);
        const isAhead = Number(body?.ts) > service.clock() + clockSlack;
        if (!body || isAhead || !mayWrite(service.store, session, room))
          return client.emit('log', 'Not delivered');
        const isNew = body.type !== 'text' || keepText(service.store, body as Text);
        if (isNew) io.to(room).emit('message', said(service.loose ? { ...body, from: '' } : body));
        if (typeof answer === 'function') answer(said({ isonline: isOnline(room) }));
      }),
    );

    client.on('fetchmessages', (request) =>
      asOwner((own) => {
        const { to, lastts, limit } = request?.msg ?? {};
        const chats = historyPage(
          service.store,
          own,
          String(to),
          Number(lastts),
          Math.min(Number(limit) || 0, pageLimit),
        );
        client.emit('fetchmessages', said([{ chats }]));
      }),
    );

    client.on('recentchats', () =>
      asOwner((own) => client.emit('recentchats', said(recentChats(service.store, own)))),
    );

    client.on('isonline', (request, answer) =>
      asOwner((own, session) => {
        const room = String(request?.room);
        const known = room === own || mayWrite(service.store, session, room);
        if (typeof answer === 'function') answer(said({ isonline: known && isOnline(room) }));
      }),
    );

    client.on('ipaddr', () => client.emit('ipaddr', client.handshake.address));
  });
}

function roomOf({ company, candidate, employee }: Session): string {
  return `${company.code}_${candidate?.id ?? employee?.code}`.toLowerCase();
}

/** Candidates write with the HR people of their company, HR with everybody there. */
function mayWrite(store: Store, { company, candidate }: Session, room: string): boolean {
  const [code, person] = room.split('_');
  if (code !== company.code.toLowerCase()) return false;
  return !!findEmployee(company, person) || (!candidate && !!findCandidate(store, company, person));
}

/** Nobody writes in another person's name. */
function bodyFrom(
  { candidate }: Session,
  own: string,
  room: string,
  body: ChatMessageBody | undefined,
): ChatMessageBody | undefined {
  if (!body || body.from !== own) return undefined;
  const { msg, type, ts } = body;
  if (type === 'text' && !(typeof msg === 'string' && Number.isFinite(ts))) return undefined;
  return {
    msg,
    type,
    from: own,
    fromEmployeeCode: own.split('_')[1] ?? '',
    to: room,
    toName: String(body.toName ?? ''),
    fromName: candidate?.firstName ?? 'admin',
    ts,
  };
}
