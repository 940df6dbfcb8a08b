// The identity of an applicant, from the contact to the session that the service opens once the details are saved.
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { currentUser, newUser } from '../../app/user';
import type { Reply } from '../../contracts/operations';
import type { Contact, SavedApplicant } from '../../contracts/recruitment';
import { endPreviousSession } from '../../service/session/changeover';
import {
  openApplicantSession,
  restoreApplication,
  saveApplication,
} from '../../service/session/saved-application';
import type { CallOptions } from '../../service/wire/frames';
import { applicantId, currentJob, recruitmentCall } from '../../service/wire/recruitment';
import { contactOf } from './contact';
import { savedProgress, saveProgress } from './saved-progress';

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

/** Finds out whether the service knows the applicant. This also sends a one-time password. */
export const checkContact = (
  contact: Contact,
  options: CallOptions,
): Promise<Reply<'CheckCandidateDetails'> | undefined> => {
  const { mobileNumber, emailId, countryCode, isMobile } = contact;
  const request = { ...currentJob(), mobileNumber, emailId, velkId: '', countryCode, isMobile };
  return recruitmentCall('CheckCandidateDetails', request, options);
};

/**
 * The ID for saving the details, empty for a new applicant. The service creates an applicant for each save without an ID,
 * so if there has been one, it may know them by now: the reply was lost, or they have saved in another tab.
 */
export async function findApplicantId(options: CallOptions): Promise<string | undefined> {
  const { latestId = applicantId(), detailsSent } = savedProgress();
  if (latestId || !detailsSent) return latestId;
  const { mobile = '', email = '', countryCode = '' } = currentUser()?.attributes ?? {};
  const contact = contactOf({ mobileNumber: mobile, emailId: email, countryCode });
  const reply = await checkContact(contact, options);
  if (!reply) return undefined;
  const found = String(reply.data?.obApplicantId ?? '');
  if (found) saveProgress({ latestId: found });
  return found;
}

/** Opens the session that the service returns when the details are saved. What is missing stays as it was. */
export function openSessionFrom({ obApplicantId, refreshToken, authToken }: SavedApplicant): void {
  const user = currentUser();
  user?.set({
    obApplicantId: String(obApplicantId ?? applicantId()),
    mServiceJWT: refreshToken || user.get('mServiceJWT'),
    AuthToken: authToken || user.get('AuthToken') || refreshToken,
  });
  openApplicantSession();
  saveApplication();
}
