// The line to the chat server. Its client is a file of its own, which comes with the first chat.
import type { Socket } from 'socket.io-client';
import { urls } from '../../config/urls';
import type { ChatToClient, ChatToServer } from '../../contracts/chat';
import { identityValue } from '../session/identity';

export type ChatSocket = Socket<ChatToClient, ChatToServer>;

let connect: typeof import('socket.io-client').io | undefined;

export async function loadSocketFile(): Promise<void> {
  connect ??= (await import('socket.io-client')).io;
}

/** Nothing before the client's file has loaded. */
export function openSocket(): ChatSocket | undefined {
  const socket: ChatSocket | undefined = connect?.(urls.baseUrls.LIVE_CHAT_SERVER, {
    transports: ['websocket', 'polling'],
    tryAllTransports: true,
    forceNew: true,
    // Asked for with every attempt. The server lets nobody into a room without it.
    auth: (show) => show({ token: identityValue('AuthToken') }),
  });
  for (const event of ['ipaddr', 'created', 'joined', 'ready', 'log'] as const) {
    socket?.on(event, (text: string) => console.info('Chat server:', event, text));
  }
  if (/localhost|127\.0\.0/.test(location.hostname)) socket?.emit('ipaddr');
  return socket;
}
