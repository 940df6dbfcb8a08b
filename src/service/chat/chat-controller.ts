// The chat client: holds the connection to the chat server and the conversations, and triggers events when something
// has changed. The screens only draw.
import { vent } from '../../app/events';
import { serverTime, sessionVars } from '../../app/session';
import { settings } from '../../config/settings';
import type {
  ChatMessage,
  ChatMessageBody,
  ChatMessageType,
  Presence,
  StoredMessage,
} from '../../contracts/chat';
import { device } from '../../device/device';
import { candidate } from '../candidate/record';
import { isEmployer, ownerKey } from '../session/identity';
import { invalidToken, showSessionExpired } from '../session/logout';
import { deleteSaved, saveForReload, takeSaved } from '../session/saved-for-reload';
import { isReloading, warnBeforeLogout } from '../session/unsent';
import { headCommunication } from '../wire/clock';
import { normaliseReply } from '../wire/normalise-reply';
import { Conversation, type Message, pageSize } from './conversation';
import { createLocalNotification, sendPushNotification } from './notifications';
import { noteActivity, notePresence, openPeer, type PeerStatus, peerStatus } from './presence';
import { roomOf } from './rooms';
import { type ChatSocket, openSocket } from './socket';

interface HistoryRequest {
  /** The peer's room. */
  room: string;
  /** Set while a gap is being filled: how far back to read. */
  since?: number;
  /** Set for an older page: the time of the oldest known message. */
  before?: number;
}

/** How long the server may take to answer. */
export const chatTimeout = 6000;
/** For each connection, in case the server never accepts a message. */
const maxTries = 3;
const reconnectDelay = 2000;
const pollInterval = 10_000;
/** How far other devices' clocks may be ahead. */
const clockTolerance = 60_000;

/** The key under which unsent messages are saved for a reload. */
const reloadKey = 'chat';

class ChatController {
  room = '';
  socket?: ChatSocket;
  #conversations = new Map<string, Conversation>();
  /** The open history requests. The server answers in the same order, without naming the chat. */
  #historyRequests: HistoryRequest[] = [];
  #reconnectTimer?: ReturnType<typeof setTimeout>;
  #pollTimer?: ReturnType<typeof setTimeout>;
  /** The unsent messages of a session that has expired. */
  #unsent: { owner: string; texts: [room: string, text: string][] } = { owner: '', texts: [] };

  get isConnected(): boolean {
    return !!this.socket?.connected;
  }

  conversation(room: string): Conversation {
    const conversation = this.#conversations.get(room) ?? new Conversation();
    this.#conversations.set(room, conversation);
    return conversation;
  }

  /** Whether a reload would lose messages. */
  get hasUnsent(): boolean {
    return [...this.#conversations.values()].some(
      ({ draft, messages }) => draft.trim() || messages.some(({ state }) => state),
    );
  }

  /** Returns false after a logout, and before the socket client has been loaded. */
  initChatSetup(room: string): this | false {
    if (sessionVars.userLogout) return false;
    this.#closeSocket();
    const isNew = this.room !== room.toLowerCase();
    this.room = room.toLowerCase();
    if (isNew) this.#restoreUnsent();
    const socket = openSocket();
    if (!socket) return false;
    this.socket = socket;
    socket.on('connect', () => this.#connected());
    socket.on('disconnect', (reason) => this.#disconnected(reason));
    socket.on('connect_error', ({ message }) => this.#refused(message));
    socket.on('message', (body) => this.#receive(normaliseReply(body)));
    socket.on('fetchmessages', (reply) => this.#readHistory(normaliseReply(reply)?.[0]?.chats ?? []));
    return this;
  }

  /** Removes the handlers first, since they would reconnect. */
  #closeSocket(): void {
    clearTimeout(this.#reconnectTimer);
    this.socket?.off();
    this.socket?.close();
    this.socket = undefined;
    this.#historyRequests = [];
  }

  /** Deletes everything of the user. */
  forget(): void {
    this.#closeSocket();
    clearTimeout(this.#pollTimer);
    this.room = '';
    this.#conversations.clear();
  }

  /** By room. Undelivered messages become part of the draft. */
  get #unsentTexts(): [room: string, text: string][] {
    return [...this.#conversations].map(([room, { draft, messages }]) => {
      const undelivered = messages.filter(({ state }) => state).map(({ msg }) => msg);
      return [room, [...undelivered, draft].filter(Boolean).join('\n')];
    });
  }

  /** Keeps unsent messages after a session has expired, for the same user's next login. */
  keepUnsent(): void {
    this.#unsent = { owner: this.room, texts: this.#unsentTexts };
  }

  saveUnsent(): void {
    if (this.hasUnsent) saveForReload(reloadKey, JSON.stringify(this.#unsentTexts), ownerKey());
  }

  #restoreUnsent(): void {
    const { owner, texts } = this.#unsent;
    const saved: typeof texts = owner === this.room ? texts : JSON.parse(takeSaved(reloadKey) || '[]');
    for (const [room, text] of saved) this.conversation(room).draft ||= text;
    this.#unsent = { owner: '', texts: [] };
  }

  #connected(): void {
    this.socket?.emit('create or join', this.room);
    sessionVars.isConnectingOrConnectedToChatSocket = true;
    this.#historyRequests = [];
    const open = openPeer()?.roomName;
    for (const [room, { lost }] of this.#conversations) {
      for (const message of lost) message.tries = 0;
      if (room === open || lost.length) this.#requestNewest(room);
    }
    this.#requestPresence();
    vent.trigger('chat:connection');
  }

  #disconnected(reason: string): void {
    sessionVars.isConnectingOrConnectedToChatSocket = false;
    this.#historyRequests = [];
    vent.trigger('chat:connection');
    // In all other cases the socket reconnects by itself.
    if (reason !== 'io server disconnect' || !this.room) return;
    this.#reconnectTimer = setTimeout(() => this.initChatSetup(this.room), reconnectDelay);
  }

  #refused(reason: string): void {
    if (reason !== invalidToken) return;
    this.#closeSocket();
    showSessionExpired();
  }

  /**
   * Connected users count as online and get no push notifications, so the application disconnects in the background.
   * Android stays connected while a chat is open, and shows notifications itself.
   */
  sleep(): void {
    if (sessionVars.currentPage !== 'chatLayout' || device.kind === 'iOS') this.socket?.disconnect();
  }

  /** A sleeping phone may lose its connection without noticing. */
  wake(): void {
    const { socket } = this;
    if (!socket || !this.room) return;
    if (!socket.connected) return void this.initChatSetup(this.room);
    socket.timeout(chatTimeout / 2).emit('isonline', { room: this.room }, (error) => {
      if (socket !== this.socket) return;
      if (error) this.initChatSetup(this.room);
      // The server does not send what the same user has written on another device.
      else this.fetchMessages();
    });
  }

  /** Returns false without a connection: the caller keeps the text. */
  sendText(text: string, room: string): boolean {
    if (!this.isConnected) return false;
    const ts = this.conversation(room).timeFor(serverTime());
    this.SendChatMsg(text, room, 'text', ts);
    return true;
  }

  SendChatMsg(msg: ChatMessageBody['msg'], recipient: string, type: ChatMessageType, ts?: number): void {
    const room = recipient.toLowerCase();
    const peer = openPeer();
    if (type !== 'USER_TYPING' || !peer?.isOnline) void headCommunication();
    const body: ChatMessageBody = {
      msg,
      type,
      from: this.room,
      fromEmployeeCode: this.room.split('_')[1] ?? '',
      to: room,
      toName: peer?.receiverName ?? '',
      fromName: isEmployer() ? 'admin' : (candidate().candidateFirstName ?? ''),
      ts,
    };
    this.#emit({ room, msg: body });
  }

  #emit(message: ChatMessage): void {
    const { room, msg: body } = message;
    if (body.type === 'text') this.#mark(message, 'sending');
    this.socket?.timeout(chatTimeout).emit('message', message, (error: Error | null, given?: Presence) => {
      if (error || !given) return this.#handleTimeout(message);
      const answer = normaliseReply(given);
      if (body.type === 'text') this.#mark(message);
      notePresence(room, answer);
      const away = answer.isonline === false && (body.type === 'text' || body.type === 'videocall');
      if (away && settings.isDeviceReady && device.push) void sendPushNotification(message);
    });
  }

  #mark(message: ChatMessage, state?: Message['state']): void {
    const { room, msg: body } = message;
    const { from, msg, ts = 0 } = body;
    if (from !== this.room) return;
    const conversation = this.conversation(room);
    const known = conversation.messages.find((one) => one.from === from && one.ts === ts);
    const tries = (known?.tries ?? 0) + Number(state === 'sending');
    conversation.add([{ from, msg: String(msg), ts, ...(state && { state, sent: message, tries }) }]);
    vent.trigger('chat:messages', room);
  }

  /** The message may have arrived anyway, so the history is checked before it is sent again. */
  #handleTimeout(message: ChatMessage): void {
    if (message.msg.type !== 'text' || message.msg.from !== this.room) return;
    this.#mark(message, 'lost');
    if (this.isConnected) this.#requestNewest(message.room);
  }

  /** Fetches a page of the open chat: the newest, or the one before a given time. */
  fetchMessages(before?: number): void {
    const room = openPeer()?.roomName;
    if (!room || !this.isConnected) return;
    if (before) this.#requestHistory({ room, before }, before);
    else this.#requestNewest(room);
  }

  #requestNewest(room: string): void {
    const { newest, reached } = this.conversation(room);
    this.#requestHistory({ room, since: reached }, Math.max(serverTime(), newest?.ts ?? 0) + clockTolerance);
  }

  #requestHistory(about: HistoryRequest, lastts: number): void {
    const request = { ...about };
    this.#historyRequests.push(request);
    // Without this answer, the next one would be matched to the wrong request: only a new connection helps.
    setTimeout(
      () => this.#historyRequests.includes(request) && this.initChatSetup(this.room),
      2 * chatTimeout,
    );
    const msg = { from: this.room, to: request.room, lastts, limit: pageSize };
    this.socket?.emit('fetchmessages', { room: this.room, msg }, () => {});
  }

  #readHistory(chats: StoredMessage[]): void {
    const request = this.#historyRequests.shift();
    if (!request) return;
    const { room, since, before } = request;
    const conversation = this.conversation(room);
    // The chat was closed meanwhile, which drops its older pages.
    if (before && before !== conversation.oldest?.ts) return void vent.trigger('chat:history', room);
    const page = chats
      .map((message) => ({ ...message, from: message.from || room }))
      .filter(({ from }) => from === this.room || from === room);
    const gap = conversation.addPage(page, since);
    if (gap) this.#requestHistory(request, gap);
    else {
      conversation.reached = conversation.messages.findLast(({ state }) => !state)?.ts ?? 0;
      for (const { sent, tries = 0 } of conversation.lost) if (sent && tries < maxTries) this.#emit(sent);
    }
    vent.trigger('chat:messages', room);
    if (!gap) vent.trigger('chat:history', room);
  }

  #receive(body: ChatMessageBody | 'STATE_USER_LEFT'): void {
    if (!body || typeof body !== 'object') return;
    if (!body.fromEmployeeCode) return;
    const isForReader = body.type === 'text' || body.type === 'videocall';
    if (isForReader && settings.appPaused) createLocalNotification(body);
    const fromPeer = roomOf(body.fromEmployeeCode) === openPeer()?.roomName;
    if (!fromPeer || sessionVars.currentPage !== 'chatLayout') return vent.trigger('chat:incoming', body);
    if (body.type === 'videocall' && Number(body.msg)) vent.trigger('chat:call', Number(body.msg));
    else if (body.type === 'videoend') vent.trigger('chat:hang-up');
    else this.updateUserTyping(body);
    if (body.type === 'text') this.receiveChatMessage(body);
  }

  receiveChatMessage(body: ChatMessageBody): void {
    const { fromEmployeeCode, msg, ts } = body;
    if (!fromEmployeeCode || !msg) return;
    const from = roomOf(fromEmployeeCode);
    const now = serverTime();
    // With a later time it would stay below all answers.
    const time = Math.min(ts || now, now + clockTolerance);
    this.conversation(from).add([{ from, msg: String(msg), ts: time }]);
    vent.trigger('chat:messages', from);
  }

  updateUserTyping({ type }: ChatMessageBody): void {
    noteActivity(type === 'USER_TYPING');
  }

  /** The status of the other person, for the chat's header. */
  get status(): PeerStatus {
    return this.isConnected ? peerStatus() : '';
  }

  checkOnlineStatus(room: string, callback: (presence: Presence) => void): void {
    this.socket?.emit('isonline', { room }, (presence) => callback(normaliseReply(presence)));
  }

  #requestPresence(): void {
    const room = openPeer()?.roomName;
    if (!room || !this.isConnected) return;
    this.checkOnlineStatus(room, (presence) => notePresence(room, presence));
  }

  /** Checks now and every few seconds, while a chat is open. */
  checkUserOnlineInBG(): void {
    clearTimeout(this.#pollTimer);
    if (sessionVars.currentPage === 'chatLayout') this.#requestPresence();
    this.#pollTimer = setTimeout(() => this.checkUserOnlineInBG(), pollInterval);
  }
}

export const chatController = new ChatController();

vent.on('session:expired', () => chatController.keepUnsent());
vent.on('session:reset', () => chatController.forget());
document.addEventListener('visibilitychange', () => {
  if (document.hidden) chatController.sleep();
  else chatController.wake();
});
addEventListener('online', () => chatController.wake());
// A hidden page may be killed at any time.
document.addEventListener('visibilitychange', () => {
  if (document.hidden) chatController.saveUnsent();
  else deleteSaved(reloadKey);
});
warnBeforeLogout('texts', () => chatController.hasUnsent);
addEventListener('beforeunload', (event) => {
  if (chatController.hasUnsent && !isReloading()) event.preventDefault();
});
