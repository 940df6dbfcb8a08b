/*
 * Saves progress under a mobile number with its leading zero, then checks that the same number
 * without it finds this progress and another number finds nothing.
 */
import { expect, test } from 'vitest';
import { sessionVars } from '../../app/session';
import { newUser } from '../../app/user';
import { rememberApplied, savedProgress, saveProgress } from './saved-progress';

function verify(mobile: string): void {
  sessionVars.mRecruitment = {
    params: { subscriptionName: 'DEMO', requisitionID: '2101' },
    contactVerified: true,
  };
  newUser().set({ mobile });
}

// Completing the application deletes both spellings, so the tab cannot reappear.
test('applicants find what an earlier release has saved under their number with its leading zero', () => {
  verify('0612345678');
  saveProgress({ tab: 'documents' });
  verify('612345678');
  expect(savedProgress()).toEqual({ tab: 'documents' });
  rememberApplied('4001');
  expect(savedProgress()).toEqual({ applied: '4001' });
  verify('612345679');
  expect(savedProgress()).toEqual({});
});
