// The connection to the chat server. It is opened again when it gets lost, and closed in the background.
import { vent } from '../../app/events';
import { sessionVars } from '../../app/session';
import { device } from '../../device/device';
import { invalidToken, showSessionExpired } from '../session/logout';
import { type ChatSocket, closeSocket, openSocket } from './socket';

/** How long the server may take to answer. */
export const chatTimeout = 6000;
const reconnectDelay = 2000;

export abstract class ChatConnection {
  /** The user's own room. */
  room = '';
  socket?: ChatSocket;
  #reconnectTimer?: ReturnType<typeof setTimeout>;

  /** Adds the listeners for what the server sends. */
  protected abstract listen(socket: ChatSocket): void;
  /** Fetches what the open chat has missed. */
  abstract fetchMessages(): void;

  get isConnected(): boolean {
    return !!this.socket?.connected;
  }

  /** Returns false after a logout, and before the socket client has been loaded. */
  initChatSetup(room: string): this | false {
    if (sessionVars.userLogout) return false;
    const wasConnected = this.isConnected;
    this.#closeSocket();
    if (wasConnected) vent.trigger('chat:connection');
    this.room = room.toLowerCase();
    const socket = openSocket();
    if (!socket) return false;
    this.socket = socket;
    socket.on('connect', () => this.#connected());
    socket.on('disconnect', (reason) => this.#disconnected(reason));
    socket.on('connect_error', ({ message }) => this.#refused(message));
    this.listen(socket);
    return this;
  }

  #closeSocket(): void {
    clearTimeout(this.#reconnectTimer);
    if (this.socket) closeSocket(this.socket);
    this.socket = undefined;
  }

  /** Deletes everything of the user. */
  forget(): void {
    vent.trigger('chat:closing');
    this.#closeSocket();
    this.room = '';
  }

  #connected(): void {
    this.socket?.emit('create or join', this.room);
    sessionVars.isConnectingOrConnectedToChatSocket = true;
    vent.trigger('chat:connection');
  }

  #disconnected(reason: string): void {
    sessionVars.isConnectingOrConnectedToChatSocket = false;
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
   * Android stays connected and shows notifications itself, because a message from a browser triggers no push.
   */
  sleep(): void {
    if (device.kind === 'android') return;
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
}
