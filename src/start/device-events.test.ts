/*
 * Replays a start of the application by a tapped notification. The push stub keeps the callback
 * that the device-ready handler registers; the test calls it while no page is current and then
 * reports the first page.
 */
import { expect, test, vi } from 'vitest';
import { App } from '../app/app';
import { vent } from '../app/events';
import { sessionVars } from '../app/session';
import { device, type OpenedNotification } from '../device/device';
import { fireBridge } from '../device/phone-bridge';
import { handleDeviceEvents } from './device-events';

test('a notification whose tap starts the application opens its chat after the first screen', async () => {
  let tap = (_opened: OpenedNotification) => {};
  device.push = {
    start: (_id, opened) => {
      tap = opened;
    },
    setSubscription() {},
    playerId: async () => '',
    setExternalUserId() {},
    clearNotifications() {},
  };
  const openChat = vi.fn();
  App.controller.showChatWndowFromNotification = openChat;
  handleDeviceEvents(() => {});
  fireBridge('deviceready');
  const chat = { room: 'demo_1002' };
  tap({ notification: { payload: { additionalData: chat } } });
  // One turn of the timers passes without a page, so a chat that opened too early would show here.
  await new Promise((done) => setTimeout(done));
  expect(openChat).not.toHaveBeenCalled();
  sessionVars.currentPage = 'dashboard';
  vent.trigger('page:load');
  // The chat opens in a timeout after the event, hence the poll.
  await expect.poll(() => openChat).toHaveBeenCalledExactlyOnceWith(chat);
});
