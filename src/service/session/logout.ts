// The one end of a session, of either role. Whatever the server answers, the login screen follows and nothing
// of the person stays behind; only without a network nothing happens.
import { App } from '../../app/app';
import { vent } from '../../app/events';
import { askConfirmation, isOnline, networkError, showAlert } from '../../app/notices';
import { currentPerson, resetSession } from '../../app/person';
import { showLoader } from '../../app/popups';
import { navigate } from '../../app/router';
import { type Role, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { IdentityField } from '../../contracts/operation';
import { unregisterFromPush } from '../phone/push';
import { communication } from '../wire/communication';
import { encryptData } from '../wire/envelope';
import { addressOf } from '../wire/servers';
import { identityValue, isEmployer } from './identity';
import { deleteSavedData } from './saved-for-reload';
import { clearStoredValues, encryptLocalStorage, forgetOwnValues } from './storage';
import { logoutWarning } from './unsent';

const currentRole = (): Role => (isEmployer() ? 'employer' : 'candidate');

export type Identify = (field: IdentityField) => string;

/** `identify` says whose session it is, if not the running one. */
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

/** By its person's wish, by itself, or because somebody has logged in in another tab. */
type EndReason = 'wished' | 'expired' | 'replaced';

/**
 * Every running session ends here. What its person has not sent goes too, if the end was wished; otherwise it waits for
 * the same person. Without `patience` nobody waits for the server to agree, and all is done when this returns.
 */
export async function closeSession(end: EndReason, patience = 0): Promise<void> {
  const told = communication.POST(logoutRequest());
  const role = currentRole();
  closeChat();
  if (patience) await Promise.race([told, new Promise((resolve) => setTimeout(resolve, patience))]);
  if (end === 'wished') deleteSavedData();
  else vent.trigger('session:expired');
  // What is stored belongs to the other tab's person by now.
  if (end === 'replaced') forgetOwnValues();
  else onlogoutClearUserData();
  resetSession();
  if (end === 'expired') sessionVars.returning = role;
}

/** How long a person waits for the server to agree; the request runs on without them. */
const patience = 3000;

let leaving: Promise<void> | undefined;

/** Logs out whoever is logged in. A reason says that the session ended without the person's wish. */
export function endSession(reason?: unknown): Promise<void> {
  leaving ??= leave(reason).finally(() => {
    leaving = undefined;
  });
  return leaving;
}

async function leave(reason: unknown): Promise<void> {
  if (!isOnline()) return void networkError();
  const expired = typeof reason === 'string';
  if (expired) console.info('Session ends:', reason);
  const applies = expired && sessionVars.mRecruitment?.contactVerified;
  const loader = showLoader();
  await closeSession(expired ? 'expired' : 'wished', patience);
  loader.close();
  showLoginOrVerification(applies);
}

/** An applicant has no login: proving the contact once more leads on. */
export function showLoginOrVerification(applies = false): void {
  if (!applies) return showLogin();
  if (sessionVars.mRecruitment) sessionVars.mRecruitment.hasEnded = true;
  navigate('candidateVerification', { replace: true });
}

/** The question before it names what would be lost. */
export function askToLogOut(title: string = messages.title.logoutConfirmation): void {
  askConfirmation({
    title: translateText(title),
    message: logoutWarning(),
    callBack: () => void endSession(),
  });
}

/** What the services answer to a token that holds no longer. */
export const invalidToken = 'Invalid Token';

let told: number | undefined;

/** The servers have ended the session already: the login follows once that has been read. */
export function showSessionExpired(): void {
  told = currentPerson();
  showAlert('sessionExpired', { callBack: endInvalidSession });
}

function endInvalidSession(): void {
  if (told === currentPerson()) void endSession(invalidToken);
}

export const logoutUser = (): Promise<void> => endSession();

/** In place of the current screen, so that a step back does not return to it; afresh if it is the current one. */
export function showLogin(): void {
  const router = App.routers.mainRouter;
  if (router?.fragment === 'user_login') router.reload();
  else navigate('user_login', { replace: true });
}

/** The flag keeps the chat client from connecting again; the phone no longer announces the person's messages. */
function closeChat(): void {
  sessionVars.userLogout = true;
  (App.chat as { socket?: { close?(): void } } | undefined)?.socket?.close?.();
  App.chat = undefined;
  unregisterFromPush();
}

// A login may follow without a logout: its address can be typed, or come with a link.
vent.on('session:reset', closeChat);

export function onlogoutClearUserData(): void {
  clearStoredValues();
  encryptLocalStorage('AutoLogin', false);
}

vent.on('sessionTimeOut', () => {
  if (sessionVars.AuthToken) void endSession('sessionTimeOut');
});
