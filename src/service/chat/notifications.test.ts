/*
 * Checks how local notifications are grouped and queued, with a Map in place of the device's own
 * store. createLocalNotification returns before its queued work has run, so the results are
 * polled. The last part ends the session and shows that grouping starts again from nothing.
 */
import { expect, test } from 'vitest';
import { resetSession } from '../../app/person';
import { settings } from '../../config/settings';
import type { ChatMessageBody } from '../../contracts/chat';
import { device, type LocalNotification } from '../../device/device';
import { startService } from '../wire/fixture';
import { createLocalNotification } from './notifications';

test('each sender has one notification with a line for each text, until the session ends', async () => {
  startService(() => new Response('{}'));
  const shown = new Map<number, LocalNotification>();
  settings.isDeviceReady = true;
  device.kind = 'android';
  device.notifications = {
    find: async (id) => shown.get(id),
    schedule: async (notification) => void shown.set(notification.id, notification),
    update: async ({ id, text }) => {
      const known = shown.get(id);
      if (known) shown.set(id, { ...known, text });
    },
    clear: async () => shown.clear(),
  };
  const text = (code: string, msg: string) =>
    createLocalNotification({ fromEmployeeCode: code, fromName: code, msg } as ChatMessageBody);
  text('E100', 'One');
  text('E101', 'Two');
  // Rooms are in lower case, so e100 falls into the group of E100 and reuses id 0, while E101
  // keeps id 1.
  text('e100', 'Three');
  await expect.poll(() => shown.get(0)?.text.map(({ message }) => message)).toEqual(['One', 'Three']);
  expect(shown.get(1)).toMatchObject({ title: 'VelkHR Chat', text: [{ person: 'E101', message: 'Two' }] });

  resetSession();
  // The reset has queued the clearing ahead of this text, so the new line is not wiped and gets id
  // 0 again.
  text('E102', 'For the next person');
  await expect.poll(() => shown.get(0)?.text).toEqual([{ person: 'E102', message: 'For the next person' }]);
  expect(shown.size).toBe(1);
});
