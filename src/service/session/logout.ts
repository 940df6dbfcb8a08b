// Ends the session of either role. Whatever the server answers, all personal data is deleted and the login screen
// opens. Offline, the session continues.
import { App } from '../../app/app';
import { vent } from '../../app/events';
import { askConfirmation, isOnline, networkError, showAlert } from '../../app/notices';
import { currentPerson, currentRole, isApplicant, isLoggedIn, resetSession } from '../../app/person';
import { showLoader } from '../../app/popups';
import { navigate } from '../../app/router';
import { type MobileRecruitment, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { IdentityField } from '../../contracts/operation';
import { unregisterFromPush } from '../phone/push';
import { communication } from '../wire/communication';
import { encryptData } from '../wire/envelope';
import { addressOf } from '../wire/servers';
import { identityValue } from './identity';
import { forgetLogin } from './latest-login';
import { clearStoredValues, decryptLocalStorage, encryptLocalStorage, forgetOwnValues } from './storage';
import { deleteUnsent, logoutWarning } from './unsent';

export type Identify = (field: IdentityField) => string;

/** `identify` reads the fields of another session than the running one. */
export function logoutRequest(
  role = currentRole(),
  identify: Identify = identityValue,
): { url: string; data: string } {
  const AuthToken = identify('AuthToken');
  if (role === 'employer') {
    return {
      url: addressOf('sign_in'),
      data: JSON.stringify({ Method: 'LogOut', Module: 'Authentication', Token: AuthToken }),
    };
  }
  const record = {
    ApplicantID: identify('ApplicantID'),
    SubscriptionName: identify('SubscriptionName'),
    AuthToken,
    ErrorDesc: 'User Logged Out',
  };
  return {
    url: addressOf('LogOutFromOnBoarding'),
    data: encryptData(JSON.stringify(record)),
  };
}

/** "replaced": somebody has logged in in another tab. */
type EndReason = 'requested' | 'expired' | 'replaced';

/**
 * Every running session ends here. Unsent work is deleted if the user has asked for the logout, and otherwise kept for
 * their next login. Waits `timeout` milliseconds for the server; with 0 it runs synchronously.
 */
export async function closeSession(reason: EndReason, timeout = 0): Promise<void> {
  const role = currentRole();
  // Before the logout, since it hangs up.
  closeChat();
  // The service may have given the other tab the same session again.
  const isShared = reason === 'replaced' && decryptLocalStorage('AuthToken') === identityValue('AuthToken');
  const request = isShared ? undefined : communication.POST(logoutRequest());
  const clearStorage = () => {
    if (reason === 'requested') {
      deleteUnsent();
      forgetLogin();
    }
    // The storage belongs to the other tab's session by now.
    if (reason === 'replaced') forgetOwnValues();
    else onlogoutClearUserData();
  };
  if (timeout) {
    // The user may close the application at once, and late replies may still store something.
    clearStorage();
    await Promise.race([request, new Promise((resolve) => setTimeout(resolve, timeout))]);
  }
  clearStorage();
  resetSession();
  if (reason === 'expired') sessionVars.returning = role;
}

/** How long a user waits for the server. */
const logoutTimeout = 3000;

let leaving: Promise<void> | undefined;

/** Logs the user out. The `note` is for the console. */
export function endSession(reason: 'requested' | 'expired', note?: string): Promise<void> {
  leaving ??= leave(reason, note).finally(() => {
    leaving = undefined;
  });
  return leaving;
}

async function leave(reason: EndReason, note?: string): Promise<void> {
  if (!isOnline()) return void networkError();
  if (note) console.info('Session ended:', note);
  const application = reason === 'expired' && isApplicant() ? sessionVars.mRecruitment : undefined;
  const loader = showLoader();
  await closeSession(reason, logoutTimeout);
  loader.close();
  fillInLogin(application);
  showLoginOrVerification(application);
}

/** For applicants who have applied, and may not remember their IDs. */
export function fillInLogin({ loginId, params }: Partial<MobileRecruitment> = {}): void {
  if (loginId) sessionVars.knownIds = { subscription: params?.subscriptionName ?? '', applicant: loginId };
}

/** Until they have applied, applicants have no login: they verify their contact again. */
export function showLoginOrVerification(application?: MobileRecruitment): void {
  if (!application || application.applied) return showLogin();
  if (sessionVars.mRecruitment) sessionVars.mRecruitment.hasEnded = true;
  navigate('candidateVerification', { replace: true });
}

/** The question says what would be lost. */
export function askToLogOut(title: string = messages.title.logoutConfirmation): void {
  askConfirmation({
    title: translateText(title),
    message: logoutWarning(),
    callBack: () => void endSession('requested'),
  });
}

export const invalidToken = 'Invalid Token';
export const expiredToken = 'Provided Auth Token does not exists or expired';

/** Whether the service has refused a request because the session has ended. */
export const isExpired = (reason = ''): boolean => [invalidToken, expiredToken].includes(reason);

let expiredPerson: number | undefined;

/** True until the next login. */
export const hasSessionExpired = (): boolean => expiredPerson === currentPerson();

/** The server has ended the session. The login opens when the user has closed the alert. */
export function showSessionExpired(): void {
  expiredPerson = currentPerson();
  showAlert('sessionExpired', { callBack: endInvalidSession });
}

function endInvalidSession(): void {
  if (hasSessionExpired()) void endSession('expired', invalidToken);
}

export const logoutUser = (): Promise<void> => endSession('requested');

/** Replaces the current history entry, so that "back" does not return to the last session. */
export function showLogin(): void {
  const router = App.routers.mainRouter;
  if (router?.fragment === 'user_login') router.reload();
  else navigate('user_login', { replace: true });
}

/** `userLogout` keeps the chat client from reconnecting. */
function closeChat(): void {
  sessionVars.userLogout = true;
  App.chat?.forget();
  App.chat = undefined;
  unregisterFromPush();
}

// The login can be reached without a logout, by its address or a link.
vent.on('session:reset', closeChat);

export function onlogoutClearUserData(): void {
  clearStoredValues();
  encryptLocalStorage('AutoLogin', false);
}

vent.on('sessionTimeOut', () => {
  if (isLoggedIn()) void endSession('expired', 'sessionTimeOut');
});
