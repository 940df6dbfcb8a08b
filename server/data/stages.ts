// Who is at which of HR's stages. The counters and the lists behind them ask this one function.
import type { Candidate } from './candidates';

type Test = (candidate: Candidate) => boolean;

/** By `ApplicationStageID`. An offer that is accepted or rejected stays so, whatever stage follows. */
const tests: Record<string, Test> = {
  '': () => true,
  100130: ({ stageId, offerStatus }) => stageId >= 100 && stageId <= 130 && offerStatus !== 'Rejected',
  100: ({ offerStatus }) => offerStatus === 'Accepted',
  109: ({ offerStatus }) => offerStatus === 'Rejected',
  300: ({ aadhaar }) => !!aadhaar,
};

export function atStage(given: unknown): Test {
  const id = String(given ?? '');
  return tests[id] ?? (({ stageId }) => stageId === Number(id));
}
