// Papers of one person. Their addresses cannot be guessed, as they open without a token.
import { randomUUID } from 'node:crypto';
import type { FastifyInstance } from 'fastify';
import type { Call } from './call';
import { perStore } from './data/store';
import type { Service } from './service';

export interface Paper {
  name: string;
  type: string;
  content: Buffer;
}

const papers = perStore(() => new Map<string, Paper>());

/** Keeps a paper and gives the address that opens it. */
export function publish({ store, origin }: Pick<Call, 'store' | 'origin'>, paper: Paper): string {
  const id = randomUUID();
  papers(store).set(id, paper);
  return `${origin}/documents/${id}/${encodeURIComponent(paper.name)}`;
}

export function serveDocuments(app: FastifyInstance, service: Service): void {
  app.get<{ Params: { id: string } }>('/documents/:id/:name', async ({ params }, reply) => {
    const paper = papers(service.store).get(params.id);
    if (!paper) return reply.callNotFound();
    return reply.type(paper.type).send(paper.content);
  });
}
