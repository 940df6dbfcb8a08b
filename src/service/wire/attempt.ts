// For callers that handle failed requests themselves.
import type { RequestError } from './http';
import type { withoutAlerts } from './run-request';

/**
 * For requests that change something. If `error.isUncertain`, the change may have been saved, so callers check the record
 * before they report the error. `send` passes `failed` to its request as an option.
 */
export async function attempt<R>(
  send: (failed: (error: RequestError) => void) => Promise<R>,
): Promise<{ reply: R; error?: RequestError }> {
  let error: RequestError | undefined;
  const reply = await send((failure) => {
    error = failure;
  });
  return { reply, error };
}

/** Shows no alerts. `send` passes `silent` to its request as options; being offline counts as a failure too. */
export async function attemptSilently<R>(
  send: (silent: typeof withoutAlerts) => Promise<R>,
): Promise<{ reply: R; failed: boolean }> {
  let failed = false;
  const fail = () => {
    failed = true;
  };
  const reply = await send({ offline: fail, failed: fail });
  return { reply, failed };
}
