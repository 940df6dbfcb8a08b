// A change may have been made although its answer was lost on the way back: then only the records tell.
import type { RequestError } from './http';

/** `send` hands `failed` on to its call. With `lost` the caller looks at the records, and tells the failure or not. */
export async function attempt<R>(
  send: (failed: (error: RequestError) => void) => Promise<R>,
): Promise<{ reply: R; lost?: RequestError }> {
  let lost: RequestError | undefined;
  const reply = await send((error) => {
    lost = error;
  });
  return { reply, lost };
}
