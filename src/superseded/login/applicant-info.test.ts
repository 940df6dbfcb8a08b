import { afterAll, beforeEach, expect, test } from 'vitest';
import { currentUser } from '../../app/user';
import { messages } from '../../config/messages';
import { settings } from '../../config/settings';
import { alertShown, json, startService } from '../../service/wire/fixture';
import { getApplicantInfo, getApplicantInfoWithOtp } from './applicant-info';

const { webApp } = settings;
beforeEach(() => {
  settings.webApp = false;
});
afterAll(() => {
  settings.webApp = webApp;
});

const staged = { IsStagingFlag: true, ApplicationStageStatus: 'Sourcing', StageID: 50 };

test.each([
  [
    'a browser before the offer',
    getApplicantInfo,
    true,
    { OfferStatus: 'Accepted', StageName: 'Sourcing' },
    'home',
  ],
  ['a browser after it', getApplicantInfo, true, { OfferStatus: 'Accepted' }, 'dashboard'],
  ['documents in stages', getApplicantInfo, false, staged, 'home'],
  ['documents in stages, with a code', getApplicantInfoWithOtp, false, staged, 'document_upload'],
])('%s', async (_what, enter, browser, row, expected) => {
  const { router } = startService(() => json({ DataList: [{ ...row, FirstName: 'Asha' }] }));
  router.navigate('user_login');
  settings.webApp = browser;
  currentUser()?.set('mServiceJWT', 'bearer');
  await enter();
  expect(router.fragment).toBe(expected);
  expect(currentUser()?.get('candidateFirstName')).toBe('Asha');
});

test('ends the session after the user has closed the alert about a missing record', async () => {
  const { router } = startService(() => json({ DataList: [] }));
  await getApplicantInfoWithOtp();
  expect(alertShown()?.message).toBe(messages.subject.DataListEmpty);
  alertShown()?.okay();
  await expect.poll(() => router.fragment).toBe('user_login');
});
