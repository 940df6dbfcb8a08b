// Registers the user with the push service, which notifies them of messages.
import { isLoggedIn } from '../../app/person';
import { deployment } from '../../config/deployment';
import { settings } from '../../config/settings';
import { device, isPhone, type OpenedNotification } from '../../device/device';
import { deviceStorage } from '../../device/storage';
import { getCompanyCode, getUniqueCode } from '../session/identity';

/** This phone's id at the push service; empty in a browser. */
export const playerId = (): string => (isPhone() && deviceStorage.getItem('Player_ID')) || '';

/** The phone gets its id at some time after the start, which may be after a login. */
export function startPush(onOpened: (opened: OpenedNotification) => void): void {
  const { push } = device;
  if (!push) return;
  push.start(deployment.pushApplicationId, onOpened);
  push.setSubscription(true);
  push.playerId().then(
    (id) => {
      deviceStorage.setItem('Player_ID', id);
      if (isLoggedIn()) registerForPush();
    },
    (error) => console.error('Could not get a player id from the push service', error),
  );
}

export function registerForPush(): void {
  if (!settings.isDeviceReady || !deviceStorage.getItem('Player_ID')) return;
  device.push?.setExternalUserId(`${getCompanyCode()}_${getUniqueCode()}`.toLowerCase());
  device.push?.clearNotifications();
}

export function unregisterFromPush(): void {
  device.push?.setExternalUserId('');
}
