// Fetches the stored messages of conversations, page by page.
import { vent } from '../../app/events';
import { serverTime } from '../../app/session';
import type { ChatMessage, StoredMessage } from '../../contracts/chat';
import { normaliseReply } from '../wire/normalise-reply';
import { type ChatConnection, chatTimeout } from './connection';
import { pageSize } from './conversation';
import { conversationWith } from './conversations';
import type { ChatSocket } from './socket';

interface HistoryRequest {
  /** The peer's room. */
  room: string;
  /** Set while a gap is being filled: how far back to read. */
  since?: number;
  /** Set for an older page: the time of the oldest known message. */
  before?: number;
}

/** How far other devices' clocks may be ahead. */
export const clockTolerance = 60_000;
/** For each connection, in case the server never accepts a message. */
const maxTries = 3;

export class ChatHistory {
  /** The open requests. The server answers in the same order, without naming the chat. */
  #requests: HistoryRequest[] = [];

  /** `resend` gets the messages that have not arrived, or have not been sent at all. */
  constructor(
    private readonly connection: ChatConnection,
    private readonly resend: (message: ChatMessage) => void,
  ) {}

  listen(socket: ChatSocket): void {
    this.#requests = [];
    socket.on('disconnect', () => {
      this.#requests = [];
    });
    socket.on('fetchmessages', (reply) => this.#read(normaliseReply(reply)?.[0]?.chats ?? []));
  }

  requestNewest(room: string): void {
    const { newest, reached } = conversationWith(room);
    this.#request({ room, since: reached }, Math.max(serverTime(), newest?.ts ?? 0) + clockTolerance);
  }

  requestOlder(room: string, before: number): void {
    this.#request({ room, before }, before);
  }

  #request(about: HistoryRequest, lastts: number): void {
    const { socket, room } = this.connection;
    const request = { ...about };
    this.#requests.push(request);
    // Without this answer, the next one would be matched to the wrong request: only a new connection helps.
    setTimeout(() => {
      const isOpen = socket === this.connection.socket && this.#requests.includes(request);
      if (isOpen) this.connection.initChatSetup(room);
    }, 2 * chatTimeout);
    const msg = { from: room, to: request.room, lastts, limit: pageSize };
    socket?.emit('fetchmessages', { room, msg }, () => {});
  }

  #read(chats: StoredMessage[]): void {
    const request = this.#requests.shift();
    if (!request) return;
    const { room, since, before } = request;
    const conversation = conversationWith(room);
    // The chat was closed meanwhile, which drops its older pages.
    if (before && before !== conversation.oldest?.ts) return void vent.trigger('chat:history', room);
    const page = chats
      .map((message) => ({ ...message, from: message.from || room }))
      .filter(({ from }) => from === this.connection.room || from === room);
    const gap = conversation.addPage(page, since);
    if (gap) this.#request(request, gap);
    else {
      conversation.reached = conversation.messages.findLast(({ state }) => !state)?.ts ?? 0;
      for (const message of conversation.undelivered) {
        const { sent, state, tries = 0 } = message;
        if (!sent || state === 'sending' || tries >= maxTries) continue;
        // With the time of writing, it could end up out of sight, above messages that have arrived since.
        if (state === 'waiting') message.ts = sent.msg.ts = conversation.timeFor(serverTime());
        this.resend(sent);
      }
    }
    vent.trigger('chat:messages', room);
    if (!gap) vent.trigger('chat:history', room);
  }
}
