// Handles the phone's events: device ready, pause and resume, the back key, and opened notifications.
import { App } from '../app/app';
import { vent } from '../app/events';
import { isApplicant, isLoggedIn } from '../app/person';
import { afterRequests } from '../app/popups';
import { session, sessionVars } from '../app/session';
import { callOperation, withScreen } from '../app/template-loader';
import { settings } from '../config/settings';
import { device, installDevice, type OpenedNotification } from '../device/device';
import { onBridge } from '../device/phone-bridge';
import { startPush } from '../service/phone/push';
import { chooseRole } from '../service/session/identity';
import { encryptLocalStorage } from '../service/session/storage';
import { backButtonHandler } from '../shell/back-button';
import { measureWindow, onPause, onResume } from './resume';

export function handleDeviceEvents(startApplication: () => void): void {
  onBridge('deviceready', () => {
    if (window.deviceBridge) installDevice(window.deviceBridge);
    settings.isDeviceReady = true;
    measureWindow();
    chooseRole('candidate');
    startPush(onNotificationOpened);
    device.ignoreTextSize?.();
    setTimeout(() => device.hideSplash?.(), 50);
    startApplication();
    if (session.device.iOS) setUpIOS();
    else onBridge('backbutton', backButtonHandler);
  });
  onBridge('pause', onPause);
  onBridge('resume', onResume);
}

/** A tap may also start the application. Then the first screen opens before the notification's. */
function onNotificationOpened(opened: OpenedNotification): void {
  if (sessionVars.currentPage) return afterRequests(() => openNotification(opened));
  const stop = vent.on('page:load', () => {
    stop();
    setTimeout(openNotification, 0, opened);
  });
}

function openNotification(opened: OpenedNotification): void {
  if (opened.additionalData?.view_name === 'Document_Upload') {
    encryptLocalStorage('fromPushNotify', 'true');
    // The same as a tap on the menu, which says if the offer has to be accepted first. Applicants have no menu.
    const openDocuments = () => App.pages.menu?.find('li:not([hidden]) > .todo_h')?.click();
    if (isLoggedIn() && !isApplicant()) withScreen('menu', openDocuments);
  }
  const chat = opened.notification?.payload?.additionalData;
  if (chat?.room) void callOperation('showChatWndowFromNotification', chat);
  encryptLocalStorage('NotificationData', JSON.stringify(opened));
}

function setUpIOS(): void {
  device.statusBar?.overlay(false);
  device.statusBar?.colour(document.querySelector<HTMLMetaElement>('meta[name=theme-color]')?.content ?? '');
  device.statusBar?.show();
  device.keyboard?.shrinkView(false);
  device.keyboard?.disableScroll(true);
}
