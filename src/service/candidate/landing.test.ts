/*
 * Checks in tables which screen a candidate lands on. Each row's record goes through `learn`,
 * `landingFacts` reads the facts back, and `landing` applies one set of rules to them without
 * opening anything. The first table covers the stages under `stagedLanding`; the second compares
 * the login, refresh and dashboard rules on phone and in the browser. Only the last test performs
 * a redirect.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { App } from '../../app/app';
import { sessionVars } from '../../app/session';
import { newUser } from '../../app/user';
import { settings } from '../../config/settings';
import type { ApplicantInfo } from '../../contracts/session';
import {
  checkStageIdAndRedirect,
  dashboardLanding,
  type LandingRules,
  landing,
  landingFacts,
  loginLanding,
  refreshLanding,
  stagedLanding,
} from './landing';
import { learn } from './record';

// Rows learn partial records, so what an earlier row has stored must be gone before the next one.
beforeEach(() => {
  localStorage.clear();
  newUser();
});

type Known = ApplicantInfo & { isProceedAccepted?: boolean };

/**
 * `isProceedAccepted` is the candidate's own choice and not part of the service's record, so it is
 * learned separately, and as `false` unless a row sets it.
 */
function landingOf(rules: LandingRules, { isProceedAccepted = false, ...record }: Known, browser = false) {
  settings.webApp = browser;
  learn({ record });
  learn({ isProceedAccepted });
  return landing(rules, landingFacts());
}

const training = { isTraining: true };
const [sourcing, onboarding, afterwards] = ['Sourcing', 'OnBoarding', 'CheckListPostOnBoarding'].map(
  (applicationStageStatus) => ({ applicationStageStatus }),
);
/**
 * Usually puts the status screen first and moves the real target to `nextScreen`: a training
 * candidate in sourcing goes from 'document_upload' to 'showStatus', then 'document_upload'. After
 * onboarding, a training candidate skips it and lands on home.
 */
const showStatusScreen = true;

// The columns are a label, the stage record, further fields, the route and the screen after it.
// Without a stage, `stageId` decides for other candidates: 80 opens 'candidateStageStatus', 95 and
// 0 the dashboard. `isLandingPage` lets the id 90 win over the onboarding stage, but a training
// candidate with the id 80 still gets 'document_upload'.
test.each<[string, ApplicantInfo | undefined, Known, string, string?]>([
  ['training, no stage', {}, training, 'dashboard'],
  ['training', sourcing, training, 'document_upload'],
  ['training', { ...sourcing, showStatusScreen }, training, 'showStatus', 'document_upload'],
  ['training', { ...onboarding, showStatusScreen }, training, 'showStatus', 'home'],
  [
    'training',
    { ...onboarding, showStatusScreen },
    { ...training, offerStatus: 'Accepted' },
    'showStatus',
    'dashboard',
  ],
  ['training', onboarding, { ...training, offerStatus: 'ConfirmLater' }, 'document_upload'],
  ['training', onboarding, { ...training, isProceedAccepted: true }, 'document_upload'],
  ['training', onboarding, { ...training, offerStatus: 'Accepted' }, 'home'],
  ['training', afterwards, { ...training, offerStatus: 'ConfirmLater' }, 'home'],
  ['training', afterwards, { ...training, offerStatus: 'Accepted' }, 'dashboard'],
  ['training', { ...afterwards, showStatusScreen }, training, 'home'],
  ['training', { applicationStageStatus: 'joined' }, training, 'dashboard'],
  ['training, by stage id', { ...sourcing, isLandingPage: true, stageId: 80 }, training, 'document_upload'],
  ['other', sourcing, {}, 'document_upload'],
  ['other', { ...sourcing, showStatusScreen }, {}, 'showStatus', 'document_upload'],
  ['other', { ...onboarding, showStatusScreen }, {}, 'showStatus', 'home'],
  ['other', onboarding, { offerStatus: 'Accepted' }, 'dashboard'],
  ['other', onboarding, { offerStatus: 'ConfirmLater' }, 'home'],
  ['other', { ...afterwards, showStatusScreen }, {}, 'showStatus', 'dashboard'],
  ['other', afterwards, {}, 'dashboard'],
  ['other', { applicationStageStatus: 'joined' }, {}, 'dashboard'],
  ['other, no stage', { stageId: 80 }, {}, 'candidateStageStatus'],
  ['other, no stage', { stageId: 95 }, {}, 'dashboard'],
  ['other, no stage', { stageId: 0 }, {}, 'dashboard'],
  ['other, by stage id', { ...onboarding, isLandingPage: true, stageId: 90 }, {}, 'candidateStageStatus'],
])(
  'first screen of a staged candidate: %s, %o, %o',
  (_who, record, more, route, nextScreen = 'dashboard') => {
    // Rows without a fifth column are not exempt: their `nextScreen` must be 'dashboard'.
    expect(landingOf(stagedLanding, { ...record, ...more })).toMatchObject({ route, nextScreen });
  },
);

const onPhone = false;
const inBrowser = true;
/**
 * The flag sends a candidate through the stage rules. An accepted offer at login then opens
 * 'document_upload' on the phone, but the dashboard in the browser.
 */
const staged = { ...sourcing, isStagingFlag: true };

// `undefined` means that no screen is opened, as for a rejected offer under all three sets of
// rules. The same staged candidate with "ConfirmLater" gets home at login but 'document_upload' on
// a refresh. In the browser, a refresh after acceptance goes by `stageName`: 'OnBoarding' opens
// home, 'Sourcing' nothing.
test.each<[string, LandingRules, ApplicantInfo, boolean, string | undefined]>([
  ['login', loginLanding, { offerStatus: 'Accepted' }, onPhone, 'dashboard'],
  ['login', loginLanding, { ...staged, offerStatus: 'Accepted' }, onPhone, 'document_upload'],
  ['login', loginLanding, { ...staged, offerStatus: 'Accepted' }, inBrowser, 'dashboard'],
  ['login', loginLanding, { offerStatus: 'Rejected' }, onPhone, undefined],
  ['login', loginLanding, { ...staged, offerStatus: 'Discussed' }, onPhone, 'home'],
  ['login', loginLanding, { ...staged, offerStatus: 'ConfirmLater' }, onPhone, 'home'],
  ['login', loginLanding, staged, inBrowser, 'document_upload'],
  ['login', loginLanding, {}, onPhone, 'home'],
  ['refresh', refreshLanding, { offerStatus: 'Accepted', stageName: 'OnBoarding' }, inBrowser, 'home'],
  ['refresh', refreshLanding, { offerStatus: 'Accepted', stageName: 'Sourcing' }, inBrowser, undefined],
  ['refresh', refreshLanding, { ...staged, offerStatus: 'Accepted' }, onPhone, 'document_upload'],
  ['refresh', refreshLanding, { offerStatus: 'Accepted' }, onPhone, 'dashboard'],
  ['refresh', refreshLanding, { offerStatus: 'Rejected' }, onPhone, undefined],
  ['refresh', refreshLanding, { ...staged, offerStatus: 'Discussed' }, onPhone, 'home'],
  ['refresh', refreshLanding, { ...staged, offerStatus: 'ConfirmLater' }, onPhone, 'document_upload'],
  ['refresh', refreshLanding, {}, inBrowser, 'home'],
  ['dashboard', dashboardLanding, { ...staged, offerStatus: 'Accepted' }, onPhone, 'dashboard'],
  ['dashboard', dashboardLanding, { offerStatus: 'Accepted' }, inBrowser, undefined],
  ['dashboard', dashboardLanding, { offerStatus: 'Rejected' }, onPhone, undefined],
  ['dashboard', dashboardLanding, { offerStatus: 'Discussed' }, inBrowser, 'home'],
  ['dashboard', dashboardLanding, staged, onPhone, 'home'],
])('%s: %o %o, browser %s, opens %s', (_caller, rules, record, browser, route) => {
  expect(landingOf(rules, record, browser).route).toBe(route);
});

test('redraws home if it is already open', () => {
  // Has to be set before the redirect, since the case under test is that the target is already the
  // current page.
  sessionVars.currentPage = 'home';
  App.controller.showHome = vi.fn();
  // Takes its record directly, so nothing is learned first.
  checkStageIdAndRedirect({ ...afterwards, ...training });
  expect(App.controller.showHome).toHaveBeenCalledOnce();
});
