/*
 * Checks that a remembered application counts only for the same subscription and the same
 * requisition, by switching the open job in the session and asking again for each.
 */
import { expect, test } from 'vitest';
import { sessionVars } from '../../app/session';
import { newUser } from '../../app/user';
import { hasApplied } from './applicant';
import { rememberApplied } from './saved-progress';

test('an applicant who has applied for one job can apply for others', () => {
  newUser().set({ mobile: '9876543210' });
  const openJob = (subscriptionName: string, requisitionID: string) => {
    sessionVars.mRecruitment = { params: { subscriptionName, requisitionID }, contactVerified: true };
  };
  openJob('DEMO', '2101');
  // Must follow `openJob`, since the application is remembered for the job that is open.
  rememberApplied('4002');
  const hasAppliedFor = (...job: [string, string]) => {
    openJob(...job);
    return hasApplied();
  };
  expect(hasAppliedFor('DEMO', '2102')).toBe(false);
  expect(hasAppliedFor('FIXED', '2101')).toBe(false);
  expect(hasAppliedFor('DEMO', '2101')).toBe(true);
});
