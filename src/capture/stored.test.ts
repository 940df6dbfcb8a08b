/*
 * Checks what `deleteStoredFile` returns and whether the user sees an alert, for each mix of
 * request error and reloaded list. The service itself plays no part, since both callbacks are
 * stubs.
 */
import { expect, test } from 'vitest';
import { alertShown, startService } from '../service/wire/fixture';
import type { RequestError } from '../service/wire/http';
import { refusal } from '../service/wire/run-request';
import { deleteStoredFile } from './stored';

/**
 * The same error serves three cases, so only the answer of the reloaded list decides between them.
 */
const lost = { status: 0, isUncertain: true } as RequestError;

test.each<
  [string, RequestError | undefined, remains: boolean | undefined, isGone: boolean, isReported: boolean]
>([
  ['a confirmed deletion', undefined, undefined, true, false],
  ['a refusal without a reason', refusal(''), true, false, true],
  ['a lost reply', lost, false, true, false],
  ['a lost request', lost, true, false, true],
  ['a lost reply, and the list cannot be loaded', lost, undefined, false, true],
])('%s', async (_, error, remains, isGone, isReported) => {
  startService(() => new Response());
  // A failure is passed to `failed` and leaves no reply. The empty object stands for success,
  // because any object counts as a reply.
  const send = async (failed: (error: RequestError) => void) => (error ? void failed(error) : {});
  expect(await deleteStoredFile(send, async () => remains)).toBe(isGone);
  expect(!!alertShown()).toBe(isReported);
});
