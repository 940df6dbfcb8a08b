// How the login used to load the applicant's record, before the micro-services provided it.
import { showAlert } from '../../app/notices';
import { loadScreens } from '../../app/template-loader';
import { landCandidate, offerRetry } from '../../features/login/session-set-up';
import type { LandingRules } from '../../service/candidate/landing';
import { logoutUser } from '../../service/session/logout';
import { classic, inBackground } from '../../service/wire/frames';

/** At that time, documents were not requested in stages. */
const formerLandingRules: LandingRules = [
  [{ offerStatus: 'Accepted', browser: true, stageName: 'Sourcing' }, { route: 'home' }],
  [{ offerStatus: 'Accepted' }, { route: 'dashboard' }],
  [{ offerStatus: 'Rejected' }, {}],
  [{}, { route: 'home' }],
];

export const getApplicantInfo = (): Promise<void> => loadApplicantInfo({}, formerLandingRules);

/** Also sends the typed one-time password. */
export const getApplicantInfoWithOtp = (VerificationCode = ''): Promise<void> =>
  loadApplicantInfo({ VerificationCode });

async function loadApplicantInfo(request: object, rules?: LandingRules): Promise<void> {
  void loadScreens('candidate');
  const failed = () => offerRetry(() => loadApplicantInfo(request, rules));
  const reply = await classic('GetApplicantInfo', request, { offline: failed, failed });
  const row = reply?.DataList?.[0];
  if (row) landCandidate(row, rules);
  else if (reply) showAlert('DataListEmpty', { callBack: () => void logoutUser() });
}

/** Reported the new session to the onboarding service. Does not wait for the reply. */
export async function SaveAuthenticationDetails(): Promise<void> {
  await classic('SaveAuthenticationDetails', {}, inBackground);
}
