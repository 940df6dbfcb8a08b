// Reads what a form carries: texts as texts, files as files.
import multipart from '@fastify/multipart';
import type { FastifyError, FastifyInstance, FastifyRequest } from 'fastify';

/**
 * Past these nothing is read; what a subject accepts of it is its own affair. A file is cut off there: it has to be
 * larger than the largest that anybody accepts.
 */
const limits = { fileSize: 64 * 2 ** 20 + 1, files: 2, fields: 10 };

export function acceptForms(app: FastifyInstance): void {
  // As pages send them that have no script.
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
    // A form that breaks off is its sender's fault.
    throw Object.assign(error as Error, { statusCode: (error as FastifyError).statusCode ?? 400 });
  }
  return fields;
}
