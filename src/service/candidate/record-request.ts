// The request for the record of the logged-in candidate.
import { sessionVars } from '../../app/session';
import type { ApplicantInfo } from '../../contracts/session';
import { hasContent } from '../../lib/has-content';
import { type CallOptions, micro } from '../wire/frames';

/** The record may be empty. Resolves to nothing if there was no answer. */
export async function requestRecord(options: CallOptions): Promise<ApplicantInfo | undefined> {
  const reply = await micro('GetApplicantInfoMser', { AuthToken: sessionVars.AuthToken ?? '' }, options);
  const { data } = reply ?? {};
  return reply && (data && hasContent(data) ? data : {});
}
