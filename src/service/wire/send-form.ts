// Sends a form and tells how much of it has gone, which `fetch` cannot. Like `send` it never rejects.
import type { Outcome, OutgoingRequest } from './http';

export interface FormSending {
  url: string;
  body: FormData;
  beforeSend?(request: OutgoingRequest): void;
  /** The part that has been sent, from 0 to 1. */
  progress?(share: number): void;
  /** Ends the sending; its outcome says "abort". */
  signal?: AbortSignal;
}

/** A large file may take long on a slow line; a line on which nothing moves for so long is dead. */
const patience = 60_000;

export function sendForm({ url, body, beforeSend, progress, signal }: FormSending): Promise<Outcome> {
  return new Promise((resolve) => {
    const request = new XMLHttpRequest();
    let timer: ReturnType<typeof setTimeout>;
    const stillMoving = () => {
      clearTimeout(timer);
      timer = setTimeout(() => end('timeout'), patience);
    };
    const abort = () => end('abort');
    const end = (textStatus: string) => {
      clearTimeout(timer);
      signal?.removeEventListener('abort', abort);
      resolve(outcomeOf(request, textStatus));
      if (textStatus === 'timeout' || textStatus === 'abort') request.abort();
    };
    request.upload.onprogress = ({ lengthComputable, loaded, total }) => {
      stillMoving();
      if (lengthComputable) progress?.(loaded / total);
    };
    request.onload = () => end('success');
    request.onerror = () => end('error');
    if (signal?.aborted) return abort();
    signal?.addEventListener('abort', abort);
    request.open('POST', url);
    beforeSend?.(request);
    stillMoving();
    request.send(body);
  });
}

function outcomeOf(request: XMLHttpRequest, textStatus: string): Outcome {
  const answered = textStatus === 'success';
  const status = answered ? request.status : 0;
  const ok = status >= 200 && status < 300;
  return {
    ok,
    status,
    statusText: answered ? request.statusText : textStatus,
    responseText: answered ? request.responseText : undefined,
    textStatus: answered && !ok ? 'error' : textStatus,
    errorThrown: answered ? request.statusText : '',
  };
}
