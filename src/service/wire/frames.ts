// One function for each kind of service ("frame"). They handle everything that requests have in common: the offline
// alert, loader, session identity, encryption, expired sessions, refusals and errors. They resolve with the reply if
// the service has said yes, or with nothing once an error has been shown, and never reject.
import type { ClassicOperation, ClassicReply, MicroOperation } from '../../contracts/operation';
import {
  type ClassicName,
  type HrName,
  type MicroName,
  operations,
  type Reply,
  type Request,
} from '../../contracts/operations';
import { identityValue } from '../session/identity';
import { meansNone } from './check-reply';
import { acceptJson, setMicroServiceHeader } from './communication';
import { encryptData } from './envelope';
import { type CallOptions, exchange, inBackground, withoutAlerts } from './run-request';

export { type CallOptions, inBackground, withoutAlerts };

export async function classic<Name extends ClassicName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  const operation: ClassicOperation = operations[name];
  const { identity, plain } = operation;
  const record = JSON.stringify({ ...sessionIdentity(operation), ...request });
  return exchange<Reply<Name>>(name, request, options, {
    data: plain ? record : () => encryptData(record),
    ofRecord: identity.includes('ApplicantID'),
  });
}

/** The reply's data, or `none` if the reply has no data. */
export const dataOf = <Data>(
  reply: ClassicReply<Data> | undefined,
  none: NonNullable<Data>,
): NonNullable<Data> | undefined => reply && (reply.DataList ?? none);

/** The rows of a list. A message in place of the list may say that there are none; any other message is no answer. */
export const rowsOf = <Row>(reply: ClassicReply<readonly Row[]> | undefined): readonly Row[] | undefined =>
  reply && (reply.DataList ?? (reply.Message && !meansNone(reply.Message) ? undefined : []));

export async function micro<Name extends MicroName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  const { method, bearer }: MicroOperation = operations[name];
  return exchange<Reply<Name>>(name, request, options, {
    method,
    ...(method === 'GET' ? { query: `?${queryOf(request)}` } : { data: JSON.stringify(request) }),
    bearer,
    beforeSend: bearer ? setMicroServiceHeader : acceptJson,
  });
}

export async function hr<Name extends HrName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  const record = JSON.stringify(request);
  return exchange<Reply<Name>>(name, request, options, {
    data: operations[name].envelope ? () => encryptData(record) : record,
  });
}

/** Omits fields without a value. */
export function queryOf(request: object): string {
  const given = Object.entries(request).filter(([, value]) => value !== undefined);
  return new URLSearchParams(
    given.map(([field, value]) => [field, field === 'AuthToken' ? decoded(value) : value]),
  ).toString();
}

/** Some services issue tokens that are already URL-encoded. */
function decoded(token: string): string {
  try {
    return decodeURIComponent(token);
  } catch {
    return token;
  }
}

function sessionIdentity({ identity, codesInCapitals }: ClassicOperation): Record<string, string> {
  return Object.fromEntries(
    identity.map((field) => {
      const value = identityValue(field);
      return [field, codesInCapitals && field !== 'AuthToken' ? value.toUpperCase() : value];
    }),
  );
}
