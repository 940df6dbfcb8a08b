// What follows every candidate login: loading the applicant's record and opening the candidate's first screen.
import { showAlert } from '../../app/notices';
import { showLoader, showSecondPopup } from '../../app/popups';
import { type SessionVars, sessionVars } from '../../app/session';
import { loadScreens } from '../../app/template-loader';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { isPhone } from '../../device/device';
import { landAfterLogin, refuseRejected } from '../../service/candidate/applicant-info';
import type { LandingRules } from '../../service/candidate/landing';
import { type CandidateUpdate, candidate } from '../../service/candidate/record';
import { requestRecord } from '../../service/candidate/record-request';
import { beginSession } from '../../service/session/changeover';
import { endSession } from '../../service/session/logout';
import { encryptLocalStorage } from '../../service/session/storage';
import { getEventLabelString, loggerAnalyticsAPICall } from '../../service/wire/analytics';
import { classic, inBackground } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';

/** Also stores the identity that a restart, the chat and the push service need. */
export function beginCandidateSession(values: SessionVars): void {
  beginSession('candidate', values);
  encryptLocalStorage('ApplicantID', values.ApplicantId);
}

export async function getApplicantInfoMser(): Promise<void> {
  void loadScreens('candidate');
  // This loader blocks the back key, which could otherwise leave a login half finished.
  const loader = showLoader();
  const failed = (error?: RequestError) => offerRetry(getApplicantInfoMser, error?.reason);
  const record = await requestRecord({ offline: () => failed(), failed });
  loader.close();
  if (!record) return;
  if (!Object.keys(record).length) {
    void loggerAnalyticsAPICall({
      Event: 'Get Applicant Info with OTP Error',
      EventCategory: 'Functional Failure',
      EventLabel: getEventLabelString('Description: No Data in datalist'),
    });
    showAlert('DataListEmpty', { callBack: giveUp });
    return;
  }
  landCandidate({ record });
}

/** Tells candidates whose offer was rejected, and logs them out. */
export function landCandidate(news: CandidateUpdate, rules?: LandingRules): void {
  landAfterLogin(news, rules);
  if (candidate().offerStatus === 'Rejected') {
    refuseRejected();
  } else if (isPhone() && !settings.tarvBuild) void createCandidateChatUser();
}

/** Unlike a logout, this keeps unsent work from before the login for the next attempt. */
const giveUp = () => void endSession('expired', "The candidate's details were not loaded");

/** The one-time password cannot be used again, but the session is open: either the request succeeds or we log out. */
export function offerRetry(retry: () => Promise<void>, reason?: string): void {
  showSecondPopup('confirm', {
    title: reason || translateText('Your details could not be loaded.'),
    message: translateText('Do you want to try again?'),
    callBack: () => void retry(),
    closePopup: giveUp,
  });
}

/** Runs in the background, without alerts: a new joiner need not worry about the chat. */
async function createCandidateChatUser(): Promise<void> {
  const { candidateFirstName, candidateLastName } = candidate();
  await classic(
    'CreateCandidateChatUser',
    {
      UserId: sessionVars.ApplicantId ?? '',
      ApplicationId: settings.chatApplicationId,
      Password: settings.chatUserPassword,
      DisplayName: [candidateFirstName, candidateLastName].filter(Boolean).join(' '),
    },
    inBackground,
  );
}
