/*
 * Checks how `send` deals with servers that answer slowly, using a fake clock and a `fetch` whose
 * body arrives in parts. The timeout limits the silence between parts, not the whole transfer, and
 * a cancelled request has to be told apart from one that timed out.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Outcome, send } from './http';

/** Answers with one part a minute. */
function slowServer(parts: readonly string[], pause = 60_000) {
  globalThis.fetch = async (_input, init) => {
    const left = [...parts];
    const body = new ReadableStream({
      start(stream) {
        const timer = setInterval(() => {
          const part = left.shift();
          if (part !== undefined) return stream.enqueue(new TextEncoder().encode(part));
          clearInterval(timer);
          stream.close();
        }, pause);
        // A real `fetch` breaks off the body when its signal aborts. Without this, the reader
        // would wait forever.
        init?.signal?.addEventListener('abort', () => {
          clearInterval(timer);
          stream.error(new Error('aborted'));
        });
      },
    });
    return { status: 200, statusText: 'OK', headers: new Headers(), body } as Response;
  };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/**
 * The timeout lies between the two pauses used below: parts every 60 seconds arrive in time, those
 * every 62 seconds do not.
 */
const request = { method: 'POST', url: '/list', timeout: 61_000 };

async function outcomeOf(sending: Promise<Outcome>): Promise<Outcome> {
  // Ten minutes are enough for the four parts and the end of the stream, which take five pauses.
  await vi.advanceTimersByTimeAsync(600_000);
  return sending;
}

test('a long list may take as long as it needs, but not stay silent', async () => {
  const parts = ['[1,', '2,', '3', ']'];
  slowServer(parts);
  expect(await outcomeOf(send(request))).toMatchObject({ ok: true, responseJSON: [1, 2, 3] });
  slowServer(parts, 62_000);
  expect(await outcomeOf(send(request))).toMatchObject({ ok: false, textStatus: 'timeout' });
});

test('a request can be cancelled while its answer arrives', async () => {
  slowServer(['[1,', '2]']);
  const abort = new AbortController();
  const sending = send({ ...request, signal: abort.signal });
  // The first part came after 60 seconds and restarted the timeout, so only the signal can end the
  // request now.
  await vi.advanceTimersByTimeAsync(61_000);
  abort.abort();
  expect(await sending).toMatchObject({ ok: false, textStatus: 'abort' });
});
