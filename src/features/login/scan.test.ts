/*
 * Checks how `findRequisition` turns an address into a requisition, with a fake browser window in
 * place of the device's own. The window keeps the listeners that `findRequisition` registers, so a
 * test case can fire page events through `report`, and its script call returns the promise that
 * `answer` holds at that moment. Fake timers let the case of 40 silent seconds finish at once. The
 * second table has addresses that are settled without a window, so `closed` must not be called.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type BrowserWindow, device } from '../../device/device';
import { findRequisition } from './scan';

const code = 'https://short.example/q';
const closed = vi.fn();
let listeners: Record<string, (event: { url: string }) => void> = {};
let answer: Promise<unknown[]> = Promise.resolve([]);

beforeEach(() => {
  vi.useFakeTimers();
  listeners = {};
  device.openWindow = (): BrowserWindow => ({
    on: (event, listener) => {
      listeners[event] = listener;
    },
    executeScript: () => answer,
    close: closed,
  });
});
afterEach(() => vi.clearAllMocks());

const report = (event: string, url = '') => listeners[event]?.({ url });
const found = { subscriptionName: 'DEMO', requisitionID: 'R7' };

test.each([
  ['an onboarding page', () => report('loadstop', 'https://x.example/PreOnboarding/DEMO/R7'), found],
  [
    'an onboarding page with a tracking parameter',
    () => report('loadstop', 'https://x.example/preonboarding/DEMO/R7/?source=bus/stop#apply'),
    found,
  ],
  [
    'a recruitment page, even if later pages fail to load',
    () => {
      answer = Promise.resolve([found]);
      report('loadstop', 'https://x.example/Recruitment/job');
      // The script's answer is still pending when these two events arrive, so they show that a
      // recognised page cannot be overruled.
      report('loaderror');
      report('loadstop', 'https://x.example/other');
    },
    found,
  ],
  [
    'a recruitment page without a requisition',
    () => {
      answer = Promise.resolve([null]);
      report('loadstop', 'https://x.example/recruitment');
    },
    undefined,
  ],
  ['another page', () => report('loadstop', 'https://x.example/'), undefined],
  ['a page that does not load', () => report('loaderror'), 'unreachable'],
  ['nothing within 40 seconds', () => vi.advanceTimersByTime(40_000), 'unreachable'],
])('%s', async (_, act, requisition) => {
  // Not awaited yet: the listeners and the timer are set up synchronously, so `act` can trigger
  // them. Awaiting here would hang.
  const attempt = findRequisition(code);
  act();
  expect(await attempt).toEqual(requisition);
  expect(closed).toHaveBeenCalledOnce();
  // A timer left over would mean that the timeout outlives the search.
  expect(vi.getTimerCount()).toBe(0);
});

test.each([
  ['javascript:alert(1)', undefined],
  ['https://jobs.example/#user_login/qrcoderequisition/DEMO/R7', found],
  ['https://jobs.example/#jobDescription/DEMO/R7', found],
])('no window is needed for %s', async (address, requisition) => {
  expect(await findRequisition(address)).toEqual(requisition);
  expect(closed).not.toHaveBeenCalled();
});
