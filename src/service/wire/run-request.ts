// What every frame does around a request: the offline answer, the loader, whose reply it is, how a failure is told,
// and the bearer token of the micro-services.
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
  /** False for a request that the user need not wait for. */
  loader?: boolean;
  /** The view that asks: once it is closed, the reply is nobody's. */
  view?: Pick<View, 'closed'>;
  /** Take the place of the usual alerts. */
  offline?: () => void;
  failed?: (error: RequestError) => void;
  /** Why a reply is no success: asked when HR has opened another record by then, and the caller hears no more. */
  refused?: (reply: Reply) => string | undefined;
  /** False where a refused bearer token is a failure like any other. */
  renew?: boolean;
  /** Hands "Invalid Token" back to the caller instead of ending the session. */
  keepInvalidToken?: boolean;
  /** Hands a micro-service's refusal (code 0) back to the caller, who tells it in a way of his own. */
  keepRefusal?: boolean;
}

/** Nobody has to hear that it failed: whoever asks can go on without the answer. */
export const withoutAlerts = { offline: () => {}, failed: () => {} } satisfies CallOptions;

/** For what happens behind the scenes: nobody waits for it either. */
export const inBackground = { ...withoutAlerts, loader: false } satisfies CallOptions;

export type Answer<R> = { reply: R; error?: undefined } | { error: RequestError };

/**
 * Resolves with the reply, or with nothing: once the failure has been shown, or the user has left what only reads.
 * `owner` tells whom the reply is for: by the time it comes, that may be somebody else.
 */
export async function runRequest<R>(
  name: OperationName,
  options: CallOptions<R>,
  ask: () => Promise<Answer<R> | undefined>,
  owner: () => unknown = currentPerson,
): Promise<R | undefined> {
  if (!isOnline()) return offline(options);
  const asked = owner();
  const record = openRecord();
  let stopWaiting = () => {};
  const left = new Promise<undefined>((resolve) => {
    stopWaiting = () => resolve(undefined);
  });
  const loader =
    options.loader === false ? undefined : showLoader(isReadOnly(name) ? stopWaiting : undefined);
  const answer = await Promise.race([ask(), left]);
  loader?.close();
  if (!answer) return undefined;
  if (asked !== owner()) {
    const reason = answer.error ? undefined : options.refused?.(answer.reply);
    // Only who was kept waiting by a change expects to hear of it.
    if (loader && !isReadOnly(name) && (answer.error || reason)) record.tell(reason);
    return undefined;
  }
  if (options.view?.closed) return undefined;
  return answer.error ? fail(options, answer.error) : answer.reply;
}

/** What the service refuses, it answers like a success. */
export const refusal: RequestError = { status: 200, statusText: '', textStatus: 'refused', errorThrown: '' };

export interface Sending extends Pick<RequestOptions, 'beforeSend' | 'dataType' | 'progress' | 'signal'> {
  method?: 'GET' | 'POST';
  query?: string;
  /** An envelope is sealed when the servers' clock is known. */
  data?: string | FormData | (() => string);
  bearer?: boolean;
  /** Whom the reply is for: by the time it comes, that may be somebody else. */
  owner?: () => unknown;
}

/** The one road to the service's own servers. */
export function exchange<R>(
  name: OperationName,
  options: CallOptions<R>,
  { method = 'POST', query = '', data, bearer, owner, ...details }: Sending,
): Promise<R | undefined> {
  const { aliases } = operations[name] as ClassicOperation;
  const ask = async () => {
    // A request that was stopped, or never sent for want of a trusted server, has no outcome.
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
  const send = (calling: CallOptions<R>) => runRequest(name, calling, ask, owner);
  return bearer ? withBearer(options, send) : send(options);
}

/** Gets a token first when none is held, and renews it once when the service refuses the one it was sent. */
async function withBearer<R>(
  options: CallOptions<R>,
  ask: (options: CallOptions<R>) => Promise<R | undefined>,
): Promise<R | undefined> {
  if (!isOnline()) return offline(options);
  if (!hasMicroServiceToken() && !(await renew(options))) return undefined;
  let refusal: RequestError | undefined;
  const failed = (error: RequestError) => {
    if (error.status === 401 && options.renew !== false) refusal = error;
    else fail(options, error);
  };
  const reply = await ask({ ...options, failed });
  if (!refusal) return reply;
  return (await renew(options, refusal)) ? ask(options) : undefined;
}

const unauthorized: RequestError = { status: 401, statusText: '', textStatus: 'error', errorThrown: '' };

/** As quiet as the call that needs the token: who handles failures himself hears of this one too. */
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
