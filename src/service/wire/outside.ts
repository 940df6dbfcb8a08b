// Requests to third-party services: text recognition, identity checks, a client's own systems. They carry no session
// data, are not encrypted like our own, and do not appear in failure reports.
import type { OutsideName, Reply, Request } from '../../contracts/operations';
import { type OutgoingRequest, send } from './http';
import { type CallOptions, runRequest } from './run-request';
import { type FormSending, formOf, sendForm } from './send-form';
import { addressOf } from './servers';

export interface OutsideOptions extends CallOptions {
  /** Overrides the deployment's address. */
  address?: string;
  /** Usually API keys. */
  headers?: Readonly<Record<string, string>>;
  /** For files, the time without any progress. */
  timeout?: number;
  /** These two are only for files. */
  progress?: FormSending['progress'];
  signal?: AbortSignal;
}

export async function outside<Name extends OutsideName>(
  name: Name,
  request: Request<Name>,
  options: OutsideOptions = {},
): Promise<Reply<Name> | undefined> {
  const { address = addressOf(name), headers = {}, timeout = 30_000 } = options;
  const isForm = Object.values(request).some((value) => value instanceof Blob);
  return runRequest(name, request, options, async (cancelled) => {
    const beforeSend = (sending: OutgoingRequest) => {
      for (const [header, value] of Object.entries(headers)) sending.setRequestHeader(header, value);
    };
    const { progress, signal } = options;
    const outcome = await (isForm
      ? sendForm({ url: address, body: formOf(request), beforeSend, progress, signal, stallTimeout: timeout })
      : send({
          method: 'POST',
          url: address,
          timeout,
          body: JSON.stringify(request),
          contentType: 'application/json',
          beforeSend,
          signal: cancelled,
        }));
    if (outcome.textStatus === 'abort') return undefined;
    return outcome.ok ? { reply: outcome.responseJSON as Reply<Name> } : { error: outcome };
  });
}
