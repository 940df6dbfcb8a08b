/*
 * Checks that a failed fetch closes the loader and tells its listeners, and that fetched rows
 * reach the target.
 */
import { expect, test, vi } from 'vitest';
import { DataCollection, DataModel } from '../../screen/model';
import { fetchInto } from './fetch';
import { isBusy, json, startService } from './fixture';

const noAnswer = () => Promise.reject(new TypeError('refused'));

// The `error` event fires in every case, but the callback needs a status or
// `suppressNetworkCheck`, so a request without an answer calls it 0 times by default.
test.each([
  ['404', () => json({}, 404), {}, 1],
  ['no answer', noAnswer, {}, 0],
  ['no answer', noAnswer, { suppressNetworkCheck: true }, 1],
])('a fetch that ends with %s', async (_, answer, options, errorCalls) => {
  startService(answer);
  const [target, error, heard] = [new DataModel(), vi.fn(), vi.fn()];
  target.on('error', heard);
  // Not awaited yet, because the loader is shown before the first `await` and must be seen open.
  const done = fetchInto(target, { url: '/x', error, ...options });
  expect(isBusy()).toBe(true);
  await done;
  expect(isBusy()).toBe(false);
  expect(error).toHaveBeenCalledTimes(errorCalls);
  expect(heard).toHaveBeenCalledOnce();
});

test('fetched rows are added to a collection, or replace its rows', async () => {
  startService(() => json([{ a: 1 }, { a: 2 }]));
  const target = new DataCollection(DataModel);
  // The target is kept between passes: 2 rows, then 2 + 2, then 2 again after the reset.
  for (const [reset, length] of [
    [false, 2],
    [false, 4],
    [true, 2],
  ] as const) {
    await fetchInto(target, { url: '/x', suppressloader: true, reset });
    expect(target).toHaveLength(length);
  }
});
