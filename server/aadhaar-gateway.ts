// The pages of the e-KYC gateway. They ask for a one-time password, then redirect to the application with an id for the
// person's record. Another page has the QR codes of the people in the demonstration.
import { randomUUID } from 'node:crypto';
import type { FastifyInstance, FastifyReply } from 'fastify';
import encodeQR from 'qr';
import { urls } from '../src/config/urls';
import { sha256Hex } from '../src/lib/ciphers';
import { escapeMarkup, isWebAddress } from '../src/lib/texts';
import { aadhaarCode, identities } from './data/identities';
import { perStore } from './data/store';
import { requestCode, useCode } from './one-time-codes';
import { plainPage } from './plain-page';
import type { Service } from './service';

/**
 * What the first request supplied, kept until the one-time password arrives. `verified` starts as
 * false and turns true once the right password is entered.
 */
interface Attempt {
  aadhaarId: string;
  requestId: string;
  successUrl: string;
  failureUrl: string;
  verified: boolean;
}

/**
 * Keyed by the uuid in the form's hidden field, so the second request finds the addresses without
 * the browser sending them again.
 */
export const attempts = perStore(() => new Map<string, Attempt>());

const style = `
  body { max-width: 24rem }
  input, button, a { box-sizing: border-box; display: block; width: 100%; min-height: 44px; margin-top: 1rem;
    padding: .6rem 1rem; border: 1px solid #7b919f; border-radius: 14px; font: inherit; text-align: center }
  button { border: 0; background: #1d6790; color: #fff; font-weight: 600 }
  a { border: 0; color: #1d6790 }
  [role=alert] { color: #b3261e }
  svg { display: block; margin: 1rem auto; width: min(100%, 18rem) }`;

/**
 * Inserts title and content as markup, so callers must escape whatever comes from a request.
 */
const page = (reply: FastifyReply, title: string, content: string) =>
  reply.type('text/html').send(plainPage(title, style, `<h1>${title}</h1>${content}`));

/**
 * An empty `fault` adds no alert, because '' && ... is ''. The uuid needs no escaping: both
 * callers pass one that randomUUID made, the second after finding it in the map.
 */
const codePage = (reply: FastifyReply, uuid: string, { aadhaarId, failureUrl }: Attempt, fault = '') =>
  page(
    reply,
    'Aadhaar e-KYC',
    `<p>We have sent a one-time password to the mobile number of Aadhaar ${escapeMarkup(aadhaarId)}.</p>
<form method="post" action="/kua/otp">
  <input type="hidden" name="uuid" value="${uuid}">
  <input name="otp" inputmode="numeric" autocomplete="one-time-code" aria-label="One-time password" autofocus>
  ${fault && `<p role="alert">${fault}</p>`}
  <button>Continue</button>
</form>
<a href="${escapeMarkup(failureUrl)}">Cancel</a>`,
  );

type Fields = Partial<Record<string, string>>;

export function serveAadhaar(app: FastifyInstance, service: Service): void {
  const { saCode, salt } = urls.aadhaarConfig;
  // A function, so that each request reads the clock again instead of keeping the time at which
  // the server started.
  const context = () => ({ store: service.store, now: service.clock() });

  app.post<{ Body: Fields | null }>('/kua/_init', async ({ body }, reply) => {
    const { aadhaarId = '', requestId = '', successUrl = '', failureUrl = '', ...sent } = body ?? {};
    // The client must join the same four values in the same order. A missing field counts as an
    // empty string, so it leads to a different hash instead of an exception.
    const hash = await sha256Hex([saCode, aadhaarId, requestId, salt].join('|'));
    const isValid =
      sent.saCode === saCode && sent.hash === hash && [successUrl, failureUrl].every(isWebAddress);
    if (!isValid)
      return page(
        reply.code(403),
        'Aadhaar e-KYC',
        '<p>This request does not come from a registered client.</p>',
      );
    // An unknown number ends here: no attempt is stored and no password is requested.
    if (!identities.some(({ aadhaar }) => aadhaar === aadhaarId)) {
      const known = identities.map(({ aadhaar, name }) => `${aadhaar} (${name})`).join(' and ');
      return page(
        reply,
        'Aadhaar e-KYC',
        `<p>This number does not exist. The demonstration has ${known}.</p><a href="${escapeMarkup(failureUrl)}">Back</a>`,
      );
    }
    const uuid = randomUUID();
    const attempt = { aadhaarId, requestId, successUrl, failureUrl, verified: false };
    attempts(service.store).set(uuid, attempt);
    // The name after the context must be the same as in the call of useCode below, otherwise the
    // password would not be found.
    requestCode(context(), `aadhaar ${aadhaarId}`);
    return codePage(reply, uuid, attempt);
  });

  app.post<{ Body: Fields | null }>('/kua/otp', async ({ body }, reply) => {
    const { uuid = '', otp } = body ?? {};
    const attempt = attempts(service.store).get(uuid);
    if (!attempt)
      return page(reply.code(404), 'Aadhaar e-KYC', '<p>This page has expired. Please start again.</p>');
    // The attempt stays in the map after a wrong password, so the same form can be sent again with
    // its uuid.
    if (!useCode(context(), `aadhaar ${attempt.aadhaarId}`, otp?.trim()))
      return codePage(reply, uuid, attempt, 'This one-time password is wrong.');
    attempt.verified = true;
    const answer = new URLSearchParams({ uuid, requestId: attempt.requestId });
    // The answer is appended without a separator, so `successUrl` must already end in one: "...?"
    // becomes "...?uuid=...&requestId=...". Status 303 makes the browser follow with GET rather
    // than repeat the POST.
    return reply.redirect(new URL(attempt.successUrl + answer).href, 303);
  });

  // The application closes this window as soon as the page loads.
  app.get('/preonboarding/index.html', async (_request, reply) =>
    page(reply, 'Aadhaar e-KYC', '<p>You can close this window.</p>'),
  );

  // Encodes the same text for each person that aadhaarCode provides, as an SVG within the page, so
  // no image has to be served separately.
  app.get('/aadhaar-letters', async (_request, reply) =>
    page(
      reply,
      'Aadhaar letters to scan',
      identities
        .map(
          (person) =>
            `<article><strong>${person.name}</strong>${encodeQR(aadhaarCode(person), 'svg')}</article>`,
        )
        .join(''),
    ),
  );
}
