// For the journeys only: makes operations fail or all answers loose, seeds the records again, tells what was called,
// and lets time pass.
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { createStore } from './data/store';
import { eventLog } from './device-services';
import type { Service } from './service';

interface Fault {
  operation: string;
  /** An HTTP status, an answer of one's own, or none at all. */
  status?: number;
  reply?: unknown;
  hang?: boolean;
  /** How many calls fail; one if not told. */
  times?: number;
}

export function openTestDoor(app: FastifyInstance, service: Service): void {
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

  // Clients set their own clock by this header.
  app.addHook('onSend', async (_request, reply) => {
    reply.header('date', new Date(service.clock()).toUTCString());
  });

  app.post('/__test/reset', async () => {
    Object.assign(service, { clock, loose });
    const { kept } = service.store;
    kept?.clear();
    service.store = createStore(service.clock(), kept);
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
