// Makes the application available on the global object, for the console and the browser tests only.
import { App, app } from '../app/app';
import { closePopup, hideMenu, pageLoad, sessionTimeOut, trigger, vent } from '../app/events';
import { session, sessionVars } from '../app/session';
import { constants } from '../config/constants';
import { messages } from '../config/messages';
import { settings } from '../config/settings';
import { urls } from '../config/urls';
import { communication } from '../service/wire/communication';

const events = {
  vent,
  closePopup,
  pageLoad,
  hideMenu,
  sessionTimeOut,
  closeSecondPopups: trigger('closeSecondPopups'),
  checkNetworkStatus: trigger('checkNetworkStatus'),
  loginEvent: trigger('login_event'),
  logoutEvent: trigger('logout_event'),
  cameraSuccess: trigger('camera_success'),
  stopNotification: trigger('stopNotifcationCounter'),
  stopLoadMoreSpinner: trigger('stopLoadMoreSpinner'),
  unbindScrollDetect: trigger('unbindScrollDetect'),
};

export function shareGlobals(): void {
  const records = { session, sessionVars, settings, messages, urls, constants, events, communication };
  /** See `console/README.md`. */
  const loadConsole = () => import('../console');
  Object.assign(globalThis, { App: Object.assign(App, records, { loadConsole }), app });
}
