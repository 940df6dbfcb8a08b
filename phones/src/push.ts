// Notifications from the push service, which learns here whose phone this is.
import { PushNotifications } from '@capacitor/push-notifications';
import { deployment } from '../../src/config/deployment';
import { urls } from '../../src/config/urls';
import type { Device } from '../../src/device/device';

/** Without a service or an account there is no push: Android ends an application that asks for it all the same. */
export const hasPushService = !!deployment.services.push && /[1-9a-f]/i.test(deployment.pushApplicationId);

let token: Promise<string> | undefined;

async function register(): Promise<string> {
  const { receive } = await PushNotifications.requestPermissions();
  if (receive !== 'granted') throw new Error('Notifications are not permitted');
  return new Promise((resolve, reject) => {
    void PushNotifications.addListener('registration', ({ value }) => resolve(value));
    void PushNotifications.addListener('registrationError', ({ error }) => reject(new Error(error)));
    PushNotifications.register().catch(reject);
  });
}

/** Push services differ in this one request: it tells which person's messages go to which phone. */
async function tellService(person: string): Promise<void> {
  if (!token) return;
  const address = new URL('devices', new URL(urls.baseUrls.PUSH_NOTIFICATIONS, location.href));
  const answer = await fetch(address, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({
      app_id: deployment.pushApplicationId,
      token: await token,
      external_user_id: person,
    }),
  });
  if (!answer.ok) throw new Error(`The push service answered ${answer.status}`);
}

/** What travels beside a notification are texts; a record among them is JSON. */
function readData(data: Record<string, unknown> = {}): Record<string, unknown> {
  return Object.fromEntries(
    Object.entries(data).map(([name, value]) => {
      if (typeof value !== 'string' || !value.startsWith('{')) return [name, value];
      try {
        return [name, JSON.parse(value)];
      } catch {
        return [name, value];
      }
    }),
  );
}

export const push: NonNullable<Device['push']> = {
  start(_applicationId, opened) {
    void PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) => {
      const additionalData = readData(notification.data);
      opened({ additionalData, notification: { payload: { additionalData } } });
    });
    token = register();
  },
  // The phone's owner has been asked, and decides in its settings.
  setSubscription() {},
  playerId: () => token ?? Promise.reject(new Error('The push service has not been started')),
  setExternalUserId(person) {
    tellService(person).catch((reason) => console.error('The push service does not know this phone', reason));
  },
  clearNotifications() {
    void PushNotifications.removeAllDeliveredNotifications().catch(() => {});
  },
};
