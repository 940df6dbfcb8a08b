// The functions that send every request to the service. Results go to callbacks; the promise only resolves when these
// have run.
import { networkError } from '../../app/notices';
import { learnServerTime, sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { settings } from '../../config/settings';
import { device } from '../../device/device';
import { startStopwatch } from '../../lib/stopwatch';
import { reportFailure, reportSpeed } from './analytics';
import {
  type FinishedRequest,
  type Outcome,
  type OutgoingRequest,
  type ReplyForm,
  type RequestError,
  send,
} from './http';
import { type FormSending, sendForm } from './send-form';

export type { OutgoingRequest, RequestError };

export interface RequestOptions {
  /** The complete address, including the query. */
  url: string;
  /** Forms may contain files, and report their progress. */
  data?: string | FormData;
  contentType?: string;
  progress?: FormSending['progress'];
  /** Cancels the request. Its outcome has the text status "abort", which is not reported as a failure. */
  signal?: AbortSignal;
  /** For HEAD only. The other methods have fixed timeouts. They limit the silence, not the whole download. */
  timeout?: number;
  dataType?: ReplyForm;
  beforeSend?(request: OutgoingRequest): void;
  // biome-ignore lint/suspicious/noExplicitAny: the reply has the form of the caller's operation
  successCallback?(reply: any, statusText: string, request: Outcome): void;
  errorCallback?(error: RequestError): void;
  onCompleteCallBack?(request: FinishedRequest, statusText: string): void;
}

const json = 'application/json; charset=utf-8';

async function transfer(method: string, options: RequestOptions, timeout = 60_000): Promise<Outcome> {
  const { url, data: body, contentType, beforeSend, signal } = options;
  const elapsed = startStopwatch();
  const outcome = await (body instanceof FormData
    ? sendForm({ ...options, body })
    : send({ method, url, body, contentType, beforeSend, signal, timeout }));
  if (outcome.ok) sessionVars.lastAPIHitTime = performance.now();
  return { ...outcome, duration: elapsed() };
}

/** An empty response becomes an empty record, so that callers need not check for it. */
function succeed({ successCallback, dataType }: RequestOptions, outcome: Outcome): void {
  const reply = outcome.responseJSON ?? (dataType === 'text' ? outcome.responseText : {});
  successCallback?.(reply, outcome.textStatus, outcome);
}

/** Updates the clock from the response's `Date` header. */
function readClock({ successCallback }: RequestOptions, outcome: Outcome): void {
  if (!successCallback) return;
  const serverDate = Date.parse(outcome.getResponseHeader?.('Date') ?? '');
  if (serverDate) learnServerTime(serverDate, outcome.duration);
}

/** Checks the pinned certificate, where certificate pinning is on. */
async function isServerTrusted(): Promise<boolean> {
  const { production_mode, isDeviceReady, sslPinning, liveServer, sha1LiveApp } = settings;
  if (!production_mode || !isDeviceReady || !sslPinning) return true;
  try {
    return (await device.certificateMatches?.(liveServer, sha1LiveApp)) ?? false;
  } catch {
    return false;
  }
}

export const communication = {
  async GET({ data, ...options }: RequestOptions): Promise<void> {
    const started = Date.now();
    const url = data ? `${options.url}${options.url.includes('?') ? '&' : '?'}${data}` : options.url;
    const outcome = await transfer('GET', { ...options, url }, 100_000);
    if (outcome.ok) succeed(options, outcome);
    else {
      options.errorCallback?.(outcome);
      if (outcome.textStatus !== 'abort') reportFailure('GET', url, outcome, started);
    }
    options.onCompleteCallBack?.(outcome, outcome.textStatus);
  },

  async POST(options: RequestOptions): Promise<void> {
    if (!(await isServerTrusted())) {
      networkError();
      return;
    }
    const started = Date.now();
    const outcome = await transfer('POST', { contentType: json, ...options });
    if (outcome.ok) {
      readClock(options, outcome);
      succeed(options, outcome);
    } else {
      if (outcome.textStatus !== 'abort') reportFailure('POST', options.url, outcome, started);
      options.errorCallback?.(outcome);
    }
    options.onCompleteCallBack?.(outcome, outcome.textStatus);
  },

  async HEAD(options: RequestOptions): Promise<void> {
    const started = Date.now();
    const outcome = await transfer('HEAD', options, options.timeout || 10_000);
    if (outcome.ok) {
      readClock(options, outcome);
      succeed(options, outcome);
    }
    reportSpeed(options.url, outcome.ok, started);
    if (!outcome.ok) options.errorCallback?.(outcome);
    options.onCompleteCallBack?.(outcome, outcome.textStatus);
  },

  async DELETE(options: RequestOptions): Promise<void> {
    sessionVars.lastAPIHitTime = performance.now();
    const outcome = await transfer('DELETE', options);
    const reply = outcome.responseJSON as { data?: { response?: unknown } } | undefined;
    if (outcome.ok && reply) options.successCallback?.(reply.data?.response, outcome.textStatus, outcome);
    else options.errorCallback?.({ ...outcome, textStatus: outcome.ok ? 'error' : outcome.textStatus });
    options.onCompleteCallBack?.(outcome, outcome.textStatus);
  },

  async PUT(options: RequestOptions): Promise<void> {
    const outcome = await transfer('PUT', options);
    if (outcome.ok && outcome.responseJSON) succeed(options, outcome);
    else if (!outcome.ok) options.errorCallback?.(outcome);
    else options.errorCallback?.({ ...outcome, textStatus: 'error', errorThrown: 'record not updated' });
  },
};

export function setMicroServiceHeader(request: OutgoingRequest): void {
  setMicroServiceHeaderForFormData(request);
  acceptJson(request);
}

export function acceptJson(request: OutgoingRequest): void {
  request.setRequestHeader('Accept', 'application/json');
  request.setRequestHeader('Content-Type', 'application/json');
}

/** Without a content type, which the browser sets for multipart bodies. */
export function setMicroServiceHeaderForFormData(request: OutgoingRequest): void {
  const token = currentUser()?.get('mServiceJWT');
  if (token) request.setRequestHeader('Authorization', `Bearer ${token}`);
}
