// Coming back from the background: the layout fits the window again, and what the server knows may have moved on.
import { App } from '../app/app';
import { session, sessionVars } from '../app/session';
import { settings } from '../config/settings';
import { setVisible } from '../screen/dom';
import { getApplicantInfo } from '../service/session/applicant-info';
import { decryptLocalStorage } from '../service/session/storage';

/** Pages that hold unsaved input, or look after their own data. */
const leftAlone: ReadonlySet<string> = new Set([
  'userLogin',
  'home',
  'documentUpload',
  'aboutMe',
  'myprofile',
  'chatLayout',
  'connect',
  'companyInfo',
  'candidateApplicationLayout',
  'candidateVerificationLayout',
  'family',
  'myCoordinates',
  'skillsQualifications',
  'identityProofs',
  'employmentHistory',
  'myBankDetailsLayout',
  'setQuickPinLayout',
]);

export function measureWindow(): void {
  settings.deviceHeight = innerHeight;
  settings.deviceWidth = innerWidth;
}

export function onPause(): void {
  settings.appPaused = true;
  measureWindow();
}

export function onResume(): void {
  const { currentPage, fromPage, isQrScanActive } = sessionVars;
  if (currentPage === 'userLogin' && isQrScanActive && !session.device.iOS) {
    App.views.userLogin?.render();
    setVisible('#regBtnContainer', false);
  }
  setTimeout(() => setTimeout(takeUpAgain, 400));
  const candidate = decryptLocalStorage('userrole') === 'candidate';
  if (candidate && currentPage && !leftAlone.has(currentPage) && decryptLocalStorage('OfferStatus')) {
    void getApplicantInfo();
  }
  if (fromPage === 'login' && currentPage === 'candidateStageStatusLayout') void getApplicantInfo();
}

function takeUpAgain(): void {
  settings.appPaused = false;
  measureWindow();
}
