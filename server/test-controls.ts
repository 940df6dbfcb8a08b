// Endpoints for the browser tests. They can make requests fail, change the time, enable loose replies, reset the data
// and list all requests.
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { createStore } from './data/store';
import { eventLog } from './device-services';
import type { Service } from './service';

interface Fault {
  operation: string;
  /** The HTTP status. */
  status?: number;
  reply?: unknown;
  /** Never replies. */
  hang?: boolean;
  /** How many requests fail. The default is 1. */
  times?: number;
}

export function serveTestControls(app: FastifyInstance, service: Service): void {
  let faults: Fault[] = [];
  let calls: FastifyRequest[] = [];
  const { clock, loose } = service;

  app.addHook('preHandler', async (request, reply) => {
    const { operation } = request.routeOptions.config;
    if (!operation) return;
    calls.push(request);
    const fault = faults.find((row) => row.operation === operation && row.times !== 0);
    if (!fault) return;
    fault.times = (fault.times ?? 1) - 1;
    if (fault.hang) return reply.hijack();
    return reply.code(fault.status ?? 200).send(fault.reply ?? {});
  });

  app.post<{ Body: Fault }>('/__test/fault', async ({ body }) => {
    faults.push(body);
    return {};
  });

  app.post<{ Body: { ahead: number } }>('/__test/clock', async ({ body }) => {
    service.clock = () => clock() + body.ahead;
    return {};
  });

  app.post<{ Body: { loose: boolean } }>('/__test/answers', async ({ body }) => {
    service.loose = body.loose;
    return {};
  });

  // Clients take the time from this header.
  app.addHook('onSend', async (_request, reply) => {
    reply.header('date', new Date(service.clock()).toUTCString());
  });

  app.post('/__test/reset', async () => {
    Object.assign(service, { clock, loose });
    const { savedState } = service.store;
    savedState?.clear();
    service.store = createStore(service.clock(), savedState);
    faults = [];
    calls = [];
    return {};
  });

  app.get('/__test/calls', async () =>
    calls.map(({ routeOptions, identity, fields }) => ({
      operation: routeOptions.config.operation,
      identity,
      fields,
    })),
  );

  app.get('/__test/events', async () => eventLog(service.store));
}
