// The empty fragment: which screen a start begins with.
import { showAlert } from '../app/notices';
import { loadPage } from '../app/pages';
import { session, sessionVars } from '../app/session';
import { settings } from '../config/settings';
import { device } from '../device/device';
import { getApplicantInfo } from '../service/session/applicant-info';
import { endStoredSession } from '../service/session/logout';
import { decryptLocalStorage } from '../service/session/storage';
import { setServerUrl } from '../service/wire/servers';

export function index(): void {
  if (session.device.android || session.device.windows) setTimeout(() => device.hideSplash?.(), 4000);
  if (settings.webApp) startInBrowser();
  else startOnDevice();
  if (settings.isDeviceReady && settings.applicationUpdateEnable) setTimeout(checkVersion, 500);
  if (settings.isMultilingual) {
    void import('../service/languages/localisation').then((module) => module.getMyLanguagePreference());
    showLogin();
  }
}

const showLogin = () => loadPage('userLogin');

/** A browser may be anybody's: its last session ends here and is never taken up again. */
function startInBrowser(): void {
  if (settings.userAgent === 'Mozilla Firefox') {
    showAlert('userAgentNotSupported');
    return;
  }
  showLogin();
  if (decryptLocalStorage('AuthToken')) endStoredSession();
}

function startOnDevice(): void {
  if (settings.enableQuickPin || decryptLocalStorage('AutoLogin') !== 'true') return showLogin();
  if (session.device.android) device.push?.setSubscription(true);
  sessionVars.SubscriptionName = decryptLocalStorage('SubscriptionName') ?? '';
  sessionVars.ApplicantId = decryptLocalStorage('ApplicantID') ?? '';
  sessionVars.AuthToken = decryptLocalStorage('AuthToken') ?? '';
  setServerUrl();
  if (decryptLocalStorage('OfferStatus') === 'Rejected') showLogin();
  else void getApplicantInfo();
}

async function checkVersion(): Promise<void> {
  const { getVersionInfoAndMsg } = await import('../service/phone/version-check');
  getVersionInfoAndMsg();
}
