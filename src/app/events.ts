// The event bus, and functions that trigger its events. Listeners run synchronously.
import { Emitter } from '../screen/emitter';

export const vent = new Emitter();

const trigger = (event: string) => () => vent.trigger(event);

export const closePopup = trigger('closePopups');
export const closeSecondPopups = trigger('closeSecondPopups');
export const pageLoad = trigger('page:load');
export const hideMenu = trigger('hideMenu');
export const checkNetworkStatus = trigger('checkNetworkStatus');
export const sessionTimeOut = trigger('sessionTimeOut');
export const loginEvent = trigger('login_event');
export const logoutEvent = trigger('logout_event');
export const cameraSuccess = trigger('camera_success');
export const stopNotification = trigger('stopNotifcationCounter');
export const stopLoadMoreSpinner = trigger('stopLoadMoreSpinner');
export const unbindScrollDetect = trigger('unbindScrollDetect');
