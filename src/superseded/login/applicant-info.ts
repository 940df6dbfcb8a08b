// How a login fetched the applicant's record before the micro-services had it. Today's login lands by the same record
// under other names.
import { showAlert } from '../../app/notices';
import { loadScreens } from '../../app/template-loader';
import { landCandidate, offerAnotherTry } from '../../features/login/session-set-up';
import { applyCandidateMenu } from '../../service/candidate/candidate-menu';
import type { LandingRules } from '../../service/candidate/landing';
import { logoutUser } from '../../service/session/logout';
import { classic, inBackground } from '../../service/wire/frames';

/** It knew of no documents that come in stages. */
const earliestLanding: LandingRules = [
  [{ offerStatus: 'Accepted', browser: true, stageName: 'Sourcing' }, { route: 'home' }],
  [{ offerStatus: 'Accepted' }, { route: 'dashboard' }],
  [{ offerStatus: 'Rejected' }, {}],
  [{}, { route: 'home' }],
];

export const getApplicantInfo = (): Promise<void> => enter({}, earliestLanding);

/** Proves the login once more by the code that was typed. */
export const getApplicantInfoWithOtp = (VerificationCode = ''): Promise<void> => enter({ VerificationCode });

async function enter(request: object, rules?: LandingRules): Promise<void> {
  applyCandidateMenu();
  void loadScreens('candidates');
  const failed = () => offerAnotherTry(() => enter(request, rules));
  const reply = await classic('GetApplicantInfo', request, { offline: failed, failed });
  const row = reply?.DataList?.[0];
  if (row) landCandidate(row, rules);
  else if (reply) showAlert('DataListEmpty', { callBack: () => void logoutUser() });
}

/** Told the onboarding service which session had begun. Nobody waits for its answer. */
export async function SaveAuthenticationDetails(): Promise<void> {
  await classic('SaveAuthenticationDetails', {}, inBackground);
}
