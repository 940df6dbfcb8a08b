// One function a request frame. Each does what every caller would otherwise repeat: the offline answer, the
// loader, whose session it is, the envelope, an ended session, the alert for a failure. They resolve with the
// reply, or with nothing once the failure has been shown, and never reject.
import { showAlert } from '../../app/notices';
import { currentPerson, currentRecord } from '../../app/person';
import type { ClassicReply, IdentityField, MicroServiceReply } from '../../contracts/operation';
import {
  type ClassicName,
  type HrName,
  type MicroName,
  operations,
  type Reply,
  type Request,
} from '../../contracts/operations';
import { identityValue } from '../session/identity';
import { invalidToken, showSessionExpired } from '../session/logout';
import { acceptJson, setMicroServiceHeader } from './communication';
import { encryptData } from './envelope';
import { type CallOptions, exchange, inBackground, refusal, withoutAlerts } from './run-request';

export { type CallOptions, inBackground, withoutAlerts };

export async function classic<Name extends ClassicName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions<Reply<Name>> = {},
): Promise<Reply<Name> | undefined> {
  const { identity, plain, aboutCandidate = identity.includes('ApplicantID') } = operations[name];
  const record = JSON.stringify({ ...sessionIdentity(identity), ...request });
  const reply = await exchange<Reply<Name>>(name, options, {
    data: plain ? record : () => encryptData(record),
    // Where the candidate is named, it does not matter whose record is open by then.
    owner: aboutCandidate && !('ApplicantID' in request) ? currentRecord : currentPerson,
  });
  if (!reply || options.keepInvalidToken || reply.Message !== invalidToken) return reply;
  showSessionExpired();
  return undefined;
}

/** A reply without data says that there is none, whatever its message. */
export const dataOf = <Data>(
  reply: ClassicReply<Data> | undefined,
  none: NonNullable<Data>,
): NonNullable<Data> | undefined => reply && (reply.DataList ?? none);

export async function micro<Name extends MicroName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  const { method, bearer, checksCode } = operations[name];
  const reply = await exchange<Reply<Name>>(name, options, {
    method,
    ...(method === 'GET' ? { query: `?${queryOf(request)}` } : { data: JSON.stringify(request) }),
    bearer,
    beforeSend: bearer ? setMicroServiceHeader : acceptJson,
    owner: 'obApplicantId' in request ? currentRecord : undefined,
  });
  const isRefused = reply && (checksCode ? !reply.code : reply.code === 0 && !reply.data);
  return isRefused ? refused(reply, options) : reply;
}

/** A micro-service answers a refusal like a success, with a code that says so. */
function refused<R extends MicroServiceReply>(reply: R, options: CallOptions): R | undefined {
  const { code, message } = reply;
  if (message === invalidToken && !options.keepInvalidToken) showSessionExpired();
  else if (options.keepRefusal) return reply;
  else if (options.failed) options.failed({ ...refusal, responseJSON: { code, message } });
  else showAlert(message ? { text: message } : 'somethingwentwrong');
  return undefined;
}

export async function hr<Name extends HrName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  const record = JSON.stringify(request);
  return exchange<Reply<Name>>(name, options, {
    data: operations[name].envelope ? () => encryptData(record) : record,
  });
}

/** Fields without a value stay out of the address. */
export function queryOf(request: object): string {
  const given = Object.entries(request).filter(([, value]) => value !== undefined);
  return new URLSearchParams(
    given.map(([field, value]) => [field, field === 'AuthToken' ? decoded(value) : value]),
  ).toString();
}

/** Some services hand out tokens that are encoded for an address already. */
function decoded(token: string): string {
  try {
    return decodeURIComponent(token);
  } catch {
    return token;
  }
}

function sessionIdentity(fields: readonly IdentityField[]): Partial<Record<IdentityField, string>> {
  return Object.fromEntries(fields.map((field) => [field, identityValue(field)]));
}
