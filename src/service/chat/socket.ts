// Opens the connection to the chat server. The socket client is only loaded when the chat first connects.
import type { Socket } from 'socket.io-client';
import { urls } from '../../config/urls';
import type { ChatToClient, ChatToServer } from '../../contracts/chat';
import { identityValue } from '../session/identity';

export type ChatSocket = Socket<ChatToClient, ChatToServer>;

let connect: typeof import('socket.io-client').io | undefined;

export async function loadSocketFile(): Promise<void> {
  connect ??= (await import('socket.io-client')).io;
}

/**
 * `socket.close()` would announce that the client leaves, and the server ignores what it reads together with that, such as
 * the end of a call.
 */
export function closeSocket(socket: ChatSocket): void {
  socket.off();
  socket.io.reconnection(false);
  if (socket.io.engine.id) socket.io.engine.close();
  else stopConnecting(socket);
}

/**
 * The socket client leaves attempts open that it has given up. On a line that was dead for a while they may never end, and
 * browsers connect to a server only once at a time.
 */
const stopConnecting = (socket: ChatSocket): void => void socket.io.engine.transport.close();

/** Returns undefined before the socket client has been loaded. */
export function openSocket(): ChatSocket | undefined {
  const socket: ChatSocket | undefined = connect?.(urls.baseUrls.LIVE_CHAT_SERVER, {
    transports: ['websocket', 'polling'],
    tryAllTransports: true,
    forceNew: true,
    timeout: 10_000,
    // A function, so that every reconnect uses the current token.
    auth: (show) => show({ token: identityValue('AuthToken') }),
  });
  socket?.on('connect_error', () => stopConnecting(socket));
  for (const event of ['ipaddr', 'created', 'joined', 'ready', 'log'] as const) {
    socket?.on(event, (text: string) => console.info('Chat server:', event, text));
  }
  if (/localhost|127\.0\.0/.test(location.hostname)) socket?.emit('ipaddr');
  return socket;
}
