import type { Socket } from 'socket.io';

/** Disconnects a client that sends an invalid message, so that it cannot stop the server. */
export function disconnectOnError<Values extends unknown[]>(
  client: Pick<Socket, 'disconnect'>,
  act: (...values: Values) => void,
): (...values: Values) => void {
  return (...values) => {
    try {
      act(...values);
    } catch (error) {
      console.error('Chat server:', error);
      client.disconnect(true);
    }
  };
}
