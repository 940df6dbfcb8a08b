// One person's line to the server.
import type { Socket } from 'socket.io';

/** Anything can come over a line. Whoever sends what cannot be read loses it, and nobody else does. */
export function orHangUp<Values extends unknown[]>(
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
