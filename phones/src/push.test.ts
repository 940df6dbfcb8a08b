import { PushNotifications } from '@capacitor/push-notifications';
import { expect, test, vi } from 'vitest';
import type { OpenedNotification } from '../../src/device/device';
import { push } from './push';

vi.mock('@capacitor/push-notifications', () => ({
  PushNotifications: {
    addListener: vi.fn(),
    requestPermissions: async () => ({ receive: 'denied' }),
  },
}));

test('the message in a notification is parsed into an object', async () => {
  const opened: OpenedNotification[] = [];
  push.start('', (notification) => opened.push(notification));
  await expect(push.playerId()).rejects.toThrow('no permission');
  const message = { type: 'text', msg: '{', fromEmployeeCode: 'e100' };
  const data = { room: 'demo_1002', msg: JSON.stringify(message), title: '{ not JSON' };
  for (const [, tell] of vi.mocked(PushNotifications.addListener).mock.calls) {
    (tell as (event: object) => void)({ notification: { data } });
  }
  const additionalData = { ...data, msg: message };
  expect(opened).toEqual([{ additionalData, notification: { payload: { additionalData } } }]);
});
