// The identity of an applicant, from the contact to the session that the service opens once the details are saved.
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { currentUser, newUser } from '../../app/user';
import type { Contact, SavedApplicant } from '../../contracts/recruitment';
import { endPreviousSession } from '../../service/session/changeover';
import {
  openApplicantSession,
  restoreApplication,
  saveApplication,
} from '../../service/session/saved-application';
import { currentJob } from '../../service/wire/recruitment';
import { savedProgress } from './saved-progress';

/** After a reload, this also restores the job and the applicant. */
export const hasJob = (): boolean =>
  !!sessionVars.mRecruitment?.params.requisitionID || restoreApplication() || !!currentJob().requisitionId;

export function leaveWithoutJob(): void {
  navigate('user_login', { replace: true });
  showAlert({ text: 'Job description not found.' });
}

/** Also true on another day, if the device remembers an application with the verified contact. */
export const hasApplied = (): boolean =>
  !!sessionVars.mRecruitment?.applied || savedProgress().applied !== undefined;

/** The application's session has expired, so applicants log in to see the status. */
export function logInAgain(): void {
  const { applied: applicant = '' } = savedProgress();
  sessionVars.knownIds = { subscription: currentJob().subscriptionName, applicant };
  navigate('user_login');
}

/** Clears the data of any previous applicant on this device first. */
export function beginApplicant({ mobileNumber, emailId, countryCode }: Contact): void {
  endPreviousSession();
  const { params = {}, config } = sessionVars.mRecruitment ?? {};
  sessionVars.mRecruitment = { params, config };
  sessionVars.SubscriptionName = params.subscriptionName;
  newUser().set({ mobile: mobileNumber, email: emailId, countryCode });
}

/** Opens the session that the service returns when the details are saved. */
export function openSessionFrom({ obApplicantId, refreshToken, authToken }: SavedApplicant): void {
  currentUser()?.set({
    obApplicantId: String(obApplicantId ?? ''),
    mServiceJWT: refreshToken,
    AuthToken: authToken,
  });
  openApplicantSession();
  saveApplication();
}
