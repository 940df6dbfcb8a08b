// From one person to the next on the same device: a session begins where nothing is left of the last one, also
// when nobody logged out.
import { showAlert } from '../../app/notices';
import { isLoggedIn, resetSession } from '../../app/person';
import { type SessionVars, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { newUser } from '../../app/user';
import { communication } from '../wire/communication';
import { setServerUrl } from '../wire/servers';
import {
  closeSession,
  type Identify,
  logoutRequest,
  onlogoutClearUserData,
  showLoginOrVerification,
} from './logout';
import { claimSavedData } from './saved-for-reload';
import { decryptLocalStorage, encryptLocalStorage } from './storage';
import { claimSession, whenSessionIsFree } from './tabs';

/**
 * Before the login shows, or a job whose applicant is nobody yet: whoever got here round the logout is logged out,
 * and so is who closed the application without one. Nobody waits for the server to agree.
 */
export function endPreviousSession(): void {
  if (isLoggedIn()) void closeSession('wished');
  else if (sessionVars.mRecruitment?.contactVerified) resetSession();
  else if (decryptLocalStorage('AuthToken')) whenSessionIsFree(endStoredSession);
}

function endStoredSession(): void {
  const stored: Identify = (field) => decryptLocalStorage(field) ?? '';
  if (!stored('AuthToken')) return;
  setServerUrl(location.href, stored('SubscriptionName'));
  // The role that is stored may be the next person's choice already.
  const role = stored('ApplicantID') ? 'candidate' : 'employer';
  void communication.POST(logoutRequest(role, stored));
  onlogoutClearUserData();
}

const loggedInElsewhere =
  'You have been logged out here, because somebody has logged in in another tab of this browser.';

function endReplacedSession(): void {
  const applies = sessionVars.mRecruitment?.contactVerified;
  void closeSession('replaced');
  showLoginOrVerification(applies);
  showAlert({ text: translateText(loggedInElsewhere) });
}

/** Whoever used the application before is forgotten first. */
export function beginSession(values: SessionVars): void {
  onlogoutClearUserData();
  resetSession();
  newUser();
  openSession(values);
}

/** For somebody who is here already: an applicant, whom the service knows from some step on. */
export function openSession(values: SessionVars): void {
  Object.assign(sessionVars, values, { userLogout: false });
  claimSavedData();
  encryptLocalStorage('AuthToken', values.AuthToken);
  // Also HR's: it leads to the servers where a session that was left open is ended.
  encryptLocalStorage('SubscriptionName', values.SubscriptionName ?? values.SubscriptionNameEmployerLogin);
  claimSession(endReplacedSession);
}
