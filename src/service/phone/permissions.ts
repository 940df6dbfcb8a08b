// What a phone asks its user for before a camera, picker or download opens.
import { settings } from '../../config/settings';
import { device, type Permission } from '../../device/device';

/**
 * Only Android asks; a refusal and a failure to ask are both a no. Since version 13 it grants nobody the storage as a
 * whole, and asks for none where an application writes its own files.
 */
export async function isPermitted(permission: Permission): Promise<boolean> {
  const { kind, permissions } = device;
  if (kind !== 'android' || !permissions) return true;
  if (permission === 'WRITE_EXTERNAL_STORAGE' && Number.parseInt(device.information?.version ?? '', 10) >= 13)
    return true;
  try {
    return (await permissions.has(permission)) || (await permissions.request(permission));
  } catch {
    return false;
  }
}

export async function getCameraPermision(callback: (granted: boolean) => void): Promise<void> {
  callback(!settings.isDeviceReady || (await isPermitted('CAMERA')));
}

export async function getStoragePermision(callback: (granted: boolean) => void): Promise<void> {
  const granted = settings.isDeviceReady && (await isPermitted('WRITE_EXTERNAL_STORAGE'));
  if (settings.isDeviceReady && !granted) {
    console.warn('Exter storage read write permission is not turned on');
  }
  callback(granted);
}
