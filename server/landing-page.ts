// Where the QR code of a requisition leads: the application's scanner reads the address, a browser shows the page.
import type { FastifyInstance } from 'fastify';
import { requisitions } from './data/requisitions';

/**
 * Registers one GET route for each requisition and answers it with a finished HTML page, whose
 * link opens the application at that position. The pages are built once, at registration, so a
 * later change to a requisition does not reach them.
 */
export function serveLandingPages(app: FastifyInstance): void {
  for (const { company, id, jobTitle, requisitionTitle, location } of requisitions) {
    const page = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${jobTitle}</title>
<style>
  body { font: 18px/1.5 system-ui; max-width: 32rem; margin: 15vh auto; padding: 0 1.5rem; color: #1d2b33 }
  a { display: inline-block; padding: .7rem 1.4rem; border-radius: .6rem; background: #2f6f93; color: #fff; text-decoration: none }
</style>
<h1>${jobTitle}</h1>
<p>${requisitionTitle}, ${location}</p>
<p><a href="/#user_login/qrcoderequisition/${company}/${id}">See the position and apply</a></p>
</html>`;
    // The type has to be set, because Fastify sends a string as plain text otherwise.
    app.get(`/preonboarding/${company}/${id}`, async (_request, reply) => reply.type('text/html').send(page));
  }
}
