// Who applies: from the contact that is being proved to the candidate whom the service has made of the applicant.
import { showAlert } from '../../app/notices';
import { isLoggedIn, resetSession } from '../../app/person';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { currentUser, newUser } from '../../app/user';
import type { Contact, SavedApplicant } from '../../contracts/recruitment';
import { keepApplication, openApplicantSession, takeUpApplication } from '../../service/session/application';
import { endSessionBehind } from '../../service/session/changeover';
import { currentJob } from '../../service/wire/recruitment';
import { waiting } from './waiting';

/** After a reload the job is found again, and whoever applied for it. */
export const hasJob = (): boolean =>
  !!sessionVars.mRecruitment?.params.requisitionID || takeUpApplication() || !!currentJob().requisitionId;

export function leaveWithoutJob(): void {
  navigate('user_login', { replace: true });
  showAlert({ text: 'Job description not found.' });
}

/** Also on another day, by what the device remembers of whoever has proved the contact. */
export const hasApplied = (): boolean =>
  !!sessionVars.mRecruitment?.applied || waiting().applied !== undefined;

/** The session of that day has ended: the login leads to the status. */
export function logInAgain(): void {
  const { applied: applicant = '' } = waiting();
  sessionVars.knownIds = { subscription: currentJob().subscriptionName, applicant };
  navigate('user_login');
}

/** Whoever applied before on this device is forgotten first. */
export function beginApplicant({ mobileNumber, emailId, countryCode }: Contact): void {
  if (isLoggedIn()) endSessionBehind();
  else if (sessionVars.mRecruitment?.contactVerified) resetSession();
  const { params = {}, config } = sessionVars.mRecruitment ?? {};
  sessionVars.mRecruitment = { params, config };
  sessionVars.SubscriptionName = params.subscriptionName;
  newUser().set({ mobile: mobileNumber, email: emailId, countryCode });
}

/** What the service answers to a save of the details. */
export function takeSaved({ obApplicantId, refreshToken, authToken }: SavedApplicant): void {
  currentUser()?.set({ obApplicantId, mServiceJWT: refreshToken, AuthToken: authToken });
  openApplicantSession();
  keepApplication();
}
