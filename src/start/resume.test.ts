/*
 * Runs onResume for several pages, roles and offer states, and compares the calls of the replaced
 * getApplicantInfo with the last column of the table. The fake clock is not advanced, so what
 * onResume puts off with setTimeout does not run within a row.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { sessionVars } from '../app/session';
import { getApplicantInfo } from '../service/candidate/applicant-info';
import { encryptLocalStorage } from '../service/session/storage';
import { onResume } from './resume';

vi.mock('../service/candidate/applicant-info', () => ({ getApplicantInfo: vi.fn() }));

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
});

test.each([
  ['dashboard', 'candidate', 'Accepted', 1],
  ['home', 'candidate', 'Accepted', 0],
  ['skillsQualifications', 'candidate', 'Accepted', 0],
  ['trainingDetails', 'candidate', 'ConfirmLater', 0],
  ['dashboard', 'candidate', '', 0],
  ['dashboard', 'employer', 'Accepted', 0],
])('coming back to %s as %s with offer "%s" asks %i times', (page, role, offer, times) => {
  sessionVars.currentPage = page;
  encryptLocalStorage('userrole', role);
  encryptLocalStorage('OfferStatus', offer);
  onResume();
  expect(getApplicantInfo).toHaveBeenCalledTimes(times);
});
