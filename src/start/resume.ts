// Handles the application's way into the background and back.
import { App } from '../app/app';
import { session, sessionVars } from '../app/session';
import { settings } from '../config/settings';
import { setVisible } from '../screen/dom';

export function measureWindow(): void {
  settings.deviceHeight = innerHeight;
  settings.deviceWidth = innerWidth;
}

export function onPause(): void {
  settings.appPaused = true;
  measureWindow();
}

export function onResume(): void {
  const { currentPage, isQrScanActive } = sessionVars;
  if (currentPage === 'userLogin' && isQrScanActive && !session.device.iOS) {
    App.views.userLogin?.render();
    setVisible('#regBtnContainer', false);
  }
  // The paused flag stays set until onResumed runs: the outer timeout lets the current work
  // finish, and only then do the 400 ms begin. The window is measured again at that point.
  setTimeout(() => setTimeout(onResumed, 400));
}

function onResumed(): void {
  settings.appPaused = false;
  measureWindow();
}
