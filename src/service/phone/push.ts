// Whose messages the phone announces.
import { settings } from '../../config/settings';
import { device } from '../../device/device';
import { getCompanyCode, getUniqueCode } from '../session/identity';

export function registerForPush(): void {
  if (!settings.isDeviceReady || !localStorage.getItem('Player_ID')) return;
  device.push?.setExternalUserId(`${getCompanyCode()}_${getUniqueCode()}`.toLowerCase());
  device.push?.clearNotifications();
}

export function unregisterFromPush(): void {
  device.push?.setExternalUserId('');
}
