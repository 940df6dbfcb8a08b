/*
 * Exercises the logout from its triggers to its effects: the requests sent, the stored and
 * in-memory data, the chat and the screen that opens. Each test starts a fake service whose answer
 * it chooses, and most then fill the storage through `logIn`. The session's own token is
 * "secret-session", while `logIn` stores "stored-token", so that assertions can tell memory from
 * storage. The last tests set differing tokens in the storage to imitate a second tab.
 */
import { describe, expect, test, vi } from 'vitest';
import { App } from '../../app/app';
import { sessionTimeOut } from '../../app/events';
import { resetSession } from '../../app/person';
import { type Role, sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { messages } from '../../config/messages';
import { settings } from '../../config/settings';
import { decryptRequestText } from '../../lib/ciphers';
import { requestIv } from '../wire/envelope';
import { alertShown, isBusy, json, startService } from '../wire/fixture';
import { beginSession, endPreviousSession } from './changeover';
import { chooseRole } from './identity';
import { closeSession, endSession, logoutUser } from './logout';
import { decryptLocalStorage, encryptLocalStorage } from './storage';

/**
 * Stands in for the chat's `forget`. The tests share it, so `logIn` clears its calls first.
 */
const closed = vi.fn();

function logIn(role: Role): void {
  closed.mockClear();
  chooseRole(role);
  for (const [key, value] of Object.entries({
    AutoLogin: 'true',
    AuthToken: 'stored-token',
    SubscriptionName: 'DEMO',
    ApplicantID: '1001',
    OfferStatus: 'Accepted',
    StageID: '4',
  })) {
    encryptLocalStorage(key, value);
  }
  App.chat = { room: '', isConnected: true, forget: closed };
}

describe.each(['candidate', 'employer'] as const)('%s', (role) => {
  test.each([
    ['a successful answer', () => json({ DataList: [{ LogOutFromOnBoardingStatus: 'Success' }] })],
    ['a refusal', () => json({ DataList: [{ LogOutFromOnBoardingStatus: 'Failed' }] })],
    ['an empty list', () => json({ DataList: [] })],
    ['a server error', () => json({}, 500)],
    ['no answer', () => Promise.reject(new TypeError('refused'))],
  ])('%s: opens the login screen and deletes all personal data', async (_, answer) => {
    const { sent, router } = startService(answer);
    logIn(role);
    sessionVars.lastAPIHitTime = 5;
    // The second call gets the promise of the first, so one request goes out and the reason stays
    // "requested".
    await Promise.all([endSession('requested'), endSession('expired')]);
    expect(sent).toHaveLength(1);
    expect(router.fragment).toBe('user_login');
    expect(isBusy()).toBe(false);
    // `closeChat` runs twice, in `closeSession` and again on the session reset, but the first run
    // removes `App.chat`.
    expect(closed).toHaveBeenCalledOnce();
    expect(currentUser()).toBeUndefined();
    expect(sessionVars).toMatchObject({ userLogout: true });
    // The word boundaries keep a longer number that happens to contain 1001 from failing the test.
    expect(JSON.stringify(sessionVars)).not.toMatch(/DEMO|\b1001\b|secret/);
    const { SubscriptionName, ...stored } = Object.fromEntries(
      Object.keys(localStorage).map((key) => [key, decryptLocalStorage(key)]),
    );
    // For the next login with a quick PIN.
    expect(SubscriptionName).toBe('DEMO');
    expect(stored).toMatchObject({ userrole: role, AutoLogin: 'false' });
    // With its quotes, "4" matches only a whole value, not a digit within another one.
    expect(JSON.stringify(stored)).not.toMatch(/token|DEMO|1001|Accepted|"4"/);
  });

  // `leave` returns before `closeSession`, so neither the chat nor the storage is touched.
  test('offline, the session continues', async () => {
    const { sent, router } = startService(() => json({}));
    logIn(role);
    settings.deviceOnline = false;
    await endSession('requested');
    expect(sent).toEqual([]);
    expect(alertShown()?.message).toBe(messages.subject.networkError);
    expect(router.fragment).toBe('home');
    expect(sessionVars.AuthToken).toBe('secret-session');
    expect(decryptLocalStorage('AuthToken')).toBe('stored-token');
    expect(closed).not.toHaveBeenCalled();
  });
});

test('a login during a running session closes its chat', () => {
  startService(() => json({}));
  logIn('candidate');
  resetSession();
  expect(closed).toHaveBeenCalledOnce();
  expect(App.chat).toBeUndefined();
});

test('the logout does not wait for a server that never answers', async () => {
  vi.useFakeTimers();
  const { router } = startService(() => new Promise(() => {}));
  logIn('candidate');
  // Not awaited, because the storage must be cleared synchronously, before the first wait in
  // `closeSession`.
  void logoutUser();
  // The user may close the application before the server answers.
  expect(decryptLocalStorage('AutoLogin')).toBe('false');
  // Exactly `logoutTimeout`. The async variant also lets the promise callbacks after the timer
  // run.
  await vi.advanceTimersByTimeAsync(3000);
  vi.useRealTimers();
  expect(router.fragment).toBe('user_login');
  expect(isBusy()).toBe(false);
  expect(decryptLocalStorage('AuthToken')).toBe('');
});

// A requested logout goes straight to the login, so `hasEnded` is not added to the job either.
test("a logout deletes an applicant's entries, but keeps the scanned job", async () => {
  startService(() => json({}));
  const job = { params: { requisitionID: '7' }, config: { jobTitle: 'Deckhand' } };
  sessionVars.mRecruitment = Object.assign({ contactVerified: true }, job);
  await logoutUser();
  expect(sessionVars.mRecruitment).toEqual(job);
});

test('sends the logout request of each role', async () => {
  const { sent } = startService(() => json({}));
  logIn('employer');
  await logoutUser();
  logIn('candidate');
  // The first logout has emptied the session, so the applicant's fields are set again.
  // `ApplicantId` is sent as `ApplicantID`.
  Object.assign(sessionVars, { SubscriptionName: 'DEMO', ApplicantId: '1001', AuthToken: 'secret-session' });
  await logoutUser();
  expect(sent.map(({ url }) => url)).toEqual([
    expect.stringMatching(/\/api\/CallAPI$/),
    expect.stringMatching(/\/LogOutFromOnBoarding$/),
  ]);
  expect(sent[0]?.body).toBe('{"Method":"LogOut","Module":"Authentication","Token":"secret-session"}');
  const { Input, SyncVal } = JSON.parse(sent[1]?.body ?? '');
  expect(decryptRequestText(Input, SyncVal, requestIv())).toBe(
    '{"ApplicantID":"1001","SubscriptionName":"DEMO","AuthToken":"secret-session","ErrorDesc":"User Logged Out"}',
  );
});

// The stored token plays the other tab's session. If it equals this tab's "secret-session", a
// logout request would end the session that the other tab is using.
test.each([
  ['ends it', 'new-session', 1],
  ['does not end it if the service has continued it there', 'secret-session', 0],
])('a login in another tab that replaces the session %s', async (_, token, requests) => {
  const { sent } = startService(() => json({}));
  settings.webApp = true;
  encryptLocalStorage('AuthToken', token);
  await closeSession('replaced');
  expect(sent).toHaveLength(requests);
});

test('an idle timeout ends the session once', async () => {
  const { sent, router } = startService(() => json({}));
  sessionTimeOut();
  // The timeout event returns no promise to await, so the test polls for the screen.
  await expect.poll(() => router.fragment).toBe('user_login');
  sessionTimeOut();
  await expect.poll(() => isBusy()).toBe(false);
  expect(sent).toHaveLength(1);
});

test('a session left behind in another tab is not ended once somebody has logged in here', () => {
  const { sent } = startService(() => json({}));
  let releaseLock = () => {};
  const request = async (_name: string, run: () => void) => {
    // Keeps the callback instead of running it, so that the test decides when the lock is granted.
    // Calls with options as the second argument are ignored.
    if (typeof run === 'function') releaseLock = run;
  };
  vi.stubGlobal('navigator', { locks: { request } });
  settings.webApp = true;
  sessionVars.userLogout = true;
  encryptLocalStorage('AuthToken', 'of the other tab');
  endPreviousSession();
  // The new login happens while the earlier cleanup still waits for the lock.
  beginSession('candidate', { SubscriptionName: 'DEMO', ApplicantId: '1001', AuthToken: 'own' });
  // Grants the lock late: the callback must notice the new login, send nothing and leave its token
  // stored.
  releaseLock();
  vi.unstubAllGlobals();
  expect(sent).toEqual([]);
  expect(decryptLocalStorage('AuthToken')).toBe('own');
});
