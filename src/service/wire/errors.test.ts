import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { vent } from '../../app/events';
import { sessionVars } from '../../app/session';
import { messages } from '../../config/messages';
import { ajaxErrorCall } from './errors';
import { alertShown, json, startService } from './fixture';

const { techError, interServErr, reqTimedOut, internalServerError } = messages.subject;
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
  [404, 11, { markup: internalServerError }, false],
  [undefined, 11, { markup: internalServerError }, false],
])('status %s, %s minutes after the last answer', (status, minutes, message, endsSession) => {
  if (minutes) sessionVars.lastAPIHitTime = Date.now() - minutes * 60_000;
  ajaxErrorCall(status === undefined ? undefined : { status });
  expect(alertShown()?.message).toEqual(message);
  expect(timedOut).not.toHaveBeenCalled();
  alertShown()?.okay();
  expect(timedOut).toHaveBeenCalledTimes(endsSession ? 1 : 0);
});
