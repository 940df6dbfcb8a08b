// What all frames do for a request: the offline alert, the loader, ignoring stale replies, error handling, and the
// bearer token of the micro-services.
import { isOnline, networkError } from '../../app/notices';
import { currentPerson } from '../../app/person';
import { showLoader } from '../../app/popups';
import type { ClassicOperation } from '../../contracts/operation';
import { isReadOnly, type OperationName, operations } from '../../contracts/operations';
import type { View } from '../../screen/view';
import { ensureClock } from './clock';
import { communication, type RequestError, type RequestOptions } from './communication';
import { ajaxErrorCall } from './errors';
import { normaliseReply } from './normalise-reply';
import { openRecord } from './open-record';
import { addressOf } from './servers';
import { hasMicroServiceToken, renewToken } from './token';

export interface CallOptions<Reply = unknown> {
  /** False for requests that the user need not wait for. */
  loader?: boolean;
  /** The view that sends the request. Once it is closed, the reply is ignored. */
  view?: Pick<View, 'closed'>;
  /** Replace the usual alerts. */
  offline?: () => void;
  failed?: (error: RequestError) => void;
  /**
   * Returns why a reply is a refusal. Used when HR has opened another record, and the caller does not get the reply.
   */
  refused?: (reply: Reply) => string | undefined;
  /** False to treat a rejected bearer token like any other failure. */
  renew?: boolean;
  /** Returns "Invalid Token" to the caller instead of ending the session. */
  keepInvalidToken?: boolean;
  /** Returns a micro-service's refusal (code 0) to the caller instead of showing it. */
  keepRefusal?: boolean;
}

/** For requests whose failure does not matter to the user. */
export const withoutAlerts = { offline: () => {}, failed: () => {} } satisfies CallOptions;

/** For requests that the user does not know about. */
export const inBackground = { ...withoutAlerts, loader: false } satisfies CallOptions;

export type Answer<R> = { reply: R; error?: undefined } | { error: RequestError };

/**
 * Resolves with the reply, or with nothing once the failure has been shown or the user has cancelled the request.
 * If `owner` returns another value after the request than before, the reply is stale and is ignored.
 */
export async function runRequest<R>(
  name: OperationName,
  options: CallOptions<R>,
  sendRequest: () => Promise<Answer<R> | undefined>,
  owner: () => unknown = currentPerson,
): Promise<R | undefined> {
  if (!isOnline()) return offline(options);
  const requestOwner = owner();
  const record = openRecord();
  let cancel = () => {};
  const cancelled = new Promise<undefined>((resolve) => {
    cancel = () => resolve(undefined);
  });
  const loader = options.loader === false ? undefined : showLoader(isReadOnly(name) ? cancel : undefined);
  const answer = await Promise.race([sendRequest(), cancelled]);
  loader?.close();
  if (!answer) return undefined;
  if (requestOwner !== owner()) {
    const reason = answer.error ? undefined : options.refused?.(answer.reply);
    // Only reports changes that the user has waited for.
    if (loader && !isReadOnly(name) && (answer.error || reason)) record.warn(reason);
    return undefined;
  }
  if (options.view?.closed) return undefined;
  return answer.error ? fail(options, answer.error) : answer.reply;
}

/** Refusals have HTTP status 200. */
export const refusal: RequestError = { status: 200, statusText: '', textStatus: 'refused', errorThrown: '' };

export interface Sending extends Pick<RequestOptions, 'beforeSend' | 'dataType' | 'progress' | 'signal'> {
  method?: 'GET' | 'POST';
  query?: string;
  /** A function if the data has to be encrypted, which needs the servers' clock. */
  data?: string | FormData | (() => string);
  bearer?: boolean;
  /** See `runRequest`. */
  owner?: () => unknown;
}

/** Sends every request to the service's own servers. */
export function exchange<R>(
  name: OperationName,
  options: CallOptions<R>,
  { method = 'POST', query = '', data, bearer, owner, ...details }: Sending,
): Promise<R | undefined> {
  const { aliases } = operations[name] as ClassicOperation;
  const sendRequest = async () => {
    // Stays undefined if the request was cancelled, or not sent because the server is not trusted.
    let answer: Answer<R> | undefined;
    if (typeof data === 'function') await ensureClock();
    await communication[method]({
      ...details,
      url: addressOf(name) + query,
      data: typeof data === 'function' ? data() : data,
      successCallback: (reply: R) => {
        answer = { reply: normaliseReply(reply, aliases) };
      },
      errorCallback: (error) => {
        if (error.textStatus !== 'abort') answer = { error };
      },
    });
    return answer;
  };
  const run = (runOptions: CallOptions<R>) => runRequest(name, runOptions, sendRequest, owner);
  return bearer ? withBearer(options, run) : run(options);
}

/** Fetches a token first if there is none, and retries once with a new one if the service rejects it. */
async function withBearer<R>(
  options: CallOptions<R>,
  run: (options: CallOptions<R>) => Promise<R | undefined>,
): Promise<R | undefined> {
  if (!isOnline()) return offline(options);
  if (!hasMicroServiceToken() && !(await renew(options))) return undefined;
  let refusal: RequestError | undefined;
  const failed = (error: RequestError) => {
    if (error.status === 401 && options.renew !== false) refusal = error;
    else fail(options, error);
  };
  const reply = await run({ ...options, failed });
  if (!refusal) return reply;
  return (await renew(options, refusal)) ? run(options) : undefined;
}

const unauthorized: RequestError = { status: 401, statusText: '', textStatus: 'error', errorThrown: '' };

/** If the caller handles failures itself, it also gets a failed renewal. */
async function renew(options: CallOptions<never>, refusal = unauthorized): Promise<boolean> {
  const person = currentPerson();
  const silent = !!options.failed;
  const renewal = await renewToken({ silent, loader: options.loader });
  if (renewal === 'failed' && silent && person === currentPerson() && !options.view?.closed)
    fail(options, refusal);
  return renewal === 'renewed';
}

function offline(options: CallOptions<never>): undefined {
  (options.offline ?? networkError)();
}

function fail(options: CallOptions<never>, error: RequestError): undefined {
  (options.failed ?? ajaxErrorCall)(error);
}
