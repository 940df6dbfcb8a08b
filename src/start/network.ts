// Keeps `settings.deviceOnline` up to date, and shows an alert while the device is offline.
import { vent } from '../app/events';
import { showAlert } from '../app/notices';
import type { PopupHandle } from '../app/popups';
import { refreshSoon } from '../app/returning';
import { sessionVars } from '../app/session';
import { settings } from '../config/settings';

let alert: PopupHandle | undefined;

/**
 * Phones fire these events on the document, browsers on the window. The initial state is not read, because an offline
 * computer can still reach a server that runs on it.
 */
export function watchNetwork(): void {
  const source = settings.webApp ? window : document;
  source.addEventListener('offline', () => {
    settings.deviceOnline = false;
    updateAlert();
  });
  source.addEventListener('online', () => {
    settings.deviceOnline = true;
    updateAlert();
    refreshSoon();
  });
  vent.on('page:load', updateAlert);
}

/** The chat can be used offline, and has its own message. */
function updateAlert(): void {
  if (settings.deviceOnline || sessionVars.currentPage === 'chatLayout') alert?.close();
  else if (!alert?.isOpen) alert = showAlert('checkInternetConn', { closebutton: false }, 'offline');
}
