// Functions that trigger the application's events.
import { closePopup, hideMenu, pageLoad, sessionTimeOut, trigger, vent } from '../app/events';
import { networkError } from '../app/notices';
import type { Emitter } from '../screen/emitter';

/** For events that the application no longer uses. */
const unused = (event: string) => () => (vent as unknown as Emitter<Record<string, []>>).trigger(event);

/**
 * The functions made by `unused` still fire on `vent`, without arguments. A listener must use the
 * string given here, which can differ from the key: `stopNotification` fires
 * `stopNotifcationCounter`.
 */
export const events = {
  vent,
  closePopup,
  pageLoad,
  hideMenu,
  sessionTimeOut,
  closeSecondPopups: trigger('closeSecondPopups'),
  checkNetworkStatus: networkError,
  loginEvent: unused('login_event'),
  logoutEvent: unused('logout_event'),
  cameraSuccess: unused('camera_success'),
  stopNotification: unused('stopNotifcationCounter'),
  stopLoadMoreSpinner: unused('stopLoadMoreSpinner'),
  unbindScrollDetect: unused('unbindScrollDetect'),
};
