// Push notifications. Also registers the phone with the push service.
import { PushNotifications } from '@capacitor/push-notifications';
import { deployment } from '../../src/config/deployment';
import { urls } from '../../src/config/urls';
import type { Device } from '../../src/device/device';

/**
 * Without a push service there are no push notifications. The check is needed because Android closes an app
 * that registers without an account.
 */
export const hasPushService = !!deployment.services.push && /[1-9a-f]/i.test(deployment.pushApplicationId);

let token: Promise<string> | undefined;

async function register(): Promise<string> {
  const { receive } = await PushNotifications.requestPermissions();
  if (receive !== 'granted') throw new Error('There is no permission for notifications');
  return new Promise((resolve, reject) => {
    void PushNotifications.addListener('registration', ({ value }) => resolve(value));
    void PushNotifications.addListener('registrationError', ({ error }) => reject(new Error(error)));
    PushNotifications.register().catch(reject);
  });
}

/**
 * Links the user's id to this phone. This request depends on your push service, so you may have to adapt it.
 */
async function registerPhone(userId: string): Promise<void> {
  if (!token) return;
  const address = new URL('devices', new URL(urls.baseUrls.PUSH_NOTIFICATIONS, location.href));
  const response = await fetch(address, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({
      app_id: deployment.pushApplicationId,
      token: await token,
      external_user_id: userId,
    }),
  });
  if (!response.ok) throw new Error(`The push service returned status ${response.status}`);
}

/** A login replaces the last user. If both requests were sent at once, either could arrive last. */
let lastRegistration = Promise.resolve();

/** The data of a notification consists of strings. Objects are sent as JSON. */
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
  // Not needed, because users change this in the phone's settings.
  setSubscription() {},
  playerId: () => token ?? Promise.reject(new Error('Push notifications have not been started')),
  setExternalUserId(userId) {
    lastRegistration = lastRegistration
      .then(() => registerPhone(userId))
      .catch((reason) => console.error('Could not register this phone with the push service', reason));
  },
  clearNotifications() {
    void PushNotifications.removeAllDeliveredNotifications().catch(() => {});
  },
};
