// Whether there is a network: the setting that requests ask, and the alert that stays while there is none.
import { vent } from '../app/events';
import { showAlert } from '../app/notices';
import type { PopupHandle } from '../app/popups';
import { sessionVars } from '../app/session';
import { settings } from '../config/settings';

let alert: PopupHandle | undefined;

/**
 * The phone's bridge tells the document, a browser its window. Only changes count: a machine without any network
 * still reaches the server that runs on it.
 */
export function followNetwork(): void {
  const source = settings.webApp ? window : document;
  source.addEventListener('offline', () => {
    settings.deviceOnline = false;
    tellIfOffline();
  });
  source.addEventListener('online', () => {
    settings.deviceOnline = true;
    alert?.close();
  });
  vent.on('page:load', tellIfOffline);
}

/** A chat can be read without a network and written in, and says itself that nothing is sent. */
function tellIfOffline(): void {
  if (settings.deviceOnline || alert?.isOpen || sessionVars.currentPage === 'chatLayout') return;
  alert = showAlert('checkInternetConn', { closebutton: false, keepPopup: true }, 'offline');
}
