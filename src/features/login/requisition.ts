// From a job requisition's address or code to its description: the way in for somebody who applies.
import { showAlert } from '../../app/notices';
import { sessionVars } from '../../app/session';
import { deployment } from '../../config/deployment';
import { settings } from '../../config/settings';
import type { View } from '../../screen/view';
import { endSessionBehind } from '../../service/session/changeover';
import { encryptLocalStorage } from '../../service/session/storage';
import { type CallOptions, micro } from '../../service/wire/frames';
import { setServerUrl } from '../../service/wire/servers';

export interface Requisition {
  subscriptionName?: string;
  requisitionID?: string;
}

/** Whoever applies is no employer, whichever tab was open: the company of the code chooses the server. */
export function chooseServer(subscriptionName: string): void {
  endSessionBehind();
  encryptLocalStorage('userrole', 'candidate');
  sessionVars.SubscriptionName = subscriptionName;
  setServerUrl();
}

const alerts = {
  offline: () => showAlert('netErr'),
  failed: () => showAlert('somethingwentwrong'),
} satisfies CallOptions;

/**
 * Fetches the description; true once it can be shown. A failure has been told by then, unless `how` says otherwise; that
 * there is no such job, has not. Whoever has left the screen that asked is not called back.
 */
export async function openJobDescription(
  params: Requisition,
  view: View,
  how: CallOptions = alerts,
): Promise<boolean> {
  const { testValues } = deployment;
  const test = settings.production_mode ? undefined : testValues;
  const subscriptionName = params.subscriptionName || test?.subscriptionName;
  const requisitionId = params.requisitionID || test?.requisitionId;
  sessionVars.mRecruitment = { params, isGone: !subscriptionName || !requisitionId };
  if (!subscriptionName || !requisitionId) return false;
  const reply = await micro(
    'JobDescriptionByRequisitionId',
    { subscriptionName, requisitionId },
    { view, keepRefusal: true, ...how },
  );
  if (!reply) return false;
  const { data } = reply;
  sessionVars.mRecruitment = data ? { params, config: { ...data } } : { params, isGone: true };
  return !!data;
}
