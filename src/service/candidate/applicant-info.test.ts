/*
 * Runs a candidate's session from the service's answer to the screen that opens. `startService`
 * supplies the answers, `learn` puts a record in place beforehand, and `landAfterLogin` or
 * `getApplicantInfo` does the work. The results are read from the route, the alert, the user
 * record and the encrypted storage. Whether `sessionVars.currentPage` is set decides if a call
 * counts as a start-up, which needs a screen even when no new record arrives.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { App, app } from '../../app/app';
import { leaveTopmostPopup } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { messages } from '../../config/messages';
import { settings } from '../../config/settings';
import type { ApplicantInfo } from '../../contracts/session';
import { PageLayout } from '../../screen/layout';
import { beginSession } from '../session/changeover';
import { decryptLocalStorage } from '../session/storage';
import { alertShown, json, startService } from '../wire/fixture';
import { getApplicantInfo, landAfterLogin } from './applicant-info';
import { learn } from './record';

/**
 * A staged training candidate who has accepted. Tests spread this record and override the one or
 * two fields that matter to them.
 */
const asha: ApplicantInfo = {
  offerStatus: 'Accepted',
  candidateFirstName: 'Asha',
  isTraining: true,
  isUploadAvailable: true,
  isStagingFlag: true,
  stageId: 80,
};

const stored = (...keys: string[]) => keys.map(decryptLocalStorage);

beforeEach(() => {
  startService(() => json({ code: 1, data: {} }));
  // A bare layout is enough for home to open, as only the route is checked.
  app.pages.home = PageLayout;
  currentUser()?.set('mServiceJWT', 'bearer');
  settings.webApp = false;
  settings.disablePreSoftPost = false;
});

test("a new session starts without the last candidate's data", () => {
  learn({ record: asha });
  beginSession('candidate', { SubscriptionName: 'DEMO', ApplicantId: '1002', AuthToken: 'next' });
  // An empty record brings no values of its own, so anything read below could only be left over
  // from Asha.
  learn({ record: {} });
  expect(stored('name', 'StageID', 'IsUploadAvailable')).toEqual(['', '', '']);
});

test('a login sets up chat and kit mode from the record', () => {
  App.controller.connectChatSocket = vi.fn();
  settings.disablePreSoftPost = true;
  // Must be undone by `landAfterLogin`, which learns `false` before it applies the record; hence
  // the first 'false' below.
  learn({ isProceedAccepted: true });
  landAfterLogin({ record: { ...asha, offerStatus: 'ConfirmLater' } });
  expect(currentUser()?.attributes).toMatchObject({ mServiceJWT: 'bearer', candidateFirstName: 'Asha' });
  // The record has no `isDynamicForm`, which selects the fixed kit mode.
  expect([App.kitMode, settings.isDynamicProfileEnabled]).toEqual(['fixed', false]);
  expect(stored('isProceedAccepted', 'IsStagingFlag')).toEqual(['false', 'false']);
  expect(App.controller.connectChatSocket).toHaveBeenCalledOnce();
});

test('a training candidate who chose to proceed has the status "ConfirmLater", even before the service knows', async () => {
  const { router } = startService(() =>
    json({ code: 1, data: { ...asha, offerStatus: '', applicationStageStatus: 'onboarding' } }),
  );
  currentUser()?.set('mServiceJWT', 'bearer');
  // Unlike a login, `getApplicantInfo` keeps this choice. Together with `isTraining` and the empty
  // `offerStatus` of the answer, it makes `applyRecord` learn "ConfirmLater" before it picks the
  // screen.
  learn({ isProceedAccepted: true });
  await getApplicantInfo();
  expect(stored('OfferStatus')).toEqual(['ConfirmLater']);
  expect(currentUser()?.get('offerStatus')).toBe('ConfirmLater');
  expect(router.fragment).toBe('document_upload');
});

test('an expired session shows an alert, then the login', async () => {
  const { router } = startService(() => json({ code: 0, message: 'Invalid Token' }));
  currentUser()?.set('mServiceJWT', 'bearer');
  learn({ record: asha });
  await getApplicantInfo();
  expect(alertShown()?.message).toBe(messages.subject.sessionExpired);
  // The session ends only once the alert is confirmed, and the login follows a little later, so
  // the route is polled.
  alertShown()?.okay();
  await expect.poll(() => router.fragment).toBe('user_login');
  expect(stored('OfferStatus')).toEqual(['']);
});

test.each([
  ['a server error', () => json({}, 500)],
  ['a connection error', () => Promise.reject(new TypeError('reset'))],
  ['a token that cannot be renewed', () => json({}, 401)],
])('%s does not end the session', async (_what, answer) => {
  const { router } = startService(answer);
  currentUser()?.set('mServiceJWT', 'bearer');
  learn({ record: asha });
  // With a page open, a failed request leaves the route and the stored record as they were.
  sessionVars.currentPage = 'status';
  await getApplicantInfo();
  expect([router.fragment, alertShown(), ...stored('OfferStatus')]).toEqual(['home', undefined, 'Accepted']);
  // At start-up there is no screen yet.
  sessionVars.currentPage = undefined;
  // Starts from the other mode, to show that the stored record's company settings are applied even
  // though the request fails.
  App.kitMode = 'configured';
  learn({ record: { ...asha, isStagingFlag: false } });
  await getApplicantInfo();
  expect([router.fragment, App.kitMode]).toEqual(['dashboard', 'fixed']);
});

test('a restored session also gets a screen if the user cancels the request, or if the offer was rejected', async () => {
  const { router } = startService(() => json({ code: 1, data: { ...asha, offerStatus: 'Rejected' } }));
  currentUser()?.set('mServiceJWT', 'bearer');
  learn({ record: { ...asha, isStagingFlag: false } });
  // Not awaited yet, because the request has to be running when its popup is left. The rejected
  // answer is then not applied, and the stored "Accepted" leads to the dashboard.
  const loading = getApplicantInfo();
  leaveTopmostPopup();
  await loading;
  expect(router.fragment).toBe('dashboard');
  await getApplicantInfo();
  // A rejected offer has no landing route, so at start-up the login is opened beneath the alert,
  // without waiting for its button.
  expect([router.fragment, alertShown()?.message]).toEqual(['user_login', messages.subject.RejectedOffer]);
});
