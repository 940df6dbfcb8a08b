/*
 * Tests the push module against a mocked plugin, whose recorded `addListener` calls let the tests
 * play the phone's events. The module keeps its token and its queue of registrations between
 * tests, so each test calls `start` again with the permission it needs.
 */
import { PushNotifications } from '@capacitor/push-notifications';
import { expect, test, vi } from 'vitest';
import type { OpenedNotification } from '../../src/device/device';
import { push } from './push';

vi.mock('@capacitor/push-notifications', () => ({
  PushNotifications: {
    addListener: vi.fn(),
    requestPermissions: vi.fn(async () => ({ receive: 'denied' })),
    register: vi.fn(async () => {}),
  },
}));

test('the message in a notification is parsed into an object', async () => {
  const opened: OpenedNotification[] = [];
  push.start('', (notification) => opened.push(notification));
  // Permission is denied before the registration listeners are added, so the loop below finds only
  // the listener for opened notifications.
  await expect(push.playerId()).rejects.toThrow('no permission');
  const message = { type: 'text', msg: '{', fromEmployeeCode: 'e100' };
  // `msg` is parsed, but only one level deep, so its inner "{" stays text. `title` also starts
  // with a brace, but is not valid JSON and stays as it is.
  const data = { room: 'demo_1002', msg: JSON.stringify(message), title: '{ not JSON' };
  for (const [, tell] of vi.mocked(PushNotifications.addListener).mock.calls) {
    (tell as (event: object) => void)({ notification: { data } });
  }
  const additionalData = { ...data, msg: message };
  expect(opened).toEqual([{ additionalData, notification: { payload: { additionalData } } }]);
});

test('the last user is unregistered before the next one is registered', async () => {
  vi.mocked(PushNotifications.requestPermissions).mockResolvedValueOnce({ receive: 'granted' });
  const listeners = vi.mocked(PushNotifications.addListener);
  push.start('', () => {});
  // The module adds its registration listeners just before this call, so they can be found
  // afterwards.
  await vi.waitFor(() => expect(PushNotifications.register).toHaveBeenCalled());
  for (const [event, tell] of listeners.mock.calls as [string, (event: object) => void][]) {
    if (event === 'registration') tell({ value: 'phone-1' });
  }
  vi.stubGlobal('location', new URL('https://localhost'));
  const users: string[] = [];
  let reply = () => {};
  globalThis.fetch = (_address, options) =>
    new Promise((resolve) => {
      users.push(JSON.parse(String(options?.body)).external_user_id);
      reply = () => resolve(new Response());
    });
  push.setExternalUserId('');
  push.setExternalUserId('demo_e100');
  // The first request is still unanswered here, so a second id in the list would mean that both
  // were sent at once.
  await vi.waitFor(() => expect(users).toEqual(['']));
  reply();
  await vi.waitFor(() => expect(users).toEqual(['', 'demo_e100']));
  reply();
});
