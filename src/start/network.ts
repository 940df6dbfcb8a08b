// Whether there is a network: the setting that requests ask, and the alert that stays while there is none.
import { showAlert } from '../app/notices';
import type { PopupHandle } from '../app/popups';
import { settings } from '../config/settings';

let alert: PopupHandle | undefined;

/**
 * The phone's bridge tells the document, a browser its window. Only changes count: a machine without any network
 * still reaches the server that runs on it.
 */
export function followNetwork(): void {
  const source = settings.webApp ? window : document;
  source.addEventListener('offline', goneOffline);
  source.addEventListener('online', backOnline);
}

function goneOffline(): void {
  settings.deviceOnline = false;
  if (alert?.isOpen) return;
  alert = showAlert('checkInternetConn', { closebutton: false, keepPopup: true }, 'offline');
}

function backOnline(): void {
  settings.deviceOnline = true;
  alert?.close();
}
