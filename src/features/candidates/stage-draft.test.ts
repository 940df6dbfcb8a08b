/*
 * Checks that StageDraft gives back an unsent text when at least half of the people asked for were
 * written to before.
 */
import { expect, test } from 'vitest';
import type { CandidateListRow } from '../../contracts/candidates';
import { StageDraft } from './stage-draft';

test('an unsent text comes back for the people for whom it was written, and for nobody else', () => {
  const draft = new StageDraft('');
  const writeTo = (...ids: number[]) =>
    draft.noticeFor(ids.map((CandidateID) => ({ CandidateID }) as CandidateListRow));
  writeTo(1, 2).text = 'Welcome, both of you';
  writeTo(3).text = 'See you on Monday';
  // The calls run in order: [3, 4] matches one of two, while the last finds only 3 and 4 among
  // five.
  expect([[2], [3, 4], [5], [3, 4, 5, 6, 7]].map((ids) => writeTo(...ids).text)).toEqual([
    'Welcome, both of you',
    'See you on Monday',
    '',
    '',
  ]);
});
