// Whose messages the phone announces.
import { settings } from '../../config/settings';
import { device, isPhone } from '../../device/device';
import { getCompanyCode, getUniqueCode } from '../session/identity';

/** The push service's id of this phone; empty in a browser. */
export const playerId = (): string => (isPhone() && localStorage.getItem('Player_ID')) || '';

export function registerForPush(): void {
  if (!settings.isDeviceReady || !localStorage.getItem('Player_ID')) return;
  device.push?.setExternalUserId(`${getCompanyCode()}_${getUniqueCode()}`.toLowerCase());
  device.push?.clearNotifications();
}

export function unregisterFromPush(): void {
  device.push?.setExternalUserId('');
}
