// CORS headers for the phone apps, which include their pages and therefore send requests from other origins. Only used
// if the server accepts connections from other devices.
import type { FastifyInstance } from 'fastify';

/** Android apps use the first one if they were built for the demonstration, otherwise the second. */
export const phoneOrigins = ['http://localhost', 'https://localhost', 'capacitor://localhost'];

export function answerPhoneApps(app: FastifyInstance): void {
  app.addHook('onRequest', async ({ method, headers }, reply) => {
    if (!phoneOrigins.includes(headers.origin ?? '')) return;
    reply.headers({
      'access-control-allow-origin': headers.origin,
      'access-control-allow-headers': headers['access-control-request-headers'],
      'access-control-expose-headers': 'Date',
      vary: 'origin',
    });
    if (method === 'OPTIONS') await reply.code(204).send();
  });
}
