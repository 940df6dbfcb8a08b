// The one end of a session, of either role. Whatever the server answers, the login screen follows and nothing
// of the person stays behind; only without a network nothing happens.
import { App } from '../../app/app';
import { vent } from '../../app/events';
import { isOnline, networkError, showAlert } from '../../app/notices';
import { resetSession } from '../../app/person';
import { showLoader } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import type { IdentityField } from '../../contracts/operation';
import { unregisterFromPush } from '../phone/push';
import { communication } from '../wire/communication';
import { encryptData } from '../wire/envelope';
import { addressOf } from '../wire/servers';
import { forgetAside, forgetFilesAside } from './aside';
import { identityValue, isEmployer } from './identity';
import { clearStoredValues, encryptLocalStorage } from './storage';

type Role = 'candidate' | 'employer';

export type Identify = (field: IdentityField) => string;

/** `identify` says whose session it is, if not the running one. */
export function logoutRequest(
  role = currentRole(),
  identify: Identify = identityValue,
): { url: string; data: string } {
  if (role === 'employer') {
    return {
      url: addressOf('sign_in'),
      data: JSON.stringify({ Method: 'LogOut', Module: 'Authentication' }),
    };
  }
  const record = {
    ApplicantID: identify('ApplicantID'),
    SubscriptionName: identify('SubscriptionName'),
    AuthToken: identify('AuthToken'),
    ErrorDesc: 'User Logged Out',
  };
  return {
    url: addressOf('LogOutFromOnBoarding'),
    data: encryptData(JSON.stringify(record)),
  };
}

const currentRole = (): Role => (isEmployer() ? 'employer' : 'candidate');

/** How long a person waits for the server to agree; the request runs on without them. */
const patience = 3000;

let leaving: Promise<void> | undefined;

/** Logs out whoever is logged in. A reason says that the session ended without the person's wish. */
export function endSession(reason?: unknown): Promise<void> {
  if (typeof reason === 'string') {
    console.info('Session ends:', reason);
    vent.trigger('session:expired');
  } else {
    forgetAside();
    forgetFilesAside();
  }
  const applies = typeof reason === 'string' && sessionVars.mRecruitment?.contactVerified;
  return leave(currentRole(), applies ? proveAgain : showLogin);
}

/** An applicant has no login: proving the contact once more leads on. */
function proveAgain(): void {
  if (sessionVars.mRecruitment) sessionVars.mRecruitment.hasEnded = true;
  navigate('candidateVerification', { replace: true });
}

/** What the services answer to a token that holds no longer. */
export const invalidToken = 'Invalid Token';

/** The servers have ended the session already: the login follows once that has been read. */
export function tellSessionOver(): void {
  showAlert('sessionExpired', { callBack: endInvalidSession });
}

const endInvalidSession = () => void endSession(invalidToken);

export const logoutUser = (): Promise<void> => leave('candidate');
export const employerLogout = (): Promise<void> => leave('employer');

async function leave(role: Role, next = showLogin): Promise<void> {
  if (leaving) return leaving;
  if (!isOnline()) {
    networkError();
    return;
  }
  leaving = run(role, next).finally(() => {
    leaving = undefined;
  });
  await leaving;
}

async function run(role: Role, next: () => void): Promise<void> {
  const loader = showLoader();
  const request = logoutRequest(role);
  closeChat();
  const patienceOver = new Promise((resolve) => setTimeout(resolve, patience));
  await Promise.race([communication.POST(request), patienceOver]);
  onlogoutClearUserData();
  resetSession();
  loader.close();
  next();
}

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
