// One press of "back", on the device's key or in the header: the topmost thing closes, or the page has its rule.
import { hideMenu } from '../app/events';
import { leaveReading, leaveTopmostPopup } from '../app/popups';
import { sessionVars } from '../app/session';
import { settings } from '../config/settings';
import { isPhone } from '../device/device';
import { stopVoiceInterface } from '../device/speech';
import { stepBack } from './back-rules';
import { pageRow } from './pages';

export function backButtonHandler(): void {
  if (isPhone()) stopVoiceInterface();
  if (closeTopmost()) return;
  const rule = pageRow(sessionVars.currentPage)?.back ?? stepBack;
  rule();
}

/** True when there was something to close, or something that has to stay: a change under way, for one. */
function closeTopmost(): boolean {
  if (leaveTopmostPopup()) return true;
  if (!settings.isMenuOpen) return false;
  hideMenu();
  return true;
}

/** The browser's own button leads away at once from a page that is still being read. */
export function closeBeforeStep(): boolean {
  leaveReading();
  return closeTopmost();
}

/** Escape closes what the back key would close, but never leaves the page. */
export function closeOnEscape(event: KeyboardEvent): void {
  if (event.key !== 'Escape' || event.defaultPrevented) return;
  if (closeTopmost()) event.preventDefault();
}
