// Sends a form and tells how much of it has gone, which `fetch` cannot. Like `send` it never rejects.
import { answered, type Outcome, type OutgoingRequest, type ReplyForm, unanswered } from './http';

export interface FormSending {
  url: string;
  body: FormData;
  dataType?: ReplyForm;
  beforeSend?(request: OutgoingRequest): void;
  /** The part that has been sent, from 0 to 1. */
  progress?(share: number): void;
  /** Ends the sending; its outcome says "abort". */
  signal?: AbortSignal;
}

/** A large file may take long on a slow line; a line on which nothing moves for so long is dead. */
const patience = 60_000;

export function sendForm({ url, body, dataType = 'json', ...options }: FormSending): Promise<Outcome> {
  const { beforeSend, progress, signal } = options;
  return new Promise((resolve) => {
    const request = new XMLHttpRequest();
    let timer: ReturnType<typeof setTimeout>;
    const stillMoving = () => {
      clearTimeout(timer);
      timer = setTimeout(() => giveUp('timeout'), patience);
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
      stillMoving();
      if (lengthComputable) progress?.(loaded / total);
    };
    request.onload = () => end(answered(request, dataType));
    request.onerror = () => end(unanswered('error'));
    if (signal?.aborted) return abort();
    signal?.addEventListener('abort', abort);
    request.open('POST', url);
    beforeSend?.(request);
    stillMoving();
    request.send(body);
  });
}

/** Fields without a value stay out of it. */
export function formOf(request: object): FormData {
  const form = new FormData();
  for (const [field, value] of Object.entries(request)) {
    if (value instanceof File) form.append(field, value, value.name);
    else if (value !== undefined) form.append(field, value instanceof Blob ? value : String(value));
  }
  return form;
}
