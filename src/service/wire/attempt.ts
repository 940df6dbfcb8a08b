// A change may have been made although its answer was lost on the way back: then only the records tell.
import type { RequestError } from './http';

/** `send` hands `failed` on to its call. After an `error` the caller looks at the records, and tells of it or not. */
export async function attempt<R>(
  send: (failed: (error: RequestError) => void) => Promise<R>,
): Promise<{ reply: R; error?: RequestError }> {
  let error: RequestError | undefined;
  const reply = await send((failure) => {
    error = failure;
  });
  return { reply, error };
}
