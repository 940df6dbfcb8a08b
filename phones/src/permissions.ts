// What the user is asked for before a camera or microphone is used, or a chat's messages are announced.
import { Camera } from '@capacitor/camera';
import { LocalNotifications } from '@capacitor/local-notifications';
import type { Device, Permission } from '../../src/device/device';

interface Question {
  has(): Promise<boolean>;
  request(): Promise<boolean>;
}

const questions: Record<Permission, Question> = {
  CAMERA: {
    has: async () => (await Camera.checkPermissions()).camera === 'granted',
    request: async () => (await Camera.requestPermissions({ permissions: ['camera'] })).camera === 'granted',
  },
  // No plugin asks for it; the phone does when the page first listens.
  RECORD_AUDIO: { has: async () => false, request: listen },
  NOTIFICATIONS: {
    has: async () => (await LocalNotifications.checkPermissions()).display === 'granted',
    // Android would ask a second time, at the next chat.
    request: async () =>
      (await LocalNotifications.checkPermissions()).display === 'prompt' &&
      (await LocalNotifications.requestPermissions()).display === 'granted',
  },
  // The application writes files of its own only, and a picker hands over what was picked.
  WRITE_EXTERNAL_STORAGE: { has: async () => true, request: async () => true },
};

async function listen(): Promise<boolean> {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
  for (const track of stream.getTracks()) track.stop();
  return true;
}

export const permissions: Device['permissions'] = {
  has: (permission) => questions[permission].has(),
  request: (permission) => questions[permission].request(),
};
