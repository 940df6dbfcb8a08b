// Fetches the stored messages of conversations, page by page.
import { vent } from '../../app/events';
import { isServerTimeKnown, serverTime } from '../../app/session';
import type { ChatMessage, StoredMessage } from '../../contracts/chat';
import { ensureClock } from '../wire/clock';
import { normaliseReply } from '../wire/normalise-reply';
import { type ChatConnection, chatTimeout } from './connection';
import { arrivalTime, clockTolerance, type Message, pageSize } from './conversation';
import { conversationWith } from './conversations';
import { openRoom } from './presence';
import type { ChatSocket } from './socket';

interface HistoryRequest {
  /** The peer's room. */
  room: string;
  /** Only messages before this time. Without it, the newest page. */
  before?: number;
  /** How far back to read, page by page, to close a gap. */
  since?: number;
}

/** The server's answers do not name the chat, so each request waits for the answer to the last one. */
export class ChatHistory {
  #waiting: HistoryRequest[] = [];
  #open?: HistoryRequest;
  #timer?: ReturnType<typeof setTimeout>;
  /** How many requests in a row had no answer in time. Each makes the next one wait longer. */
  #silences = 0;
  /** Answers that this connection may still bring, all of them for the same chat. */
  #due = { room: '', answers: 0 };

  /** `resend` gets the messages that have not arrived, or have not been sent at all. */
  constructor(
    private readonly connection: ChatConnection,
    private readonly resend: (message: ChatMessage) => void,
  ) {}

  listen(socket: ChatSocket): void {
    this.#onNewConnection();
    socket.on('disconnect', () => this.#onNewConnection());
    socket.on('fetchmessages', (reply) => this.#read(normaliseReply(reply)?.[0]?.chats ?? []));
  }

  #onNewConnection(): void {
    this.#postpone();
    this.#due.answers = 0;
    this.#waiting = this.#waiting.filter(({ before }) => !before);
  }

  /** For a chat that the user has just opened. It does not wait for one that the server leaves unanswered. */
  show(room: string): void {
    if (this.#silences) this.#postpone();
    this.#waiting = [{ room }, ...this.#waiting.filter((request) => request.room !== room)];
    this.#next();
  }

  requestNewest(room: string): void {
    const isWaiting = this.#waiting.some((request) => request.room === room && !request.before);
    if (!isWaiting) this.#waiting.push({ room });
    this.#next();
  }

  requestOlder(room: string, before: number): void {
    this.#waiting.push({ room, before });
    this.#next();
  }

  #postpone(): void {
    clearTimeout(this.#timer);
    if (this.#open) this.#waiting.push(this.#open);
    this.#open = undefined;
  }

  /** With a wrong time, the newest messages would be missing. */
  #next(): void {
    if (isServerTimeKnown()) this.#request();
    else void ensureClock().then(() => this.#request());
  }

  #request(): void {
    const { socket, room: own, isConnected } = this.connection;
    if (this.#open || !isConnected) return;
    // Nobody needs the history of a chat that has been left, except to find out if a message has arrived.
    this.#waiting = this.#waiting.filter(
      ({ room }) => room === openRoom() || conversationWith(room).undelivered.length > 0,
    );
    const [request] = this.#waiting;
    if (!request) return;
    const { room, before } = request;
    const { newest, reached, undelivered } = conversationWith(room);
    // A late answer for the last chat would be taken for this one's. For the same chat, it would not contain a message
    // that has arrived since. A new connection does not bring it.
    const lost = undelivered.find(({ state }) => state === 'lost');
    const isMisleading = this.#due.room !== room || lost;
    if (this.#due.answers && isMisleading) return void this.connection.initChatSetup(own);
    this.#waiting.shift();
    // The other person's messages may have been lost at first as well, and appear above those that are known.
    const since =
      Math.min(reached ?? Number.POSITIVE_INFINITY, lost?.ts ?? Number.POSITIVE_INFINITY) - arrivalTime;
    this.#open = before ? request : { room, since };
    this.#due = { room, answers: this.#due.answers + 1 };
    this.#timer = setTimeout(() => this.#onSilence(room), chatTimeout * 2 ** this.#silences);
    const lastts = before ?? Math.max(serverTime(), newest?.ts ?? 0) + clockTolerance;
    socket?.emit(
      'fetchmessages',
      { room: own, msg: { from: own, to: room, lastts, limit: pageSize } },
      () => {},
    );
  }

  #onSilence(room: string): void {
    this.#silences += 1;
    this.#postpone();
    // Without the history, it is only certain of these that they have not arrived.
    const { overdue } = conversationWith(room);
    const waiting = overdue.filter(({ state }) => state === 'waiting');
    // They follow the lost ones, unless the server never answers.
    if (waiting.length === overdue.length || this.#silences > 1) this.#sendAgain(room, waiting);
    this.#next();
  }

  #read(chats: StoredMessage[]): void {
    const request = this.#open;
    this.#due.answers = Math.max(0, this.#due.answers - 1);
    if (!request) return;
    clearTimeout(this.#timer);
    this.#open = undefined;
    this.#silences = 0;
    this.#add(request, chats);
    this.#next();
  }

  #add({ room, before, since }: HistoryRequest, chats: StoredMessage[]): void {
    const conversation = conversationWith(room);
    // The chat was closed meanwhile, which drops its older pages.
    const isObsolete = before && since === undefined && before !== conversation.oldest?.ts;
    if (!isObsolete) {
      const page = chats
        .map((message) => ({ ...message, from: message.from || room }))
        .filter(({ from }) => from === this.connection.room || from === room);
      const gap = conversation.addPage(page, since);
      if (gap) this.#waiting.unshift({ room, since, before: gap });
      else conversation.reached = conversation.messages.findLast(({ state }) => !state)?.ts ?? 0;
      vent.trigger('chat:messages', room);
    }
    if (this.#waiting.some((request) => request.room === room)) return;
    // An earlier answer may not contain what has arrived since.
    this.#sendAgain(room, conversation.overdue);
    vent.trigger('chat:history', room);
  }

  #sendAgain(room: string, messages: readonly Message[]): void {
    conversationWith(room).moveToEnd(messages, serverTime());
    for (const { sent } of messages) if (sent) this.resend(sent);
  }
}
