// How answers travel: compressed, kept by browsers as long as they hold, and in no other site's frames.
import { Readable, type Transform } from 'node:stream';
import { constants, createBrotliCompress, createGzip } from 'node:zlib';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';

declare module 'fastify' {
  interface FastifyContextConfig {
    /** Papers and pictures of people: whoever uses the browser next finds none of them. */
    personal?: boolean;
  }
}

const compressible = /^text\/|json|javascript|svg|wasm/;
const worthCompressing = 1024;

export function prepareDelivery(app: FastifyInstance): void {
  app.addHook('onSend', async (request, reply, payload) => {
    const type = String(reply.getHeader('content-type') ?? '');
    reply.header('x-content-type-options', 'nosniff');
    reply.header('referrer-policy', 'strict-origin-when-cross-origin');
    reply.header('cache-control', cacheControl(request, reply));
    // All else that pages may do stands in them; this rule counts as a header only.
    if (type.startsWith('text/html')) reply.header('content-security-policy', "frame-ancestors 'self'");
    return compressible.test(type) ? compress(request, reply, payload) : payload;
  });
}

function cacheControl({ url, routeOptions }: FastifyRequest, { statusCode }: FastifyReply): string {
  const { operation, personal } = routeOptions.config;
  // A "not found" that is kept would outlive the release that mends it.
  if (operation || personal || statusCode >= 400) return 'no-store';
  // The build puts a digest of their content into the names of these files.
  if (url.startsWith('/assets/')) return 'public, max-age=31536000, immutable';
  return 'no-cache';
}

function compress(request: FastifyRequest, reply: FastifyReply, payload: unknown): unknown {
  const encoding = ['br', 'gzip'].find((name) => request.headers['accept-encoding']?.includes(name));
  const size = typeof payload === 'string' ? payload.length : Number(reply.getHeader('content-length'));
  reply.header('vary', 'accept-encoding');
  if (!encoding || size < worthCompressing || reply.statusCode !== 200 || request.method === 'HEAD')
    return payload;
  const source = payload instanceof Readable ? payload : Readable.from([payload]);
  reply.header('content-encoding', encoding).removeHeader('content-length');
  return source.pipe(compressor(encoding));
}

function compressor(encoding: string): Transform {
  if (encoding === 'gzip') return createGzip();
  return createBrotliCompress({ params: { [constants.BROTLI_PARAM_QUALITY]: 5 } });
}
