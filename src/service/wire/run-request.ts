// What all frames do for a request: the offline alert, the loader, ignoring stale replies, error handling, and the
// bearer token of the micro-services.
import { isOnline, networkError } from '../../app/notices';
import { currentPerson, currentRecord } from '../../app/person';
import { showLoader } from '../../app/popups';
import type { ReplyFormat } from '../../contracts/operation';
import { isReadOnly, type OperationName, operations } from '../../contracts/operations';
import type { View } from '../../screen/view';
import { isExpired, showSessionExpired } from '../session/logout';
import { refusalIn } from './check-reply';
import { ensureClock } from './clock';
import { communication, type RequestError, type RequestOptions } from './communication';
import { ajaxErrorCall } from './errors';
import { isLost, isRefusal } from './http';
import { normaliseReply } from './normalise-reply';
import { rememberRecord } from './remember-record';
import { addressOf } from './servers';
import { hasMicroServiceToken, renewToken } from './token';

export interface CallOptions {
  /** False for requests that the user need not wait for. */
  loader?: boolean;
  /**
   * The view that sends the request. Once it is closed, a read is cancelled and the caller gets no reply. The failure of
   * a change is reported all the same.
   */
  view?: Pick<View, 'closed'> & Partial<Pick<View, 'onceClosed'>>;
  /**
   * The request names its candidate, and the caller knows that the reply is about this one. Otherwise, it is ignored once
   * HR has opened another candidate's record.
   */
  namesCandidate?: boolean;
  /**
   * For reads that the next step depends on: what has become of a change (see `lookUp`), or whether an offer is still open.
   * They cannot be cancelled. Nor can identity checks, which nobody wants to repeat.
   */
  isLookUp?: boolean;
  /** The service may refuse this to the user. So if it rejects the token, the session need not have ended. */
  isOptional?: boolean;
  /** Replace the usual alerts. */
  offline?: () => void;
  failed?: (error: RequestError) => void;
  /** Gets the reason if the service gives one, in place of `failed`. */
  refused?: (reason: string) => void;
  /** Runs for a confirmed change if HR has opened another record, in which case the caller does not get the reply. */
  doneLate?: () => void;
}

/** For requests whose failure does not matter to the user. Nothing may be decided because there was no reply. */
export const withoutAlerts = { offline: () => {}, failed: () => {} } satisfies CallOptions;

/** For requests that the user does not know about. */
export const inBackground = { ...withoutAlerts, loader: false } satisfies CallOptions;

export type Answer<R> = { reply: R; error?: undefined } | { reply?: undefined; error: RequestError };

/**
 * Resolves with the reply if the service has said yes, or with nothing once the failure has been shown or the user has
 * cancelled the request.
 * If `owner` returns another value after the request than before, the reply is stale and is ignored.
 */
export async function runRequest<R>(
  name: OperationName,
  request: object,
  options: CallOptions,
  sendRequest: (signal: AbortSignal) => Promise<Answer<R> | undefined>,
  owner: () => unknown = currentPerson,
): Promise<R | undefined> {
  if (!isOnline()) return offline(options);
  const requestOwner = owner();
  const record = rememberRecord();
  const { signal, ...abort } = abortable();
  const isRead = isReadOnly(name, request);
  const cancel = isRead && !options.isLookUp ? abort.cancel : undefined;
  if (cancel) options.view?.onceClosed?.(cancel);
  const loader = options.loader === false ? undefined : showLoader(cancel);
  const first = await Promise.race([sendRequest(signal), abort.cancelled]);
  // Changes are not repeated, because they may have arrived.
  const isRepeated = isRead && isLost(first?.error) && requestOwner === owner();
  const answer = isRepeated ? await Promise.race([sendRequest(signal), abort.cancelled]) : first;
  loader?.close();
  if (!answer) return undefined;
  const error = answer.error ?? refusalOf(name, request, answer.reply);
  if (!isRead) markUncertain(`${requestOwner} ${name} ${contentOf(request)}`, error);
  if (requestOwner !== owner()) {
    if (!error) options.doneLate?.();
    // Only reports changes that the user has waited for. The next request shows that the session has expired.
    else if (loader && !isRead) record.warn(isExpired(error.reason) ? undefined : error.reason);
    return undefined;
  }
  if (options.view?.closed) return undefined;
  if (isExpired(error?.reason) && !options.isOptional) return void showSessionExpired();
  return error ? fail(options, error) : answer.reply;
}

function abortable() {
  const controller = new AbortController();
  const { signal } = controller;
  const cancelled = new Promise<undefined>((resolve) => {
    signal.addEventListener('abort', () => resolve(undefined));
  });
  return { signal, cancelled, cancel: () => controller.abort() };
}

function refusalOf(name: OperationName, request: object, reply: unknown): RequestError | undefined {
  const reason = refusalIn(name, request, reply);
  return reason === undefined ? undefined : refusal(reason, reply);
}

export const refusal = (reason: string, responseJSON?: unknown): RequestError => ({
  status: 200,
  statusText: '',
  textStatus: 'refused',
  errorThrown: '',
  responseJSON,
  reason,
});

/** Changes that were sent without an answer. The service may refuse to repeat one that has arrived. */
const unanswered = new Set<string>();

function markUncertain(change: string, error?: RequestError): void {
  if (!error) return void unanswered.delete(change);
  // A rejected token is an answer too: nothing has been saved.
  if (!isRefusal(error) && error.status !== 401) unanswered.add(change);
  error.isUncertain = unanswered.has(change);
  error.settle = () => unanswered.delete(change);
}

/** Tells changes apart: that the service refuses one record says nothing about another, whose reply was lost. */
const contentOf = (request: object): string =>
  JSON.stringify(request, (_, value) => (value instanceof File ? [value.name, value.size] : value));

export interface Sending extends Pick<RequestOptions, 'beforeSend' | 'dataType' | 'progress' | 'signal'> {
  method?: 'GET' | 'POST';
  query?: string;
  /** A function if the data has to be encrypted, which needs the servers' clock. */
  data?: string | FormData | (() => string);
  /** The token says whose record the request is about. */
  bearer?: boolean;
  /** Whether the reply is about the candidate whose record is open. */
  ofRecord?: boolean;
}

const isUndecrypted = (reply: unknown): boolean => Object(reply).Message === 'Invalid SyncVal';

/** Sends every request to the service's own servers. */
export async function exchange<R>(
  name: OperationName,
  request: object,
  options: CallOptions,
  { method = 'POST', query = '', data, bearer, ofRecord, ...details }: Sending,
): Promise<R | undefined> {
  const format: ReplyFormat = operations[name];
  const sendRequest = async (signal: AbortSignal) => {
    // Stays undefined if the request was cancelled, or not sent because the server is not trusted.
    let answer: Answer<R> | undefined;
    const send = () =>
      communication[method]({
        signal,
        ...details,
        url: addressOf(name) + query,
        data: typeof data === 'function' ? data() : data,
        successCallback: (reply: R) => {
          answer = { reply: normaliseReply(reply, format) };
        },
        errorCallback: (error) => {
          if (error.textStatus !== 'abort') answer = { error };
        },
      });
    if (typeof data === 'function') await ensureClock();
    await send();
    // Encrypted with another day's date. The reply has set the clock.
    if (isUndecrypted(answer?.reply)) await send();
    const hasFailed = isReadOnly(name, request) && isUndecrypted(answer?.reply);
    return hasFailed ? { error: refusal('') } : answer;
  };
  const isOfRecord = bearer || (ofRecord && !options.namesCandidate);
  const owner = isOfRecord ? currentRecord : currentPerson;
  const run = (runOptions: CallOptions) => runRequest<R>(name, request, runOptions, sendRequest, owner);
  const isRead = isReadOnly(name, request);
  // A change is not over once its view is closed.
  const call = isRead ? options : { ...options, view: undefined };
  const reply = await (bearer ? withBearer(call, run, isRead && !options.isLookUp) : run(call));
  return options.view?.closed ? undefined : reply;
}

/** Fetches a token first if there is none, and retries once with a new one if the service rejects it. */
async function withBearer<R>(
  options: CallOptions,
  run: (options: CallOptions) => Promise<R | undefined>,
  isCancellable: boolean,
): Promise<R | undefined> {
  if (!isOnline()) return offline(options);
  if (!hasMicroServiceToken() && !(await renew(options, isCancellable))) return undefined;
  let refusal: RequestError | undefined;
  const failed = (error: RequestError) => {
    if (error.status === 401) refusal = error;
    else fail(options, error);
  };
  const reply = await run({ ...options, failed });
  if (!refusal) return reply;
  return (await renew(options, isCancellable, refusal)) ? run(options) : undefined;
}

const unauthorized: RequestError = { status: 401, statusText: '', textStatus: 'error', errorThrown: '' };

/** If the caller handles failures itself, it also gets a failed renewal. */
async function renew(options: CallOptions, isCancellable: boolean, refusal = unauthorized): Promise<boolean> {
  const record = currentRecord();
  const silent = !!options.failed;
  const renewal = await renewToken({ silent, loader: options.loader, isCancellable });
  if (renewal === 'failed' && silent && record === currentRecord() && !options.view?.closed)
    fail(options, refusal);
  return renewal === 'renewed';
}

function offline(options: CallOptions): undefined {
  (options.offline ?? networkError)();
}

function fail(options: CallOptions, error: RequestError): undefined {
  if (error.reason && options.refused) options.refused(error.reason);
  else (options.failed ?? ajaxErrorCall)(error);
}
