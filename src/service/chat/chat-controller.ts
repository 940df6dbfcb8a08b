// The chat's client: one line to the chat server for whoever is logged in. It keeps the conversations and says on
// the bus what has changed; the screens draw.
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

interface Question {
  /** The peer's room. */
  room: string;
  /** Set while a gap is filled: how far back to go. */
  since?: number;
  /** Set for an older page: the message that it ends at. */
  before?: number;
}

/** How long an answer may take before the line is doubted. */
export const patience = 6000;
/** On one line: a message that the server does not want is not pressed on it for ever. */
const maxTries = 3;
const pause = 2000;
const pollEvery = 10_000;
/** Other devices' clocks may be a little ahead, and no more: their newest messages belong to the first page too. */
const clockSlack = 60_000;

/** Where unsent words wait for the next page. */
const aside = 'chat';

class ChatController {
  room = '';
  socket?: ChatSocket;
  #conversations = new Map<string, Conversation>();
  /** The server answers in this order, and does not say whom an answer is about. */
  #asked: Question[] = [];
  #again?: ReturnType<typeof setTimeout>;
  #poll?: ReturnType<typeof setTimeout>;
  /** What the person whose session has ended by itself still had to say. */
  #unsent: { owner: string; texts: [room: string, text: string][] } = { owner: '', texts: [] };

  get isConnected(): boolean {
    return !!this.socket?.connected;
  }

  conversation(room: string): Conversation {
    const conversation = this.#conversations.get(room) ?? new Conversation();
    this.#conversations.set(room, conversation);
    return conversation;
  }

  /** Whether somebody would lose words by leaving the application. */
  get hasUnsent(): boolean {
    return [...this.#conversations.values()].some(
      ({ draft, messages }) => draft.trim() || messages.some(({ state }) => state),
    );
  }

  /** False for nobody, and before the client's file has loaded. */
  initChatSetup(room: string): this | false {
    if (sessionVars.userLogout) return false;
    this.#hangUp();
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

  /** The old line's own handlers would bring it up again. */
  #hangUp(): void {
    clearTimeout(this.#again);
    this.socket?.off();
    this.socket?.close();
    this.socket = undefined;
    this.#asked = [];
  }

  /** Everything of the person goes. */
  forget(): void {
    this.#hangUp();
    clearTimeout(this.#poll);
    this.room = '';
    this.#conversations.clear();
  }

  /** By room; what has not arrived goes back to what is being typed. */
  get #unsentTexts(): [room: string, text: string][] {
    return [...this.#conversations].map(([room, { draft, messages }]) => {
      const waiting = messages.filter(({ state }) => state).map(({ msg }) => msg);
      return [room, [...waiting, draft].filter(Boolean).join('\n')];
    });
  }

  /** A session that ends by itself takes no words away from its person. */
  keepUnsent(): void {
    this.#unsent = { owner: this.room, texts: this.#unsentTexts };
  }

  /** Nor does a page that ends. */
  putUnsentAside(): void {
    if (this.hasUnsent) saveForReload(aside, JSON.stringify(this.#unsentTexts), ownerKey());
  }

  #restoreUnsent(): void {
    const { owner, texts } = this.#unsent;
    const left: typeof texts = owner === this.room ? texts : JSON.parse(takeSaved(aside) || '[]');
    for (const [room, text] of left) this.conversation(room).draft ||= text;
    this.#unsent = { owner: '', texts: [] };
  }

  #connected(): void {
    this.socket?.emit('create or join', this.room);
    sessionVars.isConnectingOrConnectedToChatSocket = true;
    this.#asked = [];
    const open = openPeer()?.roomName;
    for (const [room, { lost }] of this.#conversations) {
      for (const message of lost) message.tries = 0;
      if (room === open || lost.length) this.#askNewest(room);
    }
    this.#askPresence();
    vent.trigger('chat:line');
  }

  #disconnected(reason: string): void {
    sessionVars.isConnectingOrConnectedToChatSocket = false;
    this.#asked = [];
    vent.trigger('chat:line');
    // Every other lost line is brought back by the socket itself, with growing pauses.
    if (reason !== 'io server disconnect' || !this.room) return;
    this.#again = setTimeout(() => this.initChatSetup(this.room), pause);
  }

  #refused(reason: string): void {
    if (reason !== invalidToken) return;
    this.#hangUp();
    showSessionExpired();
  }

  /**
   * An open line counts as being there, and whoever is there is sent no notifications. In the background nobody is,
   * unless Android shows the messages itself while a chat is open.
   */
  sleep(): void {
    if (sessionVars.currentPage !== 'chatLayout' || device.kind === 'iOS') this.socket?.disconnect();
  }

  /** A phone in the pocket loses its line without being told. */
  wake(): void {
    const { socket } = this;
    if (!socket || !this.room) return;
    if (!socket.connected) return void this.initChatSetup(this.room);
    socket.timeout(patience / 2).emit('isonline', { room: this.room }, (error) => {
      if (socket !== this.socket) return;
      if (error) this.initChatSetup(this.room);
      // What the same person has written elsewhere meanwhile comes by itself to nobody.
      else this.fetchMessages();
    });
  }

  /** False when there is no line: the caller keeps the text. */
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
    this.socket?.timeout(patience).emit('message', message, (error: Error | null, given?: Presence) => {
      if (error || !given) return this.#unanswered(message);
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

  /** It may have arrived all the same: the history tells, and only what is not there is sent again. */
  #unanswered(message: ChatMessage): void {
    if (message.msg.type !== 'text' || message.msg.from !== this.room) return;
    this.#mark(message, 'lost');
    if (this.isConnected) this.#askNewest(message.room);
  }

  /** One page of the open chat: the newest, or the one before a time. */
  fetchMessages(before?: number): void {
    const room = openPeer()?.roomName;
    if (!room || !this.isConnected) return;
    if (before) this.#ask({ room, before }, before);
    else this.#askNewest(room);
  }

  #askNewest(room: string): void {
    const { newest, reached } = this.conversation(room);
    this.#ask({ room, since: reached }, Math.max(serverTime(), newest?.ts ?? 0) + clockSlack);
  }

  #ask(about: Question, lastts: number): void {
    const question = { ...about };
    this.#asked.push(question);
    // The next answer would be taken for this one's: a line that owes an answer is no longer used.
    setTimeout(() => this.#asked.includes(question) && this.initChatSetup(this.room), 2 * patience);
    const msg = { from: this.room, to: question.room, lastts, limit: pageSize };
    this.socket?.emit('fetchmessages', { room: this.room, msg }, () => {});
  }

  #readHistory(chats: StoredMessage[]): void {
    const question = this.#asked.shift();
    if (!question) return;
    const { room, since, before } = question;
    const conversation = this.conversation(room);
    // Whoever has left the chat meanwhile has left its older pages too.
    if (before && before !== conversation.oldest?.ts) return void vent.trigger('chat:history', room);
    const page = chats
      .map((message) => ({ ...message, from: message.from || room }))
      .filter(({ from }) => from === this.room || from === room);
    const gap = conversation.addPage(page, since);
    if (gap) this.#ask(question, gap);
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
    const isMeant = body.type === 'text' || body.type === 'videocall';
    if (isMeant && settings.appPaused) createLocalNotification(body);
    const fromPeer = roomOf(body.fromEmployeeCode) === openPeer()?.roomName;
    if (!fromPeer || sessionVars.currentPage !== 'chatLayout') return vent.trigger('chat:elsewhere', body);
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
    // Dated later, it would take every answer along.
    const time = Math.min(ts || now, now + clockSlack);
    this.conversation(from).add([{ from, msg: String(msg), ts: time }]);
    vent.trigger('chat:messages', from);
  }

  updateUserTyping({ type }: ChatMessageBody): void {
    noteActivity(type === 'USER_TYPING');
  }

  /** What the header says of the open chat's other side. */
  get status(): PeerStatus {
    return this.isConnected ? peerStatus() : '';
  }

  checkOnlineStatus(room: string, callback: (presence: Presence) => void): void {
    this.socket?.emit('isonline', { room }, (presence) => callback(normaliseReply(presence)));
  }

  #askPresence(): void {
    const room = openPeer()?.roomName;
    if (!room || !this.isConnected) return;
    this.checkOnlineStatus(room, (presence) => notePresence(room, presence));
  }

  /** Asks now, and again every few seconds while a chat shows. */
  checkUserOnlineInBG(): void {
    clearTimeout(this.#poll);
    if (sessionVars.currentPage === 'chatLayout') this.#askPresence();
    this.#poll = setTimeout(() => this.checkUserOnlineInBG(), pollEvery);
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
// Once nobody looks at the page, it may be ended.
document.addEventListener('visibilitychange', () => {
  if (document.hidden) chatController.putUnsentAside();
  else deleteSaved(aside);
});
warnBeforeLogout('texts', () => chatController.hasUnsent);
addEventListener('beforeunload', (event) => {
  if (chatController.hasUnsent && !isReloading()) event.preventDefault();
});
