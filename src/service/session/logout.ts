// The one end of a session, of either role. Whatever the server answers, the login screen follows and nothing
// of the person stays behind; only without a network nothing happens.
import { App } from '../../app/app';
import { vent } from '../../app/events';
import { isOnline, networkError } from '../../app/notices';
import { resetSession } from '../../app/person';
import { showLoader } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { settings } from '../../config/settings';
import { serviceAddress, urls } from '../../config/urls';
import type { IdentityField } from '../../contracts/operation';
import { unregisterFromPush } from '../phone/push';
import { communication } from '../wire/communication';
import { encryptData } from '../wire/envelope';
import { identityValue, isEmployer } from './identity';
import { decryptLocalStorage, encryptLocalStorage } from './storage';

type Role = 'candidate' | 'employer';

const requests: Record<Role, () => { url: string; data: string }> = {
  candidate: () => ({
    url: serviceAddress(settings.server_name, '_server', urls.urlFunction.LogOutFromOnBoarding),
    data: encryptData(
      JSON.stringify({
        ApplicantID: storedIdentity('ApplicantID'),
        SubscriptionName: storedIdentity('SubscriptionName'),
        AuthToken: storedIdentity('AuthToken'),
        ErrorDesc: 'User Logged Out',
      }),
    ),
  }),
  employer: () => ({
    url: serviceAddress(settings.production_server, '_server_new', urls.urlFunctionNew.sign_in),
    data: JSON.stringify({ Method: 'LogOut', Module: 'Authentication' }),
  }),
};

/** After a restart the session's own record is empty while the stored login is not. */
const storedIdentity = (field: IdentityField) => decryptLocalStorage(field) || identityValue(field);

/** How long a person waits for the server to agree; the request runs on without them. */
const patience = 3000;

let leaving: Promise<void> | undefined;

/** Logs out whoever is logged in. A reason says that the session ended without the person's wish. */
export function endSession(reason?: unknown): Promise<void> {
  if (typeof reason === 'string') {
    console.info('Session ends:', reason);
    vent.trigger('session:expired');
  }
  return leave(isEmployer() ? 'employer' : 'candidate');
}

export const logoutUser = (): Promise<void> => leave('candidate');
export const employerLogout = (): Promise<void> => leave('employer');

/** What an earlier run left behind: the login that shows by now is nobody's to wait for or to draw again. */
export function endStoredSession(): void {
  void communication.POST(requests.candidate());
  onlogoutClearUserData();
}

async function leave(role: Role): Promise<void> {
  if (leaving) return leaving;
  if (!isOnline()) {
    networkError();
    return;
  }
  leaving = run(role).finally(() => {
    leaving = undefined;
  });
  await leaving;
}

async function run(role: Role): Promise<void> {
  const loader = showLoader();
  closeChat();
  const patienceOver = new Promise((resolve) => setTimeout(resolve, patience));
  await Promise.race([communication.POST(requests[role]()), patienceOver]);
  onlogoutClearUserData();
  resetSession();
  loader.close();
  showLogin();
}

/** In place of the current screen, so that a step back does not return to it; afresh if it is the current one. */
function showLogin(): void {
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

const cleared = [
  'AuthToken',
  'SubscriptionName',
  'ApplicantID',
  'Address',
  'AadhaarProfilePic',
  'AadhaarDOB',
  'AadhaarGender',
  'AadhaarName',
  'AadhaarPincode',
  'AadhaarOTP',
  'OfferStatus',
  'joiningDate',
  'IsTraining',
  'Designation',
  'trainng_joining_details',
];

export function onlogoutClearUserData(): void {
  encryptLocalStorage('AutoLogin', false);
  for (const key of cleared) encryptLocalStorage(key, '');
}

vent.on('sessionTimeOut', () => {
  if (sessionVars.AuthToken) void endSession('sessionTimeOut');
});
