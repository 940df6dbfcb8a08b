// Keeps the candidate's record up to date: HR may send the offer or change the joining date, or the candidate may answer
// the offer on another device. The menu and most screens depend on it, so it is loaded again on every return.
import { vent } from '../../app/events';
import { isEmployer, isLoggedIn } from '../../app/person';
import { sessionVars } from '../../app/session';
import type { View } from '../../screen/view';
import { type CallOptions, inBackground, micro, withoutAlerts } from '../wire/frames';
import { refuseRejected, storeRecord, wasJustFetched } from './applicant-info';
import { land, loginLanding } from './landing';
import { candidate, isRecordKnown, learn, onCandidateChange } from './record';

vent.on('app:returned', () => void refreshRecord());

/** If the offer has been answered elsewhere, the screens that depend on the answer are left. */
export async function refreshRecord(options: CallOptions = inBackground): Promise<void> {
  const { offerStatus, isProceedAccepted } = candidate();
  if (isEmployer() || !isLoggedIn() || !isRecordKnown()) return;
  const request = { AuthToken: sessionVars.AuthToken ?? '' };
  const { data } = (await micro('GetApplicantInfoMser', request, options)) ?? {};
  // The reply is stale if the offer has been answered meanwhile.
  if (!data || candidate().offerStatus !== offerStatus) return;
  // The service may not know yet that this candidate has chosen to proceed.
  const isProceeding = isProceedAccepted && !data.offerStatus;
  storeRecord({ record: isProceeding ? { ...data, offerStatus } : data });
  learn({ isProceedAccepted: isProceeding });
  if (candidate().offerStatus === offerStatus) return;
  if (candidate().offerStatus === 'Rejected') refuseRejected();
  else vent.trigger('offer:answered');
}

/** Before something is refused because of the record, it is loaded again. */
export async function stillRefused<Reason>(check: () => Reason): Promise<Reason> {
  if (check()) await refreshRecord(withoutAlerts);
  return check();
}

/**
 * Redraws a screen whenever the record changes. If the offer has been answered elsewhere, the candidate continues as
 * after a login, unless the screen does not depend on the answer and `stays`.
 */
export function watchRecord(
  view: View,
  { stays = false, draw = () => view.render() }: { stays?: boolean; draw?: () => unknown } = {},
): void {
  onCandidateChange(view, draw);
  if (!stays) view.onceClosed(vent.on('offer:answered', () => land(loginLanding)));
  if (!wasJustFetched()) void refreshRecord();
}
