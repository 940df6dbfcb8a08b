/*
 * Plays a start, a login, a late phone id and a logout in that order, and records each user id
 * that the push service is given. The id's promise is resolved by hand, after the login.
 */
import { expect, test } from 'vitest';
import { resetSession } from '../../app/person';
import { settings } from '../../config/settings';
import { device } from '../../device/device';
import { beginSession } from '../session/changeover';
import { startPush } from './push';

test('a phone that gets its id after the login is registered for the user, but only until the logout', async () => {
  // Does nothing until `startPush` asks for the id, which swaps in the promise's own resolver.
  let tell = (_id: string) => {};
  const playerId = () =>
    new Promise<string>((resolve) => {
      tell = resolve;
    });
  const registered: string[] = [];
  device.push = {
    start() {},
    setSubscription() {},
    playerId,
    setExternalUserId: (id) => void registered.push(id),
    clearNotifications() {},
  };
  settings.isDeviceReady = true;
  startPush(() => {});
  beginSession('candidate', { SubscriptionName: 'DEMO', ApplicantId: '1002', AuthToken: 'token' });
  tell('phone-1');
  // Registration follows in a promise callback, hence the polling.
  await expect.poll(() => registered.at(-1)).toBe('demo_1002');
  resetSession();
  expect(registered.at(-1)).toBe('');
});
