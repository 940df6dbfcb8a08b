// Checks and requests permissions for the camera, the microphone and notifications.
import { Camera } from '@capacitor/camera';
import { LocalNotifications } from '@capacitor/local-notifications';
import type { Device, Permission } from '../../src/device/device';

interface PermissionAccess {
  has(): Promise<boolean>;
  request(): Promise<boolean>;
}

const permissionAccess: Record<Permission, PermissionAccess> = {
  CAMERA: {
    has: async () => (await Camera.checkPermissions()).camera === 'granted',
    request: async () => (await Camera.requestPermissions({ permissions: ['camera'] })).camera === 'granted',
  },
  // There is no plugin for this permission. The phone asks when the page first uses the microphone.
  RECORD_AUDIO: { has: async () => false, request: requestMicrophone },
  NOTIFICATIONS: {
    has: async () => (await LocalNotifications.checkPermissions()).display === 'granted',
    // Only asks once. Otherwise Android would ask again at the next chat.
    request: async () =>
      (await LocalNotifications.checkPermissions()).display === 'prompt' &&
      (await LocalNotifications.requestPermissions()).display === 'granted',
  },
  // Not needed: the application writes only to its own folder, and file pickers grant access to what the user
  // picks.
  WRITE_EXTERNAL_STORAGE: { has: async () => true, request: async () => true },
};

async function requestMicrophone(): Promise<boolean> {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
  for (const track of stream.getTracks()) track.stop();
  return true;
}

export const permissions: Device['permissions'] = {
  has: (permission) => permissionAccess[permission].has(),
  request: (permission) => permissionAccess[permission].request(),
};
