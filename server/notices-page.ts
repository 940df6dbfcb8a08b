// The page on which a visitor reads what HR has sent to the candidates' phones.
import type { FastifyInstance } from 'fastify';
import { escapeMarkup } from '../src/lib/texts';
import { type SentNotice, sentNotices } from './data/notices';
import type { Service } from './service';

/**
 * Shows the sent notices as one HTML page. Each request reads them again from the service's
 * current store and turns each into an article, so a reload shows what has been added since. The
 * message and the names are escaped before they enter the markup.
 */
const style = `
  body { margin: 0 auto; max-width: 40rem; padding: 2rem 1rem; background: #f3f7fa; color: #17252f;
    font: 1rem/1.5 system-ui, sans-serif }
  h1 { font-size: 1.5rem }
  article { margin-top: 1rem; padding: 1rem 1.25rem; border-radius: 14px; background: #fff;
    box-shadow: 0 8px 24px rgb(19 74 105 / 10%); overflow-wrap: anywhere }
  p { margin: 0 0 .5rem; white-space: pre-wrap }
  small, summary { color: #52636f; font-size: .875rem }`;

function article({ at, way, text, people }: SentNotice): string {
  const names = people.map(({ firstName, lastName }) => `${firstName} ${lastName}`).join(', ');
  // Takes the first name back out of the joined text. Without people, the text and the name are
  // both empty.
  const [first = ''] = names.split(', ');
  // Three people are shown as the first one "and 2 more". The folded part below lists them all.
  const to = people.length > 1 ? `${first} and ${people.length - 1} more` : first;
  return `<article>
  <small>${way}, ${new Date(at).toLocaleTimeString('en-GB')}</small>
  <p>${escapeMarkup(text)}</p>
  <details><summary>To ${escapeMarkup(to)}</summary>${escapeMarkup(names)}</details>
</article>`;
}

export function serveNotices(app: FastifyInstance, service: Service): void {
  app.get('/sent-messages', async (_request, reply) => {
    // Without notices the joined text is empty, which makes the page fall back to its "Nothing
    // yet" sentence.
    const sent = sentNotices(service.store).map(article).join('\n');
    return reply.type('text/html').send(`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>Sent messages</title>
<style>${style}</style>
<h1>What HR has sent to candidates</h1>
${sent || '<p>Nothing yet. HR writes to candidates from "Statistics".</p>'}
</html>`);
  });
}
