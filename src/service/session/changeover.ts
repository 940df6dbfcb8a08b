// Starts sessions. People share devices, and not everybody logs out, so the previous user's session and data go first.
import { vent } from '../../app/events';
import { showAlert } from '../../app/notices';
import { isApplicant, isLoggedIn, resetSession } from '../../app/person';
import { type Role, type SessionVars, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { newUser } from '../../app/user';
import { communication } from '../wire/communication';
import { setServerUrl } from '../wire/servers';
import { chooseRole } from './identity';
import { noteLogin } from './latest-login';
import {
  closeSession,
  type Identify,
  logoutRequest,
  onlogoutClearUserData,
  showLoginOrVerification,
} from './logout';
import { renewSavedTexts } from './saved-texts';
import { decryptLocalStorage, encryptLocalStorage } from './storage';
import { claimSession, whenSessionIsFree } from './tabs';

/**
 * Runs before the login or a job description shows. Logs out anybody who got there without logging out, or who closed
 * the application while logged in. Their unsent work is kept, since nobody has warned them. Does not wait for the server.
 */
export function endPreviousSession(): void {
  if (isLoggedIn()) void closeSession('expired');
  else if (isApplicant()) resetSession();
  else if (decryptLocalStorage('AuthToken')) whenSessionIsFree(endStoredSession);
}

function endStoredSession(): void {
  const stored: Identify = (field) => decryptLocalStorage(field) ?? '';
  // While this waited for another tab, somebody may have logged in here.
  if (isLoggedIn() || !stored('AuthToken')) return;
  setServerUrl(location.href, stored('SubscriptionName'));
  // `userrole` may already be what the next user has chosen at the login.
  const role = stored('ApplicantID') ? 'candidate' : 'employer';
  void communication.POST(logoutRequest(role, stored));
  onlogoutClearUserData();
}

const loggedInElsewhere =
  'You have been logged out because somebody has logged in in another tab of this browser.';

function endReplacedSession(): void {
  const application = isApplicant() ? sessionVars.mRecruitment : undefined;
  void closeSession('replaced');
  showLoginOrVerification(application);
  showAlert({ text: translateText(loggedInElsewhere) });
}

/** Clears everything of the previous user first. */
export function beginSession(role: Role, values: SessionVars): void {
  onlogoutClearUserData();
  resetSession();
  newUser();
  // Stored first, because a tab whose session is replaced reads them.
  encryptLocalStorage('AuthToken', values.AuthToken);
  // HR's company too: `endStoredSession` finds the right server by it.
  encryptLocalStorage('SubscriptionName', values.SubscriptionName ?? values.SubscriptionNameEmployerLogin);
  openSession(role, values);
}

/**
 * Keeps what is in memory: applicants only get a session halfway through their application. It is not stored for other
 * tabs to end, because a reload restores it.
 */
export function openSession(role: Role, values: SessionVars): void {
  Object.assign(sessionVars, values, { userLogout: false });
  chooseRole(role);
  noteLogin();
  renewSavedTexts();
  vent.trigger('session:opened');
  claimSession(endReplacedSession);
}
