// A page with the messages that HR has sent, since the demonstration cannot deliver them to real phones.
import type { FastifyInstance } from 'fastify';
import { escapeMarkup } from '../src/lib/texts';
import { fullName } from './data/names';
import { type SentNotice, sentNotices } from './data/notices';
import { plainPage } from './plain-page';
import type { Service } from './service';

/**
 * The pre-wrap rule keeps the line breaks of a message, which arrive in the paragraph as plain
 * characters.
 */
const style = `
  body { max-width: 40rem }
  p { margin: 0 0 .5rem; white-space: pre-wrap }
  small, summary { color: #52636f; font-size: .875rem }`;

function article({ at, way, text, people }: SentNotice): string {
  const names = people.map(fullName).join(', ');
  const [first = ''] = names.split(', ');
  // The summary stays short, as the full list is folded below it: three recipients give the first
  // name "and 2 more", a single one just the name.
  const to = people.length > 1 ? `${first} and ${people.length - 1} more` : first;
  return `<article>
  <small>${way}, ${new Date(at).toLocaleTimeString('en-GB')}</small>
  <p>${escapeMarkup(text)}</p>
  <details><summary>To ${escapeMarkup(to)}</summary>${escapeMarkup(names)}</details>
</article>`;
}

export function serveSentMessages(app: FastifyInstance, service: Service): void {
  app.get('/sent-messages', async (_request, reply) => {
    // Reads the store from the service at every request, because a reset by the tests puts a new
    // store there.
    const sent = sentNotices(service.store).map(article).join('\n');
    // Without notices the joined string is empty, and so falsy, which selects this hint.
    const content = sent || '<p>No messages yet. HR can send them from "Statistics".</p>';
    const heading = '<h1>Messages from HR to candidates</h1>';
    return reply.type('text/html').send(plainPage('Sent messages', style, heading + content));
  });
}
