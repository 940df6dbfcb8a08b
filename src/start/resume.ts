// Coming back from the background: the layout fits the window again, and what the server knows may have moved on.
import { App } from '../app/app';
import { session, sessionVars } from '../app/session';
import { settings } from '../config/settings';
import { setVisible } from '../screen/dom';
import { getApplicantInfo } from '../service/candidate/applicant-info';
import { decryptLocalStorage } from '../service/session/storage';

/** Pages that show where the application stands, and lead on once it stands elsewhere. All others stay as they are. */
const followed: ReadonlySet<string> = new Set(['dashboard', 'showStatusScreenLayout']);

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
  const isAnswered = decryptLocalStorage('userrole') === 'candidate' && decryptLocalStorage('OfferStatus');
  const isWaiting = fromPage === 'login' && currentPage === 'candidateStageStatusLayout';
  if ((isAnswered && followed.has(currentPage ?? '')) || isWaiting) void getApplicantInfo();
}

function takeUpAgain(): void {
  settings.appPaused = false;
  measureWindow();
}
