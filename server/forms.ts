// Reads what a form carries: texts as texts, files as files.
import multipart from '@fastify/multipart';
import type { FastifyInstance, FastifyRequest } from 'fastify';

/** Past this nothing is read; what a subject accepts of it is its own affair. */
const hardLimit = 64 * 2 ** 20;

export function acceptForms(app: FastifyInstance): void {
  // As pages send them that have no script.
  app.addContentTypeParser(
    'application/x-www-form-urlencoded',
    { parseAs: 'string' },
    async (_request: FastifyRequest, body: string) => Object.fromEntries(new URLSearchParams(body)),
  );
  void app.register(multipart, { throwFileSizeLimit: false, limits: { fileSize: hardLimit, files: 5 } });
}

export async function readForm(request: FastifyRequest): Promise<Record<string, unknown>> {
  if (!request.isMultipart()) return Object(request.body);
  const fields: Record<string, unknown> = {};
  for await (const part of request.parts()) {
    fields[part.fieldname] =
      part.type === 'file'
        ? new File([new Uint8Array(await part.toBuffer())], part.filename, { type: part.mimetype })
        : part.value;
  }
  return fields;
}
