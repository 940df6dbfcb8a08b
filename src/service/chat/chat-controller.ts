// The chat client: sends and receives messages, and triggers events when something has changed. The screens only draw.
import { vent } from '../../app/events';
import { isEmployer } from '../../app/person';
import { isServerTimeKnown, serverTime } from '../../app/session';
import { settings } from '../../config/settings';
import type { ChatMessage, ChatMessageBody, ChatMessageType, Presence } from '../../contracts/chat';
import { device } from '../../device/device';
import { candidate } from '../candidate/record';
import { headCommunication } from '../wire/clock';
import { normaliseReply } from '../wire/normalise-reply';
import { ChatConnection, chatTimeout } from './connection';
import { clockTolerance, type Message } from './conversation';
import { allConversations, conversationWith } from './conversations';
import { ChatHistory } from './history';
import { createLocalNotification, sendPushNotification } from './notifications';
import { noteActivity, notePresence, openPeer, openRoom, type PeerStatus, peerStatus } from './presence';
import { roomOf } from './rooms';
import type { ChatSocket } from './socket';

const pollInterval = 10_000;

class ChatController extends ChatConnection {
  #history = new ChatHistory(this, (message) => this.#emit(message));
  #pollTimer?: ReturnType<typeof setTimeout>;
  /** Hang-ups that the server has not confirmed yet. Without them, the other person would stay in the call. */
  #hangUps = new Set<ChatMessage>();

  protected override listen(socket: ChatSocket): void {
    this.#history.listen(socket);
    socket.on('connect', () => this.#catchUp());
    socket.on('message', (body) => this.#receive(normaliseReply(body)));
  }

  /** The server does not send what was written while the connection was lost. */
  #catchUp(): void {
    for (const message of this.#hangUps) this.#emit(message);
    const behind = new Set([openRoom()]);
    for (const [room, { undelivered }] of allConversations()) {
      // The last connection can no longer confirm them.
      for (const message of undelivered) {
        if (message.state !== 'waiting') Object.assign(message, { state: 'lost', tries: 0 });
      }
      if (undelivered.length) behind.add(room);
    }
    for (const room of behind) if (room) this.#history.requestNewest(room);
    this.#requestPresence();
  }

  override forget(): void {
    super.forget();
    this.#hangUps.clear();
    clearTimeout(this.#pollTimer);
  }

  /** Without a connection, the text is sent as soon as there is one. */
  sendText(text: string, room: string): void {
    this.SendChatMsg(text, room, 'text', conversationWith(room).timeFor(serverTime()));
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
    const message = { room, msg: body };
    if (type !== 'text' || this.#canSend(room)) return this.#emit(message);
    this.#mark(message, 'waiting');
    this.#history.requestNewest(room);
  }

  /** Otherwise, the message is sent after the history has arrived, with the right time and after older ones. */
  #canSend(room: string): boolean {
    return this.isConnected && isServerTimeKnown() && !conversationWith(room).overdue.length;
  }

  /** Stops the user's other devices from ringing, which would end the call after a minute. */
  takeCall(link: number): void {
    vent.trigger('chat:taken', link);
    this.SendChatMsg(link, this.room, 'videocall', serverTime());
  }

  /** The user's device that is in a call answers with its number. */
  askForTakenCall(): void {
    this.SendChatMsg(0, this.room, 'videocall', serverTime());
  }

  /**
   * For devices that were offline or have been reloaded. Older applications only show "Typing...", whereas another
   * "videocall" would make them ring or join a second time.
   */
  remindOfCall(link: number, room: string): void {
    this.SendChatMsg(link, room, 'USER_TYPING');
  }

  /** Ends a call on all devices of both people. Because of its number, a late message does not end their next call. */
  endCall(link: number, room: string): void {
    vent.trigger('chat:hang-up', this.room, link);
    for (const recipient of [room, this.room]) this.SendChatMsg(link, recipient, 'videoend', serverTime());
  }

  #emit(message: ChatMessage): void {
    const { room, msg: body } = message;
    if (body.type === 'text') this.#mark(message, 'sending');
    if (body.type === 'videoend') this.#hangUps.add(message);
    this.socket?.timeout(chatTimeout).emit('message', message, (error: Error | null, given?: Presence) => {
      if (error || !given) return this.#handleTimeout(message);
      const answer = normaliseReply(given);
      if (body.type === 'text') this.#mark(message);
      this.#hangUps.delete(message);
      notePresence(room, answer);
      const away = answer.isonline === false && (body.type === 'text' || body.type === 'videocall');
      if (away && settings.isDeviceReady && device.push) void sendPushNotification(message);
    });
  }

  #mark(message: ChatMessage, state?: Message['state']): void {
    const { room, msg: body } = message;
    const { from, msg, ts = 0 } = body;
    if (from !== this.room) return;
    const conversation = conversationWith(room);
    const known = conversation.messages.find((one) => one.from === from && one.ts === ts);
    const tries = (known?.tries ?? 0) + Number(state === 'sending');
    const sentAt = state === 'sending' ? serverTime() : known?.sentAt;
    conversation.add([{ from, msg: String(msg), ts, ...(state && { state, sent: message, tries, sentAt }) }]);
    vent.trigger('chat:messages', room);
  }

  /** The message may have arrived anyway, so the history is checked before it is sent again. */
  #handleTimeout(message: ChatMessage): void {
    if (message.msg.type !== 'text' || message.msg.from !== this.room) return;
    this.#mark(message, 'lost');
    if (this.isConnected) this.#history.requestNewest(message.room);
  }

  /** Fetches a page of the open chat: the newest, or the one before a given time. */
  fetchMessages(before?: number): void {
    const room = openRoom();
    if (!room || !this.isConnected) return;
    if (before) this.#history.requestOlder(room, before);
    else this.#history.show(room);
  }

  #receive(body: ChatMessageBody | 'STATE_USER_LEFT'): void {
    if (!body || typeof body !== 'object') return;
    const { type, msg, fromEmployeeCode } = body;
    if (!fromEmployeeCode) return;
    const room = roomOf(fromEmployeeCode);
    if (type === 'videoend') return vent.trigger('chat:hang-up', room, Number(msg));
    if (room === this.room) return vent.trigger('chat:taken', Number(msg));
    const isForReader = type === 'text' || type === 'videocall';
    if (isForReader && settings.appPaused) createLocalNotification(body);
    if (room !== openRoom()) return vent.trigger('chat:incoming', body);
    if (type !== 'text' && Number(msg)) vent.trigger('chat:call', Number(msg), type === 'USER_TYPING');
    else this.updateUserTyping(body);
    if (type === 'text') this.receiveChatMessage(body);
  }

  receiveChatMessage(body: ChatMessageBody): void {
    const { fromEmployeeCode, msg, ts } = body;
    if (!fromEmployeeCode || !msg) return;
    const from = roomOf(fromEmployeeCode);
    const now = serverTime();
    // With a later time it would stay below all answers.
    const time = Math.min(ts || now, now + clockTolerance);
    // The history brings it too, so with a wrong time it would be shown twice.
    if (isServerTimeKnown()) {
      conversationWith(from).add([{ from, msg: String(msg), ts: time }]);
      vent.trigger('chat:messages', from);
    }
    // It may answer what the user has written on another device, which the server does not send to this one.
    if (this.isConnected) this.#history.requestNewest(from);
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
    const room = openRoom();
    if (!room || !this.isConnected) return;
    this.checkOnlineStatus(room, (presence) => notePresence(room, presence));
  }

  /** Checks now and every few seconds, while a chat is open. */
  checkUserOnlineInBG(): void {
    clearTimeout(this.#pollTimer);
    this.#requestPresence();
    this.#pollTimer = setTimeout(() => this.#poll(), pollInterval);
  }

  #poll(): void {
    const room = openRoom();
    // The server does not send what the user has written on another device.
    if (room) this.#history.requestNewest(room);
    this.checkUserOnlineInBG();
  }
}

export const chatController = new ChatController();

vent.on('session:reset', () => chatController.forget());
addEventListener('pagehide', () => vent.trigger('chat:closing'));
document.addEventListener('visibilitychange', () => {
  if (document.hidden) chatController.sleep();
  else chatController.wake();
});
addEventListener('online', () => chatController.wake());
