// Local notifications, with one line for each message.
import { LocalNotifications } from '@capacitor/local-notifications';
import type { Device, LocalNotification } from '../../src/device/device';

/** The plugin only returns the ids of the delivered notifications, so their content is stored here. */
const shown = new Map<number, LocalNotification>();

async function show(notification: LocalNotification): Promise<void> {
  const { id, title, text, group } = notification;
  const lines = text.map(({ person, message }) => `${person}: ${message}`);
  shown.set(id, notification);
  await LocalNotifications.schedule({
    // For exact notifications, Android would first open its settings, which it does not do for an app in the
    // background.
    notifications: [
      { id, title, body: lines.at(-1) ?? '', inboxList: lines, group, isExactNotification: false },
    ],
  });
}

export const notifications: Device['notifications'] = {
  find: async (id) => {
    const delivered = await LocalNotifications.getDeliveredNotifications();
    return delivered.notifications.some((item) => item.id === id) ? shown.get(id) : undefined;
  },
  schedule: show,
  update: async ({ id, text }) => {
    const notification = shown.get(id);
    if (notification) await show({ ...notification, text });
  },
  clear: async () => {
    shown.clear();
    await LocalNotifications.removeAllDeliveredNotifications();
  },
};
