// Registers the user with the push service, which notifies them of messages.
import { settings } from '../../config/settings';
import { device, isPhone } from '../../device/device';
import { deviceStorage } from '../../device/storage';
import { getCompanyCode, getUniqueCode } from '../session/identity';

/** This phone's id at the push service; empty in a browser. */
export const playerId = (): string => (isPhone() && deviceStorage.getItem('Player_ID')) || '';

export function registerForPush(): void {
  if (!settings.isDeviceReady || !deviceStorage.getItem('Player_ID')) return;
  device.push?.setExternalUserId(`${getCompanyCode()}_${getUniqueCode()}`.toLowerCase());
  device.push?.clearNotifications();
}

export function unregisterFromPush(): void {
  device.push?.setExternalUserId('');
}
