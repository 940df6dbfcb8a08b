// The phone's own notifications, with a line for each message.
import { LocalNotifications } from '@capacitor/local-notifications';
import type { Device, LocalNotification } from '../../src/device/device';

/** The phone says which are still there, but not with which lines. */
const shown = new Map<number, LocalNotification>();

async function show(notification: LocalNotification): Promise<void> {
  const { id, title, text, group } = notification;
  const lines = text.map(({ person, message }) => `${person}: ${message}`);
  shown.set(id, notification);
  await LocalNotifications.schedule({
    // For an exact one Android would first open its settings, which it does for nobody in the background.
    notifications: [
      { id, title, body: lines.at(-1) ?? '', inboxList: lines, group, isExactNotification: false },
    ],
  });
}

export const notifications: Device['notifications'] = {
  find: async (id) => {
    const delivered = await LocalNotifications.getDeliveredNotifications();
    return delivered.notifications.some((one) => one.id === id) ? shown.get(id) : undefined;
  },
  schedule: show,
  update: async ({ id, text }) => {
    const known = shown.get(id);
    if (known) await show({ ...known, text });
  },
  clear: async () => {
    shown.clear();
    await LocalNotifications.removeAllDeliveredNotifications();
  },
};
