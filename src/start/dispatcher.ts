// Chooses the first screen, for the empty fragment.
import { showAlert } from '../app/notices';
import { loadPage } from '../app/pages';
import { isApplicant, isLoggedIn } from '../app/person';
import { navigate } from '../app/router';
import { session, sessionVars } from '../app/session';
import { settings } from '../config/settings';
import { device } from '../device/device';
import { getApplicantInfo } from '../service/candidate/applicant-info';
import { candidate, restoreCandidate } from '../service/candidate/record';
import { savedApplicationScreen } from '../service/session/saved-application';
import { decryptLocalStorage } from '../service/session/storage';
import { setServerUrl } from '../service/wire/servers';
import { homeFragment } from '../shell/menu-gates';

/**
 * Somebody who is logged in and not an applicant goes straight to the home fragment, if there is
 * one. For everybody else the start depends on the platform, and only then are the timers and the
 * language preference below reached.
 */
export function index(): void {
  const home = isLoggedIn() && !isApplicant() && homeFragment();
  if (home) return navigate(home, { replace: true });
  if (session.device.android || session.device.windows) setTimeout(() => device.hideSplash?.(), 4000);
  if (settings.webApp) startInBrowser();
  else startOnDevice();
  if (settings.isDeviceReady && settings.applicationUpdateEnable) setTimeout(checkVersion, 500);
  if (settings.isMultilingual)
    void import('../service/languages/localisation').then((module) => module.getMyLanguagePreference());
}

const showLogin = () => loadPage('userLogin');

/** Other people may use the same browser, so it never restores a session: the login screen ends the last one. */
function startInBrowser(): void {
  if (settings.userAgent === 'Mozilla Firefox') {
    showAlert('userAgentNotSupported');
    return;
  }
  showLogin();
}

/**
 * The first condition that holds decides: a saved application screen, then the login screen if
 * quick PIN is on or AutoLogin is anything but 'true', which includes a value that was never
 * stored. Only what remains continues the stored login.
 */
function startOnDevice(): void {
  const applicationScreen = savedApplicationScreen();
  if (applicationScreen) return navigate(applicationScreen, { replace: true });
  if (settings.enableQuickPin || decryptLocalStorage('AutoLogin') !== 'true') return showLogin();
  if (session.device.android) device.push?.setSubscription(true);
  // Has to come before the offer status is read. With a stored 'Rejected' the login screen opens,
  // and the session values below are not filled.
  restoreCandidate();
  if (candidate().offerStatus === 'Rejected') return showLogin();
  // A missing value becomes an empty string. All three are filled before the applicant's data is
  // requested.
  sessionVars.SubscriptionName = decryptLocalStorage('SubscriptionName') ?? '';
  sessionVars.ApplicantId = decryptLocalStorage('ApplicantID') ?? '';
  sessionVars.AuthToken = decryptLocalStorage('AuthToken') ?? '';
  setServerUrl();
  void getApplicantInfo();
}

async function checkVersion(): Promise<void> {
  const { getVersionInfoAndMsg } = await import('../service/phone/version-check');
  getVersionInfoAndMsg();
}
