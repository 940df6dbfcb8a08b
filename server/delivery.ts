// Compression, caching and security headers for all responses.
import { Readable, type Transform } from 'node:stream';
import { constants, createBrotliCompress, createGzip } from 'node:zlib';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';

declare module 'fastify' {
  interface FastifyContextConfig {
    /** Personal documents and photos, which must not stay in the browser's cache. */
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
    // The other rules are in the pages themselves, but browsers accept this one only as a header.
    if (type.startsWith('text/html')) reply.header('content-security-policy', "frame-ancestors 'self'");
    return compressible.test(type) ? compress(request, reply, payload) : payload;
  });
}

function cacheControl({ url, routeOptions }: FastifyRequest, { statusCode }: FastifyReply): string {
  const { operation, personal } = routeOptions.config;
  // A cached "not found" would remain after a new release has fixed it.
  if (operation || personal || statusCode >= 400) return 'no-store';
  // These file names contain a hash of their content.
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
