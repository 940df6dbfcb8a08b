// Serves the start pages with a mark that makes the application use the stand-ins, whatever servers it was built for.
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { FastifyInstance } from 'fastify';

const pages = {
  '/': 'index.html',
  '/index.html': 'index.html',
  '/android.html': 'android.html',
  '/ios.html': 'ios.html',
};

export function serveStartPages(app: FastifyInstance, dist: string): void {
  for (const [url, file] of Object.entries(pages)) {
    app.get(url, async (_request, reply) => {
      const html = await readFile(join(dist, file), 'utf8');
      return (
        reply
          .type('text/html; charset=utf-8')
          // Prevents a website that has opened the application from navigating its window.
          .header('cross-origin-opener-policy', 'same-origin-allow-popups')
          .send(html.replace(/<meta charset[^>]*>/, '$&<meta name="demonstration">'))
      );
    });
  }
}
