// One function a request frame. Each does what every caller would otherwise repeat: the offline answer, the
// loader, whose session it is, the envelope, an ended session, the alert for a failure. They resolve with the
// reply, or with nothing once the failure has been shown, and never reject.
import { isOnline, networkError, showAlert } from '../../app/notices';
import { currentPerson, currentRecord } from '../../app/person';
import { showLoader } from '../../app/popups';
import { settings } from '../../config/settings';
import { serviceAddress, urls } from '../../config/urls';
import type { IdentityField, MicroServiceReply } from '../../contracts/operation';
import {
  type ClassicName,
  type HrName,
  type MicroName,
  operations,
  type Reply,
  type Request,
} from '../../contracts/operations';
import type { View } from '../../screen/view';
import { identityValue } from '../session/identity';
import { endSession } from '../session/logout';
import { communication, type RequestError, setMicroServiceHeader } from './communication';
import { encryptData } from './envelope';
import { ajaxErrorCall } from './errors';
import { generateMicroServiceToken, hasMicroServiceToken } from './token';

export interface CallOptions {
  /** False for a request that the user need not wait for. */
  loader?: boolean;
  /** The view that asks: once it is closed, the reply is nobody's. */
  view?: Pick<View, 'closed'>;
  /** Take the place of the usual alerts. */
  offline?: () => void;
  failed?: (error: RequestError) => void;
  /** False where a refused bearer token is a failure like any other. */
  renew?: boolean;
  /** Hands "Invalid Token" back to the caller instead of ending the session. */
  keepInvalidToken?: boolean;
}

interface Sending {
  method: 'GET' | 'POST';
  url: string;
  data?: string;
  bearer?: boolean;
  /** Whom the reply is for: by the time it comes, that may be somebody else. */
  owner?: () => unknown;
}

export async function classic<Name extends ClassicName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  const { base, identity, plain } = operations[name];
  const record = JSON.stringify({ ...sessionIdentity(identity), ...request });
  const reply = await exchange<Reply<Name>>(options, {
    method: 'POST',
    url: serviceAddress(settings.server_name, base, urls.urlFunction[name]),
    data: plain ? record : encryptData(record),
    owner: identity.includes('ApplicantID') ? currentRecord : currentPerson,
  });
  if (!reply || options.keepInvalidToken || reply.Message !== 'Invalid Token') return reply;
  showAlert('sessionExpired', { callBack: () => endSession('Invalid Token') });
  return undefined;
}

/** Gets a token first when none is held, and renews it once when the service refuses the one it was sent. */
export async function micro<Name extends MicroName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  const { base, method, bearer } = operations[name];
  const address = serviceAddress(settings.mrec_server, base, urls.urlFunction[name]);
  const query = method === 'GET' ? `?${new URLSearchParams(request as Record<string, string>)}` : '';
  const sending: Sending = {
    method,
    url: address + query,
    data: method === 'POST' ? JSON.stringify(request) : undefined,
    bearer,
  };
  if (!bearer) return exchange<Reply<Name>>(options, sending);
  if (!isOnline()) return offline(options);
  if (!hasMicroServiceToken() && !(await generateMicroServiceToken())) return undefined;
  let refused = false;
  const failed = (error: RequestError) => {
    refused = error.status === 401 && options.renew !== false;
    if (!refused) fail(options, error);
  };
  const reply = await exchange<Reply<Name>>({ ...options, failed }, sending);
  if (!refused) return reply;
  return (await generateMicroServiceToken()) ? exchange<Reply<Name>>(options, sending) : undefined;
}

export async function hr<Name extends HrName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  const record = JSON.stringify(request);
  return exchange<Reply<Name>>(options, {
    method: 'POST',
    url: serviceAddress(settings.production_server, '_server_new', urls.urlFunctionNew[name]),
    data: operations[name].envelope ? encryptData(record) : record,
  });
}

/** Whether a micro-service reply reports success. */
export function succeeded(reply: MicroServiceReply | undefined): boolean {
  return Number(reply?.code) === 1;
}

async function exchange<R>(options: CallOptions, sending: Sending): Promise<R | undefined> {
  if (!isOnline()) return offline(options);
  const { method, url, data, bearer, owner = currentPerson } = sending;
  const asked = owner();
  const loader = options.loader === false ? undefined : showLoader();
  // A request that was never sent, for want of a trusted server, has no outcome.
  let outcome: () => R | undefined = () => undefined;
  await communication[method]({
    url,
    data,
    beforeSend: bearer ? setMicroServiceHeader : undefined,
    successCallback: (reply: R) => {
      outcome = () => reply;
    },
    errorCallback: (error) => {
      outcome = () => fail(options, error);
    },
  });
  loader?.close();
  return asked === owner() && !options.view?.closed ? outcome() : undefined;
}

function offline(options: CallOptions): undefined {
  (options.offline ?? networkError)();
}

function fail(options: CallOptions, error: RequestError): undefined {
  (options.failed ?? ajaxErrorCall)(error);
}

function sessionIdentity(fields: readonly IdentityField[]): Partial<Record<IdentityField, string>> {
  return Object.fromEntries(fields.map((field) => [field, identityValue(field)]));
}
