// @vitest-environment node
import { expect, test } from 'vitest';
import { documentsOf } from './checklist';
import { concludeReview, confirmJoining, makeOffer } from './progress';
import { createStore, findCandidate, findCompany } from './store';

/**
 * Months count from 0 here, so this is 4 January 2027, 9:00 UTC.
 */
const now = Date.UTC(2027, 0, 4, 9);

/**
 * Creates another store for each call, so that tests can change candidates freely.
 */
function findInNewStore(id: string) {
  const store = createStore(now);
  const candidate = findCandidate(store, findCompany(store, 'DEMO'), id);
  if (!candidate) throw new Error(`Unknown candidate: ${id}`);
  return { store, candidate };
}

test('an offer is sent once, and only after HR has forwarded the candidate', () => {
  const { store, candidate } = findInNewStore('1020');
  expect(makeOffer(store, now, candidate)).toBe(false);
  // 70 is the lowest stage at which makeOffer() sends an offer.
  candidate.stageId = 70;
  expect(makeOffer(store, now, candidate)).toBe(true);
  candidate.offerStatus = 'Accepted';
  // The first offer has moved the candidate to stage 100, which blocks a second one, as does the
  // status that was set above. The stage must not change again.
  expect([makeOffer(store, now, candidate), candidate.stageId]).toEqual([false, 100]);
});

test('employee codes are unique', () => {
  const { store, candidate } = findInNewStore('1002');
  // The same candidate comes twice in a row, because a repeated confirmation must also give
  // another code.
  const people = [candidate, candidate, ...store.candidates.slice(0, 20)];
  const codes = people.map((person) => confirmJoining(store, person));
  expect(new Set(codes).size).toBe(codes.length);
});

// All cases start at stage 120. "Submitted" stays there, because the review is not finished. The
// employee code only matters if nothing is missing: it decides between 130 and 140.
test.each([
  ['Verified', '', 130],
  ['Verified', 'D4001', 140],
  ['Rejected', 'D4001', 110],
  ['Submitted', '', 120],
  ['Not Submitted', '', 110],
] as const)(
  'with one document "%s" and the code "%s" a candidate is at stage %i',
  (DocumentStatus, code, stage) => {
    const { store, candidate } = findInNewStore('1016');
    Object.assign(candidate, { stageId: 120, employeeCode: code });
    // With all documents verified first, the one that is changed next decides the result alone.
    // This relies on documentsOf() returning the same objects on each call. The case "Not
    // Submitted" also needs the first document to be mandatory.
    for (const entry of documentsOf(store, candidate)) entry.DocumentStatus = 'Verified';
    Object.assign(documentsOf(store, candidate)[0] ?? {}, { DocumentStatus });
    concludeReview(store, candidate);
    expect(candidate.stageId).toBe(stage);
  },
);
