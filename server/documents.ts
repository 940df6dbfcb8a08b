// Serves personal files. Links to them work without a token, so they cannot be guessed. They stay in the browser's
// history, so those that were requested by a logged-in user stop working after the logout.
import { randomUUID } from 'node:crypto';
import type { FastifyInstance } from 'fastify';
import type { Call } from './call';
import { perStore } from './data/store';
import type { Service } from './service';
import { findSession, type Session } from './sessions';

export interface StoredFile {
  name: string;
  type: string;
  content: Buffer;
}

const files = perStore(() => new Map<string, { file: StoredFile; session?: Session }>());

/** Without a session, the link does not expire. Photos are published this way. */
type Publisher = Pick<Call, 'store' | 'origin'> & { session?: Session };

/** Returns a link to the file. */
export function publish({ store, origin, session }: Publisher, file: StoredFile): string {
  const id = randomUUID();
  files(store).set(id, { file, session });
  return `${origin}/documents/${id}/${encodeURIComponent(file.name)}`;
}

export function serveDocuments(app: FastifyInstance, service: Service): void {
  const config = { personal: true };
  app.get<{ Params: { id: string } }>('/documents/:id/:name', { config }, async ({ params }, reply) => {
    const { store, clock } = service;
    const { file, session } = files(store).get(params.id) ?? {};
    if (!file || (session && !findSession(store, clock(), session.token))) return reply.callNotFound();
    return reply.type(file.type).send(file.content);
  });
}
