// The push service, which notifies chat users who are offline.
import type { FastifyInstance } from 'fastify';
import { deployment } from '../../src/config/deployment';
import { urls } from '../../src/config/urls';

interface PushRequest {
  app_id?: string;
  include_external_user_ids?: string[];
}

export function servePush(app: FastifyInstance): void {
  // The base is used only if the configured address is relative. Either way, only the path becomes
  // the route.
  const { pathname } = new URL(urls.baseUrls.PUSH_NOTIFICATIONS, 'http://localhost');
  app.post<{ Body: PushRequest | null }>(
    pathname,
    { config: { operation: 'PushNotification' } },
    async ({ body, headers }, reply) => {
      // A missing header or a null body makes this false, so such requests get the 403 reply too.
      const known =
        headers.authorization?.trim() === `Basic ${deployment.pushRestKey}`.trim() &&
        body?.app_id === deployment.pushApplicationId;
      if (!known) return reply.code(403).send({ errors: ['Unknown application or key'] });
      // Nothing is sent; the reply counts the listed ids.
      return { recipients: body.include_external_user_ids?.length ?? 0 };
    },
  );
}
