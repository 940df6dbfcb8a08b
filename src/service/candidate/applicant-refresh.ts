// Fetches the applicant's classic record again, for home and dashboard after a decision.
import { type CallOptions, classic, withoutAlerts } from '../wire/frames';
import { storeRecord } from './applicant-info';
import { type Candidate, candidate } from './record';

/** Resolves with the new record, or with nothing once a failure has been shown or handled. */
export async function refreshApplicant(options: CallOptions = {}): Promise<Candidate | undefined> {
  const row = (await classic('GetApplicantInfo', {}, options))?.DataList?.[0];
  if (!row) return undefined;
  storeRecord(row);
  return candidate();
}

/** For checking whether a change was saved after its answer was lost. */
export function fetchRecordSilently(): Promise<Candidate | undefined> {
  return refreshApplicant(withoutAlerts);
}
