// The phone apps bring their pages along, so their requests come from other origins. Whoever lets other devices in has
// the demonstration answer those too.
import type { FastifyInstance } from 'fastify';

/** Android's is the first when the app was made for the demonstration, and the second otherwise. */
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
