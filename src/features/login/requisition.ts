// Loads the description of a job whose link an applicant has opened or whose QR code they have scanned.
import { showAlert } from '../../app/notices';
import { sessionVars } from '../../app/session';
import type { View } from '../../screen/view';
import { endPreviousSession } from '../../service/session/changeover';
import { chooseRole } from '../../service/session/identity';
import { attempt } from '../../service/wire/attempt';
import { type CallOptions, micro } from '../../service/wire/frames';
import { currentJob } from '../../service/wire/recruitment';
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

const alerts = {
  offline: () => showAlert('netErr'),
  failed: () => showAlert('somethingwentwrong'),
} satisfies CallOptions;

/**
 * Loads the description and returns whether there is one to show. Shows an alert if the request fails, unless `options`
 * say otherwise, but none if the job does not exist.
 */
export async function openJobDescription(
  params: Requisition,
  view: View,
  options: CallOptions = alerts,
): Promise<boolean> {
  sessionVars.mRecruitment = { params };
  const job = currentJob();
  if (!job.subscriptionName || !job.requisitionId) {
    sessionVars.mRecruitment = { params, isGone: true };
    return false;
  }
  const { reply, error } = await attempt((failed) =>
    micro('JobDescriptionByRequisitionId', job, { view, ...options, failed }),
  );
  if (error && error.reason === undefined) options.failed?.(error);
  if (!reply && error?.reason === undefined) return false;
  const hasJob = Object.keys(reply?.data ?? {}).length > 0;
  sessionVars.mRecruitment = hasJob
    ? { params, config: { ...reply?.data } }
    : { params, isGone: true, reason: error?.reason };
  return hasJob;
}
