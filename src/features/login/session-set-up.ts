// What follows every candidate login: the applicant's record, and the screen where the candidate lands.
import { showAlert } from '../../app/notices';
import { showLoader, showSecondPopup } from '../../app/popups';
import { type SessionVars, sessionVars } from '../../app/session';
import { loadScreens } from '../../app/template-loader';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { isPhone } from '../../device/device';
import { landAfterLogin } from '../../service/candidate/applicant-info';
import { applyCandidateMenu } from '../../service/candidate/candidate-menu';
import type { LandingRules } from '../../service/candidate/landing';
import { candidate, type News } from '../../service/candidate/record';
import { beginSession } from '../../service/session/changeover';
import { logoutUser } from '../../service/session/logout';
import { encryptLocalStorage } from '../../service/session/storage';
import { getEventLabelString, loggerAnalyticsAPICall } from '../../service/wire/analytics';
import { classic, inBackground, micro } from '../../service/wire/frames';

/** The identity under which a candidate is known after a restart, to the chat and to the push service. */
export function beginCandidateSession(values: SessionVars): void {
  beginSession({ ...values, candidateLogin: true });
  encryptLocalStorage('userrole', 'candidate');
  encryptLocalStorage('ApplicantID', values.ApplicantId);
}

export async function getApplicantInfoMser(): Promise<void> {
  applyCandidateMenu();
  void loadScreens('candidates');
  // A login ends on the candidate's own screen: half of one is no place to go back to.
  const loader = showLoader();
  const failed = () => offerAnotherTry(getApplicantInfoMser);
  const reply = await micro(
    'GetApplicantInfoMser',
    { AuthToken: sessionVars.AuthToken ?? '' },
    { offline: failed, failed },
  );
  loader.close();
  if (!reply) return;
  const { data } = reply;
  if (!data || !Object.keys(data).length) {
    void loggerAnalyticsAPICall({
      Event: 'Get Applicant Info with OTP Error',
      EventCategory: 'Functional Failure',
      EventLabel: getEventLabelString('Description: No Data in datalist'),
    });
    showAlert('DataListEmpty');
    return;
  }
  landCandidate({ record: data });
}

/** Who has no offer any more reads it, and is logged out. */
export function landCandidate(news: News, rules?: LandingRules): void {
  landAfterLogin(news, rules);
  if (candidate().offerStatus === 'Rejected') {
    showAlert('RejectedOffer', { callBack: () => void logoutUser() });
  } else if (isPhone() && !settings.tarvBuild) void createCandidateChatUser();
}

/** The one-time password is spent, and the session open: it is used, or ended. */
export function offerAnotherTry(again: () => Promise<void>): void {
  showSecondPopup('confirm', {
    title: translateText('Your details could not be loaded.'),
    message: translateText('Do you want to try again?'),
    callBack: () => void again(),
    closePopup: () => void logoutUser(),
  });
}

/** The landing does not wait for the chat, and a chat that fails is no reason to alarm a new joiner. */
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
