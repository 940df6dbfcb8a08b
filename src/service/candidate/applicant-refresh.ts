// The applicant's classic record, which home and dashboard fetch again after a decision.
import { type CallOptions, classic, withoutAlerts } from '../wire/frames';
import { storeRecord } from './applicant-info';
import { applyCandidateMenu, applyTrainingMenu } from './candidate-menu';
import { type Candidate, candidate } from './record';

/** Resolves with what holds now, or with nothing once a failure has been shown (or handed back). */
export async function refreshApplicant(options: CallOptions = {}): Promise<Candidate | undefined> {
  const row = (await classic('GetApplicantInfo', {}, options))?.DataList?.[0];
  if (!row) return undefined;
  storeRecord(row);
  applyCandidateMenu();
  applyTrainingMenu();
  return candidate();
}

/** For an answer that was lost on its way: what is on record now, without a word when that is lost too. */
export function fetchRecordSilently(): Promise<Candidate | undefined> {
  return refreshApplicant(withoutAlerts);
}
