// Triggers the application's events. Nothing listens to those with a name of their own here.
import { closePopup, hideMenu, pageLoad, sessionTimeOut, trigger, vent } from '../app/events';
import { networkError } from '../app/notices';
import type { Emitter } from '../screen/emitter';

const unheard = (event: string) => () => (vent as unknown as Emitter<Record<string, []>>).trigger(event);

export const events = {
  vent,
  closePopup,
  pageLoad,
  hideMenu,
  sessionTimeOut,
  closeSecondPopups: trigger('closeSecondPopups'),
  checkNetworkStatus: networkError,
  loginEvent: unheard('login_event'),
  logoutEvent: unheard('logout_event'),
  cameraSuccess: unheard('camera_success'),
  stopNotification: unheard('stopNotifcationCounter'),
  stopLoadMoreSpinner: unheard('stopLoadMoreSpinner'),
  unbindScrollDetect: unheard('unbindScrollDetect'),
};
