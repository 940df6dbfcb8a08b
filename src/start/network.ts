// Keeps `settings.deviceOnline` up to date, and shows an alert while the device is offline.
import { vent } from '../app/events';
import { showAlert } from '../app/notices';
import type { PopupHandle } from '../app/popups';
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
    alertIfOffline();
  });
  source.addEventListener('online', () => {
    settings.deviceOnline = true;
    alert?.close();
  });
  vent.on('page:load', alertIfOffline);
}

/** The chat can be used offline, and has its own message. */
function alertIfOffline(): void {
  if (settings.deviceOnline || alert?.isOpen || sessionVars.currentPage === 'chatLayout') return;
  alert = showAlert('checkInternetConn', { closebutton: false, keepPopup: true }, 'offline');
}
