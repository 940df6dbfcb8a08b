// Sends a single HTTP request, with a timeout and without caches. It never rejects and knows nothing of sessions.

/** The argument of `beforeSend` hooks, which set headers. */
export interface OutgoingRequest {
  setRequestHeader(name: string, value: string): void;
}

export interface FinishedRequest {
  /** 0 if there was no response. */
  status: number;
  statusText: string;
  responseText?: string;
  responseJSON?: unknown;
  getResponseHeader?(name: string): string | null;
}

export interface RequestError extends FinishedRequest {
  /**
   * The service's reason if it has refused, empty if it gives none. Undefined if there was no proper answer: no
   * connection, a timeout, an HTTP error or a web page.
   */
  reason?: string;
  /** The change may have been saved: there was no proper answer, now or when the same change was sent before. */
  isUncertain?: boolean;
  /** It could not be found out afterwards either, see `lookUp`. */
  isUnknown?: boolean;
  /** Call this when it is known what has become of the change, so that the next refusal counts. */
  settle?(): void;
  textStatus: string;
  /** The reason phrase of the response. */
  errorThrown: string;
}

/** Whether the service has said no. Otherwise, there was no proper answer. */
export const isRefusal = <Failure extends Pick<RequestError, 'reason'>>(
  error?: Failure,
): error is Failure & { reason: string } => error?.reason !== undefined;

/** "text" for responses that may not be JSON. A web page is never an answer. */
export type ReplyForm = 'json' | 'text';

export interface HttpRequest {
  method: string;
  url: string;
  /** How long the server may send nothing. On a slow line, a long list takes much longer in total. */
  timeout: number;
  /** Cancels the request; the outcome has the text status "abort". */
  signal?: AbortSignal;
  body?: BodyInit;
  contentType?: string;
  beforeSend?(request: OutgoingRequest): void;
}

export interface Outcome extends RequestError {
  ok: boolean;
  /** In milliseconds, including any sleep of the device. */
  duration?: number;
}

export async function send(request: HttpRequest): Promise<Outcome> {
  const { method, url, timeout, signal, body, contentType, beforeSend } = request;
  const abort = new AbortController();
  const giveUp = () => abort.abort();
  let timer = setTimeout(giveUp, timeout);
  const restartTimer = () => {
    clearTimeout(timer);
    timer = setTimeout(giveUp, timeout);
  };
  signal?.addEventListener('abort', giveUp);
  try {
    if (signal?.aborted) return unanswered('abort');
    const headers = new Headers(contentType ? { 'Content-Type': contentType } : {});
    beforeSend?.({ setRequestHeader: (name, value) => headers.set(name, value) });
    const response = await fetch(url, { method, headers, body, signal: abort.signal, cache: 'no-store' });
    const { status, statusText } = response;
    const getResponseHeader = (name: string) => response.headers.get(name);
    const answer = {
      status,
      statusText,
      responseText: await readText(response, restartTimer),
      getResponseHeader,
    };
    return answered(answer, method === 'HEAD' ? 'text' : 'json');
  } catch {
    if (signal?.aborted) return unanswered('abort');
    return unanswered(abort.signal.aborted ? 'timeout' : 'error');
  } finally {
    clearTimeout(timer);
  }
}

async function readText(response: Response, onPart: () => void): Promise<string> {
  const reader = response.body?.getReader();
  if (!reader) return '';
  const decoder = new TextDecoder();
  let text = '';
  for (;;) {
    const { done, value } = await reader.read();
    if (done) return text + decoder.decode();
    text += decoder.decode(value, { stream: true });
    onPart();
  }
}

/** On a bad line, single requests get lost. Repeating them right away mostly works, unlike after a timeout. */
export const isLost = (error?: RequestError): boolean => error?.status === 0 && error.textStatus === 'error';

export function unanswered(textStatus: 'timeout' | 'error' | 'abort'): Outcome {
  return { ok: false, status: 0, statusText: textStatus, textStatus, errorThrown: '' };
}

export function answered(answer: Required<Omit<FinishedRequest, 'responseJSON'>>, form: ReplyForm): Outcome {
  const { status, statusText, responseText } = answer;
  const ok = status >= 200 && status < 300;
  const responseJSON = parse(responseText);
  const readable =
    responseJSON !== undefined || status === 204 || (form === 'text' && !responseText.trim().startsWith('<'));
  return {
    ok: ok && readable,
    status,
    statusText,
    responseText,
    responseJSON,
    textStatus: ok ? (readable ? 'success' : 'parsererror') : 'error',
    errorThrown: statusText,
    getResponseHeader: (name) => answer.getResponseHeader(name),
  };
}

/** Returns undefined for invalid JSON. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
