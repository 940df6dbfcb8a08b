// Keeps the candidate's record up to date: HR may change the joining date, or the candidate may answer the offer on
// another device. Screens that show it refresh it in the background when they open and when the user returns to them.
import { isEmployer } from '../../app/person';
import { onReturn } from '../../app/returning';
import { sessionVars } from '../../app/session';
import type { View } from '../../screen/view';
import { inBackground, micro } from '../wire/frames';
import { refuseRejected, storeRecord, wasJustFetched } from './applicant-info';
import { land, loginLanding } from './landing';
import { candidate, onCandidateChange } from './record';

/**
 * If the offer has been answered elsewhere, the candidate continues as after a login. Screens that do not depend on the
 * answer stay open with `stays`.
 */
export function watchRecord(
  view: View,
  { stays = false, draw = () => view.render() }: { stays?: boolean; draw?: () => unknown } = {},
): void {
  onCandidateChange(view, draw);
  // The service does not know yet that this candidate has chosen to proceed.
  if (isEmployer() || candidate().isProceedAccepted) return;
  const refresh = async () => {
    const request = { AuthToken: sessionVars.AuthToken ?? '' };
    const { offerStatus } = candidate();
    const { data } = (await micro('GetApplicantInfoMser', request, { view, ...inBackground })) ?? {};
    // The reply is stale if the offer has been answered meanwhile.
    if (!data || candidate().offerStatus !== offerStatus) return;
    storeRecord({ record: data });
    if (candidate().offerStatus === offerStatus) return;
    if (candidate().offerStatus === 'Rejected') refuseRejected();
    else if (!stays) land(loginLanding);
  };
  if (!wasJustFetched()) void refresh();
  onReturn(view, refresh);
}
