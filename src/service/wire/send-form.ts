// Sends a form and reports its progress, which `fetch` cannot do. Like `send`, it never rejects.
import { answered, type Outcome, type OutgoingRequest, type ReplyForm, unanswered } from './http';

export interface FormSending {
  url: string;
  body: FormData;
  dataType?: ReplyForm;
  beforeSend?(request: OutgoingRequest): void;
  /** Receives the share that has been sent, from 0 to 1. */
  progress?(share: number): void;
  /** Cancels the request; the outcome has the text status "abort". */
  signal?: AbortSignal;
  /** The time without any progress after which the request fails. Large files may take much longer in total. */
  stallTimeout?: number;
}

export function sendForm({ url, body, dataType = 'json', ...options }: FormSending): Promise<Outcome> {
  const { beforeSend, progress, signal, stallTimeout = 60_000 } = options;
  return new Promise((resolve) => {
    const request = new XMLHttpRequest();
    let timer: ReturnType<typeof setTimeout>;
    const restartTimer = () => {
      clearTimeout(timer);
      timer = setTimeout(() => giveUp('timeout'), stallTimeout);
    };
    const abort = () => giveUp('abort');
    const end = (outcome: Outcome) => {
      clearTimeout(timer);
      signal?.removeEventListener('abort', abort);
      resolve(outcome);
    };
    const giveUp = (why: 'timeout' | 'abort') => {
      end(unanswered(why));
      request.abort();
    };
    request.upload.onprogress = ({ lengthComputable, loaded, total }) => {
      restartTimer();
      if (lengthComputable) progress?.(loaded / total);
    };
    request.onload = () => end(answered(request, dataType));
    request.onerror = () => end(unanswered('error'));
    if (signal?.aborted) return abort();
    signal?.addEventListener('abort', abort);
    request.open('POST', url);
    beforeSend?.(request);
    restartTimer();
    request.send(body);
  });
}

/** Omits fields without a value. */
export function formOf(request: object): FormData {
  const form = new FormData();
  for (const [field, value] of Object.entries(request)) {
    if (value instanceof File) form.append(field, value, value.name);
    else if (value !== undefined) form.append(field, value instanceof Blob ? value : String(value));
  }
  return form;
}
