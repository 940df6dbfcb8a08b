/*
 * Checks which alert a failed request shows, and that closing it ends the session only for status
 * 0 or 500 after more than ten minutes without an answer. A listener on `sessionTimeOut` counts
 * the endings and is removed after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { vent } from '../../app/events';
import { sessionVars } from '../../app/session';
import { deployment } from '../../config/deployment';
import { messages } from '../../config/messages';
import { ajaxErrorCall } from './errors';
import { alertShown, json, startService } from './fixture';

const { techError, interServErr, reqTimedOut } = messages.subject;
const { supportAddress } = deployment;
const withMailLink = {
  markup: expect.stringContaining(`<a href="mailto:${supportAddress}">${supportAddress}</a>`),
};
const timedOut = vi.fn();
let stop = () => {};

beforeEach(() => {
  startService(() => json({}));
  timedOut.mockClear();
  stop = vent.on('sessionTimeOut', timedOut);
});
afterEach(() => stop());

test.each([
  [0, 11, techError, true],
  [0, 1, techError, false],
  [0, undefined, techError, false],
  [500, 11, interServErr, true],
  [408, 11, reqTimedOut, false],
  [404, 11, withMailLink, false],
  [undefined, 11, withMailLink, false],
])('status %s, %s minutes after the last answer', (status, minutes, message, endsSession) => {
  // Soon after the start this can be negative, which `endIdleSession` still accepts, as it skips
  // only a missing time or 0. Eleven minutes are 660,000 ms, over the limit of 600,000.
  if (minutes) sessionVars.lastAPIHitTime = performance.now() - minutes * 60_000;
  ajaxErrorCall(status === undefined ? undefined : { status });
  expect(alertShown()?.message).toEqual(message);
  expect(timedOut).not.toHaveBeenCalled();
  alertShown()?.okay();
  expect(timedOut).toHaveBeenCalledTimes(endsSession ? 1 : 0);
});

test("setting the device's clock does not end the session", () => {
  sessionVars.lastAPIHitTime = performance.now();
  // Only `Date` jumps by two days; the idle time is measured with `performance`, which stays real.
  vi.useFakeTimers({ now: Date.now() + 2 * 86_400_000, toFake: ['Date'] });
  ajaxErrorCall({ status: 0 });
  alertShown()?.okay();
  vi.useRealTimers();
  expect(timedOut).not.toHaveBeenCalled();
});
