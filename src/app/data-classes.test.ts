/*
 * Checks the defaults of registered record classes, and how fetchInto reports failures and stores
 * lists. Importing the data classes fills the registry, and stub request functions call back at
 * once, so results can be checked without waiting.
 */
import { expect, test, vi } from 'vitest';
import { DataCollection, DataModel } from '../screen/model';
import { app } from './app';
import './data-classes';
import { fetchInto } from './fetch';

test('every record starts with lists of its own', () => {
  const Chats = app.collections.recentChatCollection;
  const rows = Chats ? new Chats() : undefined;
  rows?.reset([{ _id: 'a' }, { _id: 'b' }]);
  const [first, second] = [...(rows ?? [])].map((row) => row.get('recentchat'));
  expect(first).toEqual([expect.objectContaining({ msg: '', ts: '' })]);
  // Compares identity: with one shared default list, a change to one row would show in the other.
  expect(first).not.toBe(second);
});

// Status 0 stands for no answer, which the callback hears of only with suppressNetworkCheck. The
// error event comes in all three cases.
test.each([
  [404, {}, 1],
  [0, {}, 0],
  [0, { suppressNetworkCheck: true }, 1],
])('a fetch that fails with %s and %o', (status, options, told) => {
  const [target, error, heard] = [new DataModel(), vi.fn(), vi.fn()];
  target.on('error', heard);
  fetchInto(target, { url: '/x', suppressloader: true, error, ...options }, (request) => {
    expect(request.timeout).toBe(20_000);
    request.errorCallback({ status });
  });
  expect(error).toHaveBeenCalledTimes(told);
  expect(heard).toHaveBeenCalledOnce();
});

test('a fetched list joins the rows or takes their place', () => {
  const target = new DataCollection(DataModel);
  // The target is kept between rounds: 2 rows, 2 more make 4, then a reset leaves 2.
  for (const [reset, length] of [
    [false, 2],
    [false, 4],
    [true, 2],
  ] as const) {
    fetchInto(target, { url: '/x', suppressloader: true, reset }, ({ successCallback }) =>
      successCallback([{ a: 1 }, { a: 2 }]),
    );
    expect(target).toHaveLength(length);
  }
});
