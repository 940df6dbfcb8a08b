/*
 * Checks which names HR sees for candidates who share a name, have one of their own or are not in
 * the list.
 */
import { expect, test } from 'vitest';
import { sessionVars } from '../../app/session';
import type { CandidateListRow } from '../../contracts/candidates';
import { nameOf, rememberCandidates } from './senders';

test('HR sees the applicant ID beside a name that is not enough to know the candidate', () => {
  sessionVars.EmployerLoginRole = true;
  const names = { 1: 'Ravi Kumar', 2: 'Ravi Kumar', 3: 'Ravi Das' };
  rememberCandidates(
    Object.entries(names).map(
      ([ApplicantID, CandidateName]) => ({ ApplicantID, CandidateName }) as CandidateListRow,
    ),
  );
  // Code 4 has no row, so the signed name Ravi is used and gets the ID.
  const shown = ['1', '3', '4'].map((code) => nameOf(code, 'Ravi'));
  expect(shown).toEqual(['Ravi Kumar (1)', 'Ravi Das', 'Ravi (4)']);
});
