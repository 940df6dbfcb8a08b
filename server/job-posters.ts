// Posters for open positions. Their QR code contains the URL of the page, which the application's scanner also
// recognises.
import type { FastifyInstance } from 'fastify';
import encodeQR from 'qr';
import { companies } from './data/companies';
import { type Requisition, requisitions } from './data/requisitions';
import { plainPage } from './plain-page';

/**
 * Serves a web page for each position, with a QR code and a link into the application. The route
 * takes the company code and job id from the path and looks up the requisition, and poster then
 * builds the page around its address. The page for unknown jobs is built once, when the module
 * loads.
 */
const style = `
  body { min-height: 100dvh; padding: 0; display: grid; place-items: center; background: #e6f1f8; font-size: 1.125rem }
  main { box-sizing: border-box; width: min(100% - 2rem, 26rem); padding: 2.5rem min(2rem, 5vw); border-radius: 14px; background: #fff;
    text-align: center; box-shadow: 0 8px 24px rgb(19 74 105 / 12%) }
  h1 { margin: 1.5rem 0 0; font-size: 2rem; line-height: 1.2 }
  p { margin: .5rem 0 0; color: #52636f }
  svg { display: block; width: min(100%, 11rem); margin: 1.5rem auto }
  /* People who open it on a phone have already scanned the code. */
  @media (max-width: 30rem) { svg, .scan { display: none } }
  a { display: block; margin-top: 1.5rem; padding: .7rem; border-radius: 14px; background: #1d6790; color: #fff;
    font-weight: 600; text-decoration: none }`;

function poster(
  { company: code, id, jobTitle = '', requisitionTitle, location }: Requisition,
  address: string,
) {
  const company = companies.find((known) => known.code === code);
  // The code holds the address of this page, while the link leads straight to the job inside the
  // application.
  return plainPage(
    jobTitle,
    style,
    `<main>
  <img src="${company?.logo}" height="48" alt="${company?.name}">
  <h1>${jobTitle}</h1>
  <p>${requisitionTitle}, ${location}</p>
  ${encodeQR(address, 'svg')}
  <p class="scan">Scan the code to apply on your phone. It takes five minutes.</p>
  <a href="/#user_login/qrcoderequisition/${code}/${id}">View job and apply</a>
</main>`,
  );
}

const unknownJob = plainPage(
  'This job is no longer open',
  style,
  `<main>
  <h1>This job is no longer open</h1>
  <p>It has been filled or withdrawn, or its link is incomplete.</p>
</main>`,
);

export function serveJobPosters(app: FastifyInstance): void {
  app.get<{ Params: { '*': string } }>('/preonboarding/*', async ({ protocol, host, params }, reply) => {
    // Links in messages may end with more than the requisition.
    const [code, id] = params['*'].split(/[/.]/);
    const job = requisitions.find((known) => known.company === code && known.id === id);
    // Set before the branch, because both pages are returned as strings, which Fastify would
    // otherwise send as plain text.
    reply.type('text/html');
    if (!job) return reply.code(404).send(unknownJob);
    // Rebuilt from the two parts, so whatever followed them in the link does not get into the QR
    // code.
    return poster(job, `${protocol}://${host}/preonboarding/${code}/${id}`);
  });
}
