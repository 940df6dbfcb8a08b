// The request for the record of the logged-in candidate.
import { sessionVars } from '../../app/session';
import type { ApplicantInfo } from '../../contracts/session';
import { type CallOptions, micro } from '../wire/frames';

/** The record may be empty. Resolves to nothing if there was no answer. */
export async function requestRecord(options: CallOptions): Promise<ApplicantInfo | undefined> {
  const reply = await micro('GetApplicantInfoMser', { AuthToken: sessionVars.AuthToken ?? '' }, options);
  const { data = {} } = reply ?? {};
  // For somebody unknown, the service may send the fields without values.
  return reply && (Object.values(data).flat().some(Boolean) ? data : {});
}
