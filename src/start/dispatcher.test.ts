/*
 * Checks which first step index() takes for several combinations of platform, quick PIN and stored
 * login. Page loading and the applicant request are replaced by spies, and the calls that these
 * received tell whether a row ended in 'login' or in 'applicant info'.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { loadPage } from '../app/pages';
import { resetSession } from '../app/person';
import { sessionVars } from '../app/session';
import { settings } from '../config/settings';
import { getApplicantInfo } from '../service/candidate/applicant-info';
import { encryptLocalStorage } from '../service/session/storage';
import { index } from './dispatcher';

vi.mock('../app/pages', () => ({ loadPage: vi.fn() }));
vi.mock('../service/candidate/applicant-info', () => ({ getApplicantInfo: vi.fn() }));

beforeEach(() => {
  vi.clearAllMocks();
  localStorage.clear();
  resetSession();
});

const login = { AutoLogin: 'true', SubscriptionName: 'DEMO', ApplicantID: '1001', AuthToken: 'token' };

test.each([
  ['a device with quick PIN', { enableQuickPin: true }, login, 'login'],
  ['a device without a stored login', { enableQuickPin: false }, {}, 'login'],
  ['a device with a stored login', { enableQuickPin: false }, login, 'applicant info'],
  [
    'a device whose candidate rejected the offer',
    { enableQuickPin: false },
    { ...login, OfferStatus: 'Rejected' },
    'login',
  ],
  ['a browser', { webApp: true }, {}, 'login'],
  ['a browser with a stored login', { webApp: true, enableQuickPin: false }, login, 'login'],
])('%s', (_name, switches, stored, expected) => {
  // Only webApp is reset for every row. The row 'a browser' sets no enableQuickPin, so it runs
  // with the value of the row before.
  Object.assign(settings, { webApp: false }, switches);
  for (const [key, value] of Object.entries(stored)) encryptLocalStorage(key, value);
  index();
  // A step that did not happen is falsy and drops out. If both happened, the joined text would be
  // 'login, applicant info', which no row expects.
  const done = [
    vi.mocked(loadPage).mock.calls.some(([page]) => page === 'userLogin') && 'login',
    vi.mocked(getApplicantInfo).mock.calls.length && 'applicant info',
  ];
  expect(done.filter(Boolean).join(', ')).toBe(expected);
  if (expected === 'applicant info') {
    expect(sessionVars).toMatchObject({ SubscriptionName: 'DEMO', ApplicantId: '1001', AuthToken: 'token' });
  }
});
