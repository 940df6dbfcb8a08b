// One press of "back", on the device's key or in the header: the topmost thing closes, or the page has its rule.
import { App } from '../app/app';
import { isBusy, isPopupOpen, popupsClose, secondPopupsClose } from '../app/popups';
import { sessionVars } from '../app/session';
import { settings } from '../config/settings';
import { isPhone } from '../device/device';
import { stopVoiceInterface } from '../device/speech';
import { stepBack } from './back-rules';
import { hideMenu } from './menu';
import { pageRow } from './pages';

export function backButtonHandler(): void {
  if (isHeldOpen()) return;
  if (isPhone()) stopVoiceInterface();
  // What the login asks or tells is answered, not passed over.
  if (sessionVars.currentPage === 'userLogin' && isPopupOpen('second')) return;
  if (closeTopmost()) return;
  const rule = pageRow(sessionVars.currentPage)?.back ?? stepBack;
  rule();
}

/** Some alerts have no button: they leave when their reason does. */
function isHeldOpen(): boolean {
  return App.regions.popupSecond?.current?.options.closebutton === false;
}

/** True when there was something to close, or something that has to stay. */
function closeTopmost(): boolean {
  if (App.regions.popup?.current?.find('.upgrademessage_h')) return true;
  if (isPopupOpen('second')) secondPopupsClose();
  else if (isPopupOpen('first')) popupsClose();
  else if (settings.isMenuOpen) hideMenu();
  else return false;
  return true;
}

/** Escape closes what the back key would close, but never leaves the page or a running request. */
export function closeOnEscape(event: KeyboardEvent): void {
  if (event.key !== 'Escape' || event.defaultPrevented || isBusy() || isHeldOpen()) return;
  if (closeTopmost()) event.preventDefault();
}
