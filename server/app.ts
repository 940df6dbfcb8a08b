// The stand-in servers: one process on one port answers the application's requests and serves its built files.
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
import { Kept } from './kept';
import { serveLandingPages } from './landing-page';
import { serveLanguageFiles } from './languages';
import { answerLoosely } from './loose-answers';
import { serveNotices } from './notices-page';
import { answerPhoneApps, phoneOrigins } from './phone-apps';
import { servePortraits } from './portraits';
import type { Service } from './service';
import { serveStartPages } from './start-pages';
import { openTestDoor } from './test-door';

export interface ServerOptions {
  /** The folder of the built application; without it only the services answer. */
  dist?: string;
  clock?: () => number;
  /** A file in which sessions and chats outlive the process. */
  keep?: string;
  /** Answers as the less tidy of the service's servers do. */
  loose?: boolean;
  /** Answers the phone apps, too. */
  phones?: boolean;
}

export async function createServer({
  dist,
  clock = Date.now,
  keep,
  loose,
  phones,
}: ServerOptions = {}): Promise<FastifyInstance> {
  const app = fastify({
    forceCloseConnections: true,
    // Addresses in replies follow the scheme under which a proxy on this machine is reached.
    trustProxy: 'loopback',
    // Names of files stand in their addresses.
    routerOptions: { maxParamLength: 300 },
  });
  const service: Service = { store: createStore(clock(), keep ? new Kept(keep) : undefined), clock, loose };

  app.setErrorHandler<Error & { statusCode?: number }>((error, request, reply) => {
    const { url, config } = request.routeOptions;
    // Handlers trust the contracts' types, and stumble over a request that does not keep to them.
    const isMalformed = !!config.operation && error instanceof TypeError;
    const status = error.statusCode ?? (isMalformed ? 400 : 500);
    if (isMalformed || status >= 500) console.error(url, error);
    const message = isMalformed ? 'The request cannot be read' : error.message;
    return reply.code(status).send({ message: status < 500 ? message : 'Internal error' });
  });
  prepareDelivery(app);
  if (phones) answerPhoneApps(app);
  acceptForms(app);
  if (process.env.VELKHR_TEST === '1') openTestDoor(app, service);
  answerLoosely(app, service);
  serveOperations(app, service);
  serveDevices(app, service);
  serveDocuments(app, service);
  servePortraits(app, service);
  serveChat(app, service, phones ? phoneOrigins : []);
  servePush(app);
  serveLanguageFiles(app);
  serveLandingPages(app);
  serveNotices(app, service);
  serveAadhaar(app, service);

  await app.register(fastifyStatic, { root: resolve(import.meta.dirname, 'pictures'), prefix: '/demo/' });
  await serveVideoPage(app);
  if (dist) {
    serveStartPages(app, dist);
    await app.register(fastifyStatic, { root: dist, decorateReply: false, cacheControl: false });
  }
  return app;
}
