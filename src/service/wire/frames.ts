// One function a request frame. Each does what every caller would otherwise repeat: the offline answer, the
// loader, whose session it is, the envelope, an ended session, the alert for a failure. They resolve with the
// reply, or with nothing once the failure has been shown, and never reject.
import { showAlert } from '../../app/notices';
import { currentPerson, currentRecord } from '../../app/person';
import { settings } from '../../config/settings';
import { serviceAddress, urls } from '../../config/urls';
import type { IdentityField, MicroServiceReply } from '../../contracts/operation';
import {
  type ClassicName,
  type HrName,
  type MicroName,
  type OperationName,
  operations,
  type Reply,
  type Request,
} from '../../contracts/operations';
import { identityValue } from '../session/identity';
import { invalidToken, tellSessionOver } from '../session/logout';
import {
  type Answer,
  accompany,
  type CallOptions,
  inBackground,
  withBearer,
  withoutAlerts,
} from './accompany';
import { clockRead } from './clock';
import { acceptJson, communication, setMicroServiceHeader } from './communication';
import { encryptData } from './envelope';
import type { RequestError } from './http';

export { type CallOptions, inBackground, withoutAlerts };

interface Sending {
  name: OperationName;
  method: 'GET' | 'POST';
  url: string;
  /** An envelope is sealed when the servers' clock is known. */
  data?: string | (() => string);
  /** Named for micro-services only. */
  bearer?: boolean;
  /** Whom the reply is for: by the time it comes, that may be somebody else. */
  owner?: () => unknown;
}

export async function classic<Name extends ClassicName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  const { base, identity, plain, aboutCandidate = identity.includes('ApplicantID') } = operations[name];
  const record = JSON.stringify({ ...sessionIdentity(identity), ...request });
  const reply = await exchange<Reply<Name>>(options, {
    name,
    method: 'POST',
    url: serviceAddress(settings.server_name, base, urls.urlFunction[name]),
    data: plain ? record : () => encryptData(record),
    // Where the candidate is named, it does not matter whose record is open by then.
    owner: aboutCandidate && !('ApplicantID' in request) ? currentRecord : currentPerson,
  });
  if (!reply || options.keepInvalidToken || reply.Message !== invalidToken) return reply;
  tellSessionOver();
  return undefined;
}

export async function micro<Name extends MicroName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  const { base, method, bearer } = operations[name];
  const address = serviceAddress(settings.mrec_server, base, urls.urlFunction[name]);
  const sending: Sending = {
    name,
    method,
    url: method === 'GET' ? `${address}?${queryOf(request)}` : address,
    data: method === 'POST' ? JSON.stringify(request) : undefined,
    bearer,
    owner: 'obApplicantId' in request ? currentRecord : undefined,
  };
  const ask = (asking: CallOptions) => exchange<Reply<Name>>(asking, sending);
  const reply = await (bearer ? withBearer(options, ask) : ask(options));
  return reply && Number(reply.code) === 0 ? refused(reply, options) : reply;
}

/** A micro-service answers a refusal like a success, with a code that says so. */
function refused<R extends MicroServiceReply>(reply: R, options: CallOptions): R | undefined {
  const { code, message } = reply;
  if (message === invalidToken && !options.keepInvalidToken) tellSessionOver();
  else if (options.keepRefusal) return reply;
  else if (options.failed) options.failed({ ...refusal, responseJSON: { code, message } });
  else showAlert(message ? { text: message } : 'somethingwentwrong');
  return undefined;
}

const refusal: RequestError = { status: 200, statusText: '', textStatus: 'refused', errorThrown: '' };

export async function hr<Name extends HrName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  const record = JSON.stringify(request);
  return exchange<Reply<Name>>(options, {
    name,
    method: 'POST',
    url: serviceAddress(settings.production_server, '_server_new', urls.urlFunctionNew[name]),
    data: operations[name].envelope ? () => encryptData(record) : record,
  });
}

function exchange<R>(options: CallOptions, sending: Sending): Promise<R | undefined> {
  const { name, method, url, data, bearer, owner } = sending;
  const ask = async () => {
    // A request that was never sent, for want of a trusted server, has no outcome.
    let answer: Answer<R> | undefined;
    if (typeof data === 'function') await clockRead();
    await communication[method]({
      url,
      data: typeof data === 'function' ? data() : data,
      beforeSend: bearer === undefined ? undefined : bearer ? setMicroServiceHeader : acceptJson,
      successCallback: (reply: R) => {
        answer = { reply };
      },
      errorCallback: (error) => {
        answer = { error };
      },
    });
    return answer;
  };
  return accompany(name, options, ask, owner);
}

/** Fields without a value stay out of the address. */
export function queryOf(request: object): string {
  const given = Object.entries(request).filter(([, value]) => value !== undefined);
  return new URLSearchParams(given).toString();
}

function sessionIdentity(fields: readonly IdentityField[]): Partial<Record<IdentityField, string>> {
  return Object.fromEntries(fields.map((field) => [field, identityValue(field)]));
}
