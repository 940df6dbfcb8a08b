// The event bus, and the functions that raise its events. Listeners run before the raising call returns.
import { Emitter } from '../screen/emitter';

export const vent = new Emitter();

const raise = (event: string) => () => vent.trigger(event);

export const closePopup = raise('closePopups');
export const closeSecondPopups = raise('closeSecondPopups');
export const pageLoad = raise('page:load');
export const hideMenu = raise('hideMenu');
export const checkNetworkStatus = raise('checkNetworkStatus');
export const sessionTimeOut = raise('sessionTimeOut');
export const loginEvent = raise('login_event');
export const logoutEvent = raise('logout_event');
export const cameraSuccess = raise('camera_success');
export const stopNotification = raise('stopNotifcationCounter');
export const stopLoadMoreSpinner = raise('stopLoadMoreSpinner');
export const unbindScrollDetect = raise('unbindScrollDetect');
