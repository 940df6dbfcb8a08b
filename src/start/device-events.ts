// Handles the phone's events: device ready, pause and resume, the back key, and opened notifications.
import { isEmployer, isLoggedIn } from '../app/person';
import { navigate, startAgain } from '../app/router';
import { session } from '../app/session';
import { callOperation } from '../app/template-loader';
import { deployment } from '../config/deployment';
import { settings } from '../config/settings';
import { device, installDevice, type OpenedNotification } from '../device/device';
import { onBridge } from '../device/phone-bridge';
import { deviceStorage } from '../device/storage';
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
    startPush();
    device.ignoreTextSize?.();
    setTimeout(() => device.hideSplash?.(), 50);
    startApplication();
    if (session.device.iOS) setUpIOS();
    else onBridge('backbutton', backButtonHandler);
  });
  onBridge('pause', onPause);
  onBridge('resume', onResume);
}

function startPush(): void {
  const { push } = device;
  if (!push) return;
  push.start(deployment.pushApplicationId, onNotificationOpened);
  push.setSubscription(true);
  push.playerId().then(
    (id) => deviceStorage.setItem('Player_ID', id),
    (error) => console.error('Could not get a player id from the push service', error),
  );
}

function onNotificationOpened(opened: OpenedNotification): void {
  if (opened.additionalData?.view_name === 'Document_Upload') {
    encryptLocalStorage('fromPushNotify', 'true');
    if (!isLoggedIn()) startAgain();
    else if (!isEmployer()) navigate('document_upload');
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
