// Loads the description of a job whose link an applicant has opened or whose QR code they have scanned.
import { sessionVars } from '../../app/session';
import type { View } from '../../screen/view';
import { endPreviousSession } from '../../service/session/changeover';
import { chooseRole } from '../../service/session/identity';
import type { CallOptions } from '../../service/wire/frames';
import { currentJob, recruitmentCall } from '../../service/wire/recruitment';
import { setServerUrl } from '../../service/wire/servers';

export interface Requisition {
  subscriptionName?: string;
  requisitionID?: string;
}

/** Applicants use the candidate role, whichever login tab was open. The company in the code selects the server. */
export function chooseServer(subscriptionName: string): void {
  endPreviousSession();
  chooseRole('candidate');
  sessionVars.SubscriptionName = subscriptionName;
  setServerUrl();
}

/**
 * Loads the description and returns whether there is one to show. Shows an alert if the request fails, unless `options`
 * say otherwise, but none if the job does not exist.
 */
export async function openJobDescription(
  params: Requisition,
  view: View,
  options: CallOptions = {},
): Promise<boolean> {
  sessionVars.mRecruitment = { params };
  const job = currentJob();
  if (!job.subscriptionName || !job.requisitionId) {
    sessionVars.mRecruitment = { params, isGone: true };
    return false;
  }
  let reason: string | undefined;
  const refused = (text: string) => {
    reason = text;
  };
  const reply = await recruitmentCall('JobDescriptionByRequisitionId', job, { view, refused, ...options });
  if (!reply && !reason) return false;
  const hasJob = Object.keys(reply?.data ?? {}).length > 0;
  sessionVars.mRecruitment = hasJob
    ? { params, config: { ...reply?.data } }
    : { params, isGone: true, reason };
  return hasJob;
}
