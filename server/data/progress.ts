// Moves candidates to the next stage after HR has saved the salary, verified the documents or confirmed the joining
// date.
import { addDays } from '../../src/lib/dates';
import type { Candidate } from './candidates';
import { documentsOf, requestJoinerDocuments } from './checklist';
import { sentNotices } from './notices';
import type { Store } from './store';

const daysToJoin = 28;

/** Called after the salary has been saved. Returns true if this has sent the offer. */
export function makeOffer(store: Store, now: number, candidate: Candidate): boolean {
  const { company, id, stageId, offerStatus } = candidate;
  if (stageId < 70 || stageId >= 100 || offerStatus) return false;
  Object.assign(candidate, {
    stageId: 100,
    stageName: 'OnBoarding',
    staged: false,
    stageStatus: '',
    joining: addDays(new Date(now), daysToJoin),
    acceptanceFlow: true,
    acceptanceVideo: true,
  } satisfies Partial<Candidate>);
  requestJoinerDocuments(store, candidate);
  const text = `${company.name} has an offer for you! To read it, log in with ${company.code} and ${id}.`;
  sentNotices(store).unshift({ way: 'SMS', text, people: [candidate], at: now });
  return true;
}

/**
 * Updates the stage after all documents have been reviewed. If one was rejected, the candidate must submit it again.
 */
export function concludeReview(store: Store, candidate: Candidate): void {
  if (candidate.stageId < 110 || candidate.stageId > 130) return;
  const entries = documentsOf(store, candidate);
  const some = (status: string, mandatory = false) =>
    entries.some((row) => row.DocumentStatus === status && (!mandatory || row.IsMandatory));
  if (some('Submitted')) return;
  const isMissing = some('Rejected') || some('Not Submitted', true);
  candidate.stageId = isMissing ? 110 : verifiedStage(candidate);
}

const verifiedStage = ({ employeeCode }: Candidate): number => (employeeCode ? 140 : 130);

/** Generates another code each time. */
export function confirmJoining({ candidates }: Store, candidate: Candidate): string {
  const { company } = candidate;
  const codes = candidates.map((known) =>
    known.company === company ? Number(known.employeeCode.slice(1)) : 0,
  );
  candidate.employeeCode = `${company.code[0]}${Math.max(4000, ...codes) + 1}`;
  if (candidate.stageId === 130) candidate.stageId = verifiedStage(candidate);
  return candidate.employeeCode;
}
