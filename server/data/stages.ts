// Filters candidates by stage. Used for both the counters and the lists, so that they agree.
import type { Candidate } from './candidates';

type Test = (candidate: Candidate) => boolean;

/** By `ApplicationStageID`. Accepted and rejected offers are counted even if the candidate is at a later stage. */
const tests: Record<string, Test> = {
  '': () => true,
  100130: ({ stageId, offerStatus }) => stageId >= 100 && stageId <= 130 && offerStatus !== 'Rejected',
  100: ({ offerStatus }) => offerStatus === 'Accepted',
  109: ({ offerStatus }) => offerStatus === 'Rejected',
  300: ({ aadhaar }) => !!aadhaar,
};

export function stageFilter(given: unknown): Test {
  const id = String(given ?? '');
  return tests[id] ?? (({ stageId }) => stageId === Number(id));
}
