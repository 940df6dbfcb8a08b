// What a candidate sees of the offer may have changed since the login: HR names another day, another device answers.
// A screen that shows it looks behind the scenes when it opens, and when somebody comes back to it.
import { onReturn } from '../../app/returning';
import { sessionVars } from '../../app/session';
import type { View } from '../../screen/view';
import { isEmployer } from '../session/identity';
import { inBackground, micro } from '../wire/frames';
import { storeRecord, wasJustFetched } from './applicant-info';
import { type LandingRules, land } from './landing';
import { candidate, onCandidateChange } from './record';

/** Lands the candidate by `rules` when the offer has been answered. */
export function watchRecord(
  view: View,
  rules: LandingRules = [],
  draw: () => unknown = () => view.render(),
): void {
  onCandidateChange(view, draw);
  // Who has chosen to proceed with an open offer is ahead of the record.
  if (isEmployer() || candidate().isProceedAccepted) return;
  const look = async () => {
    const request = { AuthToken: sessionVars.AuthToken ?? '' };
    const { offerStatus } = candidate();
    const { data } = (await micro('GetApplicantInfoMser', request, { view, ...inBackground })) ?? {};
    // An offer that has been answered meanwhile is ahead of this reply.
    if (!data || candidate().offerStatus !== offerStatus) return;
    storeRecord({ record: data });
    if (candidate().offerStatus !== offerStatus) land(rules);
  };
  if (!wasJustFetched()) void look();
  onReturn(view, look);
}
