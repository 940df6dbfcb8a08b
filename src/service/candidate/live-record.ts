// Keeps the candidate's record up to date: HR may change the joining date, or the candidate may answer the offer on
// another device. Screens that show it refresh it in the background when they open and when the user returns to them.
import { isEmployer } from '../../app/person';
import { onReturn } from '../../app/returning';
import { sessionVars } from '../../app/session';
import type { View } from '../../screen/view';
import { inBackground, micro } from '../wire/frames';
import { storeRecord, wasJustFetched } from './applicant-info';
import { type LandingRules, land } from './landing';
import { candidate, onCandidateChange } from './record';

/** Once the offer has been answered, `rules` choose the next screen. */
export function watchRecord(
  view: View,
  rules: LandingRules = [],
  draw: () => unknown = () => view.render(),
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
    if (candidate().offerStatus !== offerStatus) land(rules);
  };
  if (!wasJustFetched()) void refresh();
  onReturn(view, refresh);
}
