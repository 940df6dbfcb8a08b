import { expect, test } from 'vitest';
import { documentsGate, homeOf, onceDecided, type Standing } from './menu-gates';

const standing = (known: Partial<Standing>): Standing => ({
  userrole: 'candidate',
  OfferStatus: '',
  IsStagingFlag: 'false',
  IsUploadAvailable: 'true',
  IsSalaryBreakupVisible: 'true',
  ApplicationStageStatus: '',
  ...known,
});

test.each([
  [{ userrole: 'employer', OfferStatus: 'Accepted' }, 'employerDashboard'],
  [{ OfferStatus: 'Accepted' }, 'dashboard'],
  [{ OfferStatus: '' }, 'home'],
  [{ OfferStatus: 'ConfirmLater' }, 'home'],
  [{ OfferStatus: 'Rejected' }, undefined],
])('Home of %o is %s', (known, home) => {
  expect(homeOf(standing(known))).toBe(home);
});

test.each([
  ['', 'offerFirst'],
  ['ConfirmLater', 'offerFirst'],
  ['Discussed', undefined],
  ['Accepted', undefined],
])('Connect and My Profile with the offer "%s": %s', (OfferStatus, refusal) => {
  expect(onceDecided(standing({ OfferStatus }))).toBe(refusal);
});

const staged = { IsStagingFlag: 'true' };

test.each([
  [{ OfferStatus: 'Accepted' }, undefined],
  [{ OfferStatus: '' }, 'offerFirst'],
  [{ OfferStatus: 'Accepted', IsUploadAvailable: 'false' }, 'noUpload'],
  [{ ...staged, ApplicationStageStatus: 'Sourcing' }, undefined],
  [{ ...staged, ApplicationStageStatus: 'Sourcing', IsUploadAvailable: 'false' }, 'noUpload'],
  [{ ...staged, ApplicationStageStatus: 'sourcing', OfferStatus: 'ConfirmLater' }, 'offerFirst'],
  [{ ...staged, ApplicationStageStatus: 'OnBoarding', OfferStatus: 'ConfirmLater' }, undefined],
  [{ ...staged, ApplicationStageStatus: 'OnBoarding' }, 'offerFirst'],
  [{ ...staged, OfferStatus: 'ACCEPTED' }, undefined],
])('Documents with %o: %s', (known, refusal) => {
  expect(documentsGate(standing(known))).toBe(refusal);
});
