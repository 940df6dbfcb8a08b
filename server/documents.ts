// Papers of one person. Their addresses cannot be guessed, as they open without a token. A browser remembers them: what
// somebody asks for with a login opens until the logout.
import { randomUUID } from 'node:crypto';
import type { FastifyInstance } from 'fastify';
import type { Call } from './call';
import { perStore } from './data/store';
import type { Service } from './service';
import { findSession, type Session } from './sessions';

export interface Paper {
  name: string;
  type: string;
  content: Buffer;
}

const papers = perStore(() => new Map<string, { paper: Paper; session?: Session }>());

/** Without a session it is for everybody who may see the person, such as a photo. */
type Publisher = Pick<Call, 'store' | 'origin'> & { session?: Session };

/** Keeps a paper and gives the address that opens it. */
export function publish({ store, origin, session }: Publisher, paper: Paper): string {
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
