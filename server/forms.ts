// Parses submitted forms, with or without files.
import multipart from '@fastify/multipart';
import type { FastifyError, FastifyInstance, FastifyRequest } from 'fastify';

/**
 * Larger files are truncated instead of rejected, so the limit must exceed that of every handler. The handlers then
 * reject the file for its size.
 */
const limits = { fileSize: 64 * 2 ** 20 + 1, files: 2, fields: 10 };

export function acceptForms(app: FastifyInstance): void {
  // Plain HTML forms, without a script.
  app.addContentTypeParser(
    'application/x-www-form-urlencoded',
    { parseAs: 'string' },
    async (_request: FastifyRequest, body: string) => Object.fromEntries(new URLSearchParams(body)),
  );
  void app.register(multipart, { throwFileSizeLimit: false, limits });
}

export async function readForm(request: FastifyRequest): Promise<Record<string, unknown>> {
  if (!request.isMultipart()) return Object(request.body);
  const fields: Record<string, unknown> = {};
  try {
    for await (const part of request.parts()) {
      fields[part.fieldname] =
        part.type === 'file'
          ? new File([new Uint8Array(await part.toBuffer())], part.filename, { type: part.mimetype })
          : part.value;
    }
  } catch (error) {
    // An incomplete form is a client error.
    throw Object.assign(error as Error, { statusCode: (error as FastifyError).statusCode ?? 400 });
  }
  return fields;
}
