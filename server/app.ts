// The stand-in servers. A single process serves the built application and answers its requests.
import { resolve } from 'node:path';
import fastifyStatic from '@fastify/static';
import fastify, { type FastifyInstance } from 'fastify';
import { serveAadhaar } from './aadhaar-gateway';
import { serveChat } from './chat';
import { servePush } from './chat/push';
import { serveVideoPage } from './chat/video';
import { createStore } from './data/store';
import { prepareDelivery } from './delivery';
import { serveDevices } from './device-services';
import { serveDocuments } from './documents';
import { acceptForms } from './forms';
import { serveOperations } from './frames';
import { serveJobPosters } from './job-posters';
import { serveLanguageFiles } from './languages';
import { sendLooseReplies } from './loose-replies';
import { answerPhoneApps, phoneOrigins } from './phone-apps';
import { servePortraits } from './portraits';
import { SavedState } from './saved-state';
import { serveSentMessages } from './sent-messages-page';
import type { Service } from './service';
import { serveStartPages } from './start-pages';
import { serveTestControls } from './test-controls';

export interface ServerOptions {
  /** The folder of the built application. Without it, only the services are available. */
  dist?: string;
  clock?: () => number;
  /** Stores sessions and chats, so that they survive a restart. */
  stateFile?: string;
  /** Sends replies as inconsistent as those of some real servers. */
  loose?: boolean;
  /** Accepts requests from the phone apps, which have other origins. */
  phones?: boolean;
}

export async function createServer({
  dist,
  clock = Date.now,
  stateFile,
  loose,
  phones,
}: ServerOptions = {}): Promise<FastifyInstance> {
  const app = fastify({
    forceCloseConnections: true,
    // URLs in replies need the scheme of the proxy, if there is one on this machine.
    trustProxy: 'loopback',
    // URLs contain file names, which can be long.
    routerOptions: { maxParamLength: 300 },
  });
  const service: Service = {
    store: createStore(clock(), stateFile ? new SavedState(stateFile) : undefined),
    clock,
    loose,
  };

  app.setErrorHandler<Error & { statusCode?: number }>((error, request, reply) => {
    const { url, config } = request.routeOptions;
    // Handlers don't validate requests, so a malformed one causes a TypeError.
    const isMalformed = !!config.operation && error instanceof TypeError;
    const status = error.statusCode ?? (isMalformed ? 400 : 500);
    if (isMalformed || status >= 500) console.error(url, error);
    const message = isMalformed ? 'The request cannot be read' : error.message;
    return reply.code(status).send({ message: status < 500 ? message : 'Internal error' });
  });
  prepareDelivery(app);
  if (phones) answerPhoneApps(app);
  acceptForms(app);
  if (process.env.VELKHR_TEST === '1') serveTestControls(app, service);
  sendLooseReplies(app, service);
  serveOperations(app, service);
  serveDevices(app, service);
  serveDocuments(app, service);
  servePortraits(app, service);
  serveChat(app, service, phones ? phoneOrigins : []);
  servePush(app);
  serveLanguageFiles(app);
  serveJobPosters(app);
  serveSentMessages(app, service);
  serveAadhaar(app, service);

  await app.register(fastifyStatic, { root: resolve(import.meta.dirname, 'pictures'), prefix: '/demo/' });
  await serveVideoPage(app);
  if (dist) {
    serveStartPages(app, dist);
    await app.register(fastifyStatic, { root: dist, decorateReply: false, cacheControl: false });
  }
  return app;
}
