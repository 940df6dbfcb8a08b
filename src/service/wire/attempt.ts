// For changes, which may consist of several requests, and for callers that handle failed requests themselves.
import { showLoader } from '../../app/popups';
import type { RequestError } from './http';
import { type CallOptions, withoutAlerts } from './run-request';

/**
 * Runs everything between the tap and the outcome of a change: what is read and compared first, the change itself, and
 * the look-up after a lost reply. Until the end, the user can neither cancel it nor go back.
 */
export async function asOneChange<R>(run: () => Promise<R>): Promise<R> {
  // Without a callback, no loader can be cancelled, including those of the single requests.
  const loader = showLoader();
  try {
    return await run();
  } finally {
    loader.close();
  }
}

/**
 * For requests that change something. If `error.isUncertain`, the change may have been saved, so callers `lookUp` the
 * record before they report the error. `send` passes `failed` to its request as an option.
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

/**
 * Finds out what has become of a change that has failed. Resolves to what `find` has read, or to nothing if that failed
 * too. In this case, the alert for `error` says that the change may have been saved.
 */
export async function lookUp<Found>(
  error: RequestError,
  find: (call: CallOptions) => Promise<Found | undefined>,
): Promise<Found | undefined> {
  const found = await find({ ...withoutAlerts, isLookUp: true });
  if (found === undefined) error.isUnknown = error.isUncertain;
  else error.settle?.();
  return found;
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
