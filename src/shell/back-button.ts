// Handles "back", from the device's key or the header: closes the topmost popup or menu, otherwise applies
// the page's rule.
import { rememberPress } from '../app/asked-for';
import { hideMenu } from '../app/events';
import { isBusy } from '../app/popup-layers';
import { cancelReads, leaveTopmostPopup } from '../app/popups';
import { sessionVars } from '../app/session';
import { settings } from '../config/settings';
import { isPhone } from '../device/device';
import { stopVoiceInterface } from '../device/speech';
import { stepBack } from './back-rules';
import { fragmentAbove, pageRow } from './pages';

export function backButtonHandler(): void {
  rememberPress();
  if (isPhone()) stopVoiceInterface();
  if (closeTopmost()) return;
  const row = pageRow(sessionVars.currentPage);
  const rule = row?.back ?? stepBack;
  rule(fragmentAbove(row));
}

/** True if something was closed, or if a popup must stay open, for example during a save. */
function closeTopmost(): boolean {
  if (leaveTopmostPopup()) return true;
  if (!settings.isMenuOpen) return false;
  hideMenu();
  return true;
}

/**
 * For the browser's own back button. Cancels loading first, so that it does not prevent the step back. While an alert is
 * open, loading continues.
 */
export function closeBeforeBrowserBack(): boolean {
  rememberPress();
  if (isBusy()) cancelReads();
  return closeTopmost();
}

/** Escape closes the same things as the back button, but never leaves the page. While it is held down, it closes one. */
export function closeOnEscape(event: KeyboardEvent): void {
  if (event.key !== 'Escape' || event.repeat || event.defaultPrevented) return;
  if (closeTopmost()) event.preventDefault();
}
