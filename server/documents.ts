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

const papers = perStore(() => new Map<string, { paper: StoredFile; session?: Session }>());

/** Without a session, the link does not expire. Photos are published this way. */
type Publisher = Pick<Call, 'store' | 'origin'> & { session?: Session };

/** Returns a link to the file. */
export function publish({ store, origin, session }: Publisher, paper: StoredFile): string {
  const id = randomUUID();
  papers(store).set(id, { paper, session });
  return `${origin}/documents/${id}/${encodeURIComponent(paper.name)}`;
}

export function serveDocuments(app: FastifyInstance, service: Service): void {
  const config = { personal: true };
  app.get<{ Params: { id: string } }>('/documents/:id/:name', { config }, async ({ params }, reply) => {
    const { store, clock } = service;
    const { paper, session } = papers(store).get(params.id) ?? {};
    if (!paper || (session && !findSession(store, clock(), session.token))) return reply.callNotFound();
    return reply.type(paper.type).send(paper.content);
  });
}
