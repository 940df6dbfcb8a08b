/*
 * Renews the token against a faked service and checks what is sent, what ends up in the user
 * record and which alert appears. `startService` takes a function that answers the requests and
 * gives back the list of those sent. The last test follows an expired session through to the
 * logout, moving a fake clock by hand.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openRecordOf } from '../../app/person';
import { currentUser } from '../../app/user';
import { messages } from '../../config/messages';
import { settings } from '../../config/settings';
import type { CandidateListRow } from '../../contracts/candidates';
import { alertShown, isBusy, json, startService } from './fixture';
import { generateMicroServiceToken } from './token';

const { tokenFetchError, servicefail } = messages.subject;
/**
 * Has to equal `expiredToken` exactly: `readReply` treats a refusal with another reason as an
 * ordinary failure and does not end the session.
 */
const expired = 'Provided Auth Token does not exists or expired';

afterEach(() => vi.useRealTimers());

test('stores a new token in the user record', async () => {
  const { sent } = startService(() => json({ code: 1, data: { refreshToken: 'fresh' } }));
  expect(await generateMicroServiceToken()).toBe(true);
  expect(currentUser()?.get('mServiceJWT')).toBe('fresh');
  expect(JSON.parse(sent[0]?.body ?? '')).toEqual({
    authToken: 'secret-session',
    subscriptionName: 'DEMO',
    obapplicantId: '1001',
    roleDescription: 'applicant',
  });
  expect(isBusy()).toBe(false);
});

test('a late token is not used for the record that HR has opened meanwhile', async () => {
  startService(({ body }) =>
    json({ code: 1, data: { refreshToken: `for ${JSON.parse(body).obapplicantId}` } }),
  );
  // Not awaited on purpose. The request is built for record 1001 before the call returns, so the
  // record changes while the reply is still outstanding.
  const late = generateMicroServiceToken();
  openRecordOf({ ApplicantID: 1002 } as CandidateListRow);
  expect(await late).toBe(false);
  expect(currentUser()?.get('mServiceJWT')).toBeUndefined();
  expect(await generateMicroServiceToken()).toBe(true);
  expect(currentUser()?.get('mServiceJWT')).toBe('for 1002');
});

test('asks again after a lost connection', async () => {
  const replies = [Response.error(), json({ code: 1, data: { refreshToken: 'fresh' } })];
  startService(() => {
    const reply = replies.shift();
    // `Response.error()` has status 0, so the first request throws as a lost connection does. Only
    // then does `fetchToken` send once more, and the second reply is returned.
    if (reply?.status) return reply;
    throw new TypeError('Failed to fetch');
  });
  expect(await generateMicroServiceToken()).toBe(true);
  expect(alertShown()).toBeUndefined();
});

test.each([
  ['no token', { code: 1, data: {} }, 200, tokenFetchError, ''],
  ['a refusal', { code: 0, data: { errorMessge: 'Locked' } }, 200, tokenFetchError, 'Locked'],
  ['400', {}, 400, 'Bad Request', tokenFetchError],
  ['404', {}, 404, 'Bad Request', 'Token Service not found, please contact to you HR.'],
  ['401', {}, 401, 'Error', tokenFetchError],
])('%s shows an alert', async (_, reply, status, title, message) => {
  startService(() => json(reply, status));
  expect(await generateMicroServiceToken()).toBe(false);
  expect(alertShown()).toMatchObject({ title, message });
});

test('offline, no request is sent', async () => {
  const { sent } = startService(() => json({}));
  settings.deviceOnline = false;
  expect(await generateMicroServiceToken()).toBe(false);
  expect(alertShown()).toMatchObject({ title: servicefail, message: '' });
  expect(sent).toEqual([]);
});

test.each(['by itself after six seconds', 'at once when the alert is closed'])(
  'an expired session ends %s',
  async (how) => {
    // Must come before the token is requested, because `endSoon` sets its timer as soon as it
    // reads the refusal.
    vi.useFakeTimers();
    const { sent, router } = startService(({ url }) =>
      json(url.includes('RefreshToken') ? { code: 0, data: { errorMessge: expired } } : {}),
    );
    await generateMicroServiceToken();
    await vi.advanceTimersByTimeAsync(2000);
    expect(router.fragment).toBe('home');
    if (how.startsWith('at once')) alertShown()?.okay();
    else await vi.advanceTimersByTimeAsync(4000);
    await vi.advanceTimersByTimeAsync(10);
    expect(router.fragment).toBe('user_login');
    // If the alert was closed at 2000 ms, the timer set for 6000 ms is still pending. Running past
    // it shows that it sends no second logout.
    await vi.advanceTimersByTimeAsync(10_000);
    expect(sent.filter(({ url }) => url.includes('LogOut'))).toHaveLength(1);
  },
);
