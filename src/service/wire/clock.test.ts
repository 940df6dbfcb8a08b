/*
 * Checks how the servers' time is learned, kept and read again, by sending requests to a faked
 * service and comparing `getDate()` with a worked-out time. The clock state lives in
 * `sessionVars`, so tests first set or delete it there. `Date` and `performance` are faked
 * together but can be moved apart, which is how a sleep or a changed device clock is imitated.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { serverTime, sessionVars } from '../../app/session';
import { getGoogleAnalyticsDateTime } from './analytics';
import { getDate, getServerTimeStamp, headCommunication, setServerTime, watchClock } from './clock';
import { alertShown, json, startService } from './fixture';
import { classic } from './frames';

// Also drops the faked timers, and with them the watch that `watchClock` keeps renewing.
afterEach(() => vi.useRealTimers());

test('stores the server time with the device time', async () => {
  startService(() => json({ DataList: [{ StrTimeStamp: '1700000000000' }] }));
  vi.useFakeTimers({ now: 1_600_000_000_000, toFake: ['Date', 'performance'] });
  expect(await getServerTimeStamp()).toBe(true);
  expect(sessionVars).toMatchObject({ serverATS: 1_700_000_000_000, localATS: 1_600_000_000_000 });
  vi.advanceTimersByTime(60_000);
  expect(getDate().getTime()).toBe(1_700_000_060_000);
  const moment = new Date(1_700_000_060_000);
  expect(getGoogleAnalyticsDateTime().time).toBe(moment.toTimeString().slice(0, 5));
});

test('a response without a date does not change the clock', async () => {
  const { sent } = startService(() => json({}));
  vi.useFakeTimers({ now: 1_600_000_000_000, toFake: ['Date', 'performance'] });
  setServerTime(1_700_000_000_000);
  await classic('GetCheckList', {});
  expect(sent).toHaveLength(1);
  expect(getDate().getTime()).toBe(1_700_000_000_000);
});

test('the time is in whole milliseconds, as the chat servers expect it', () => {
  setServerTime(1_700_000_000_000);
  expect(Number.isInteger(serverTime())).toBe(true);
});

// These replies all end as `NaN` in `setServerTime`, which then returns false: a missing row gives
// `Number(undefined)`, and "soon" is not a number. For `null`, `succeed` passes an empty record,
// so that the callback can still take `DataList` from it.
test.each([
  ['an empty list', { DataList: [] }],
  ['null', null],
  ['no time', { DataList: [{ StrTimeStamp: 'soon' }] }],
])('%s does not change the clock', async (_, reply) => {
  startService(() => json(reply));
  setServerTime(1_700_000_000_000);
  expect(await getServerTimeStamp()).toBe(false);
  expect(alertShown()).toBeUndefined();
  expect(sessionVars.serverATS).toBe(1_700_000_000_000);
});

test('the first request waits for the clock, and is sent even if that fails', async () => {
  const { sent } = startService(({ url }) => json({}, url.includes('TimeStamp') ? 500 : 200));
  delete sessionVars.serverATS;
  await Promise.all([classic('GetCheckList', {}), classic('GetCheckList', {})]);
  // Both requests share one reading, which `readTwice` attempts twice: two GETs in all, not four,
  // before the two POSTs.
  expect(sent.map(({ method }) => method)).toEqual(['GET', 'GET', 'POST', 'POST']);
  expect(alertShown()).toBeUndefined();
});

test("setting the device's clock back changes no date, and the next request reads the time again first", async () => {
  const { sent } = startService(() => json({ DataList: [{ StrTimeStamp: '1700000100000' }] }));
  vi.useFakeTimers({ now: 1_600_000_000_000, toFake: ['Date', 'performance'] });
  setServerTime(1_700_000_000_000);
  await classic('GetCheckList', {});
  // Moves `Date` back but not `performance`, so the two clocks disagree and the time no longer
  // counts as known.
  vi.setSystemTime(1_500_000_000_000);
  expect(getDate().getTime()).toBe(1_700_000_000_000);
  await classic('GetCheckList', {});
  expect(sent.map(({ method }) => method)).toEqual(['POST', 'GET', 'POST']);
  expect(getDate().getTime()).toBe(1_700_000_100_000);
});

test('after a sleep, the time is right at once, and is read again in case the clock was set forward instead', async () => {
  const reply = { DataList: [{ StrTimeStamp: '1700000000000' }] };
  // On a bad line, it takes several attempts.
  const { sent } = startService(() => json(reply, sent.length < 3 ? 500 : 200));
  vi.useFakeTimers({ now: 1_600_000_000_000 });
  setServerTime(1_700_000_000_000);
  watchClock();
  vi.setSystemTime(1_600_000_600_000);
  expect(getDate().getTime()).toBe(1_700_000_600_000);
  // The watch wakes after 1 s and both attempts fail; `retryDelay` adds 4 s, and the third request
  // succeeds at 5 s. The remaining 5 s are the 5,000 ms in the last expectation.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(sent).toHaveLength(3);
  expect(getDate().getTime()).toBe(1_700_000_005_000);
});

test('a response that arrived before a sleep, but was read after it, does not set the clock back', async () => {
  const sentAt = 1_700_000_000_000;
  startService(() => {
    // The device sleeps for ten minutes while the request is under way, so the time in the body
    // and in the `Date` header is 600,000 ms old when it is read.
    vi.setSystemTime(1_600_000_600_000);
    return json({ DataList: [{ StrTimeStamp: `${sentAt}` }] }, 200, { Date: new Date(sentAt).toUTCString() });
  });
  for (const request of [headCommunication, getServerTimeStamp, () => classic('GetCheckList', {})]) {
    vi.useFakeTimers({ now: 1_600_000_000_000, toFake: ['Date', 'performance'] });
    setServerTime(sentAt);
    await request();
    expect(getDate().getTime()).toBe(sentAt + 600_000);
  }
});

test('a request that was encrypted with another day is sent again, and fails if that does not help', async () => {
  const rejected = { Message: 'Invalid SyncVal' };
  // Each request takes the next reply: the first call uses two and succeeds, the second uses two
  // and gives up after one repeat.
  const replies = [rejected, { DataList: [] }, rejected, rejected];
  const { sent } = startService(() => json(replies.shift()));
  expect(await classic('GetCheckList', {})).toEqual({ DataList: [] });
  const failed = vi.fn();
  expect(await classic('GetCheckList', {}, { failed })).toBeUndefined();
  expect([sent.length, failed.mock.calls.length]).toEqual([4, 1]);
});
