/*
 * Feeds candidate records to the menu's rules and checks what each returns: a fragment to open, a
 * reason for refusal, or undefined if nothing blocks the item. The rules read shared state, so
 * role, user and record are set up again before each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { newUser } from '../app/user';
import { learn } from '../service/candidate/record';
import { chooseRole } from '../service/session/identity';
import { decisionGate, documentsGate, homeFragment } from './menu-gates';

beforeEach(() => {
  chooseRole('candidate');
  newUser();
  // Without this, `documentsGate` would answer 'noUpload' wherever the offer does not block first.
  learn({ IsUploadAvailable: true });
});

test.each([
  [{ OfferStatus: 'Accepted' }, 'dashboard'],
  [{ OfferStatus: '' }, 'home'],
  [{ OfferStatus: 'ConfirmLater' }, 'home'],
  [{ OfferStatus: 'Rejected' }, undefined],
])('the home page for %o is %s', (known, home) => {
  learn(known);
  expect(homeFragment()).toBe(home);
  // The role is checked before the offer, so even a rejected offer no longer matters.
  chooseRole('employer');
  expect(homeFragment()).toBe('employerDashboard');
});

test.each([
  ['', 'offerFirst'],
  ['ConfirmLater', 'offerFirst'],
  ['Discussed', undefined],
  ['Accepted', undefined],
])('Connect and My Profile with the offer "%s": %s', (OfferStatus, refusal) => {
  learn({ OfferStatus });
  expect(decisionGate()).toBe(refusal);
});

const staged = { IsStagingFlag: true };

// Stage and offer are joined into one key: 'OnBoarding' with 'ConfirmLater' gives 'onboarding
// ConfirmLater', which is due, but without a decision 'onboarding ', which is not.
test.each([
  [{ OfferStatus: 'Accepted' }, undefined],
  [{ OfferStatus: '' }, 'offerFirst'],
  [{ OfferStatus: 'Accepted', IsUploadAvailable: false }, 'noUpload'],
  [{ ...staged, ApplicationStageStatus: 'Sourcing' }, undefined],
  [{ ...staged, ApplicationStageStatus: 'Sourcing', IsUploadAvailable: false }, 'noUpload'],
  [{ ...staged, ApplicationStageStatus: 'sourcing', OfferStatus: 'ConfirmLater' }, 'offerFirst'],
  [{ ...staged, ApplicationStageStatus: 'OnBoarding', OfferStatus: 'ConfirmLater' }, undefined],
  [{ ...staged, ApplicationStageStatus: 'OnBoarding' }, 'offerFirst'],
  [{ ...staged, OfferStatus: 'ACCEPTED' }, undefined],
])('Documents with %o: %s', (known, refusal) => {
  learn(known);
  expect(documentsGate()).toBe(refusal);
});
