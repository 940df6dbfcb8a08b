// For requests that change something. If the response is lost, the change may still have been saved, so callers check
// the record before they report an error. They also check it after a refusal: if it could not be read the first time,
// the user has sent the change again, and some operations refuse that.
import type { RequestError } from './http';

/** `send` passes `failed` to its request as an option. */
export async function attempt<R>(
  send: (failed: (error: RequestError) => void) => Promise<R>,
): Promise<{ reply: R; error?: RequestError }> {
  let error: RequestError | undefined;
  const reply = await send((failure) => {
    error = failure;
  });
  return { reply, error };
}
