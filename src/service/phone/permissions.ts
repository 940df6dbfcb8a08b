// The permissions that a phone needs before a camera, picker or download opens.
import { showAlert } from '../../app/notices';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { device, isPhone, type Permission } from '../../device/device';

/**
 * Only Android asks here. From version 13 on it always denies the general storage permission, which applications no
 * longer need for their own files.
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

const photoRequest = 'Please provide permission to access device storage and camera.';

/** The application cannot ask twice, so it says where the user can grant the permission. */
export function explainDenial(request = photoRequest): undefined {
  const texts = [
    request,
    isPhone()
      ? 'You can allow it in your phone’s settings, under this app’s permissions.'
      : 'You can allow it in your browser, next to the address of this page.',
  ];
  showAlert({ text: texts.map((text) => translateText(text)).join(' ') });
}

export const isDenied = (reason: unknown): boolean => /permi|access|denied/i.test(String(reason));

/** Resolves with nothing if the user has cancelled, or after explaining a denied permission. */
export async function explainIfDenied<Result>(result: Promise<Result>): Promise<Result | undefined> {
  try {
    return await result;
  } catch (reason) {
    return isDenied(reason) ? explainDenial() : undefined;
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
