// Notifies people of new messages: through the push service if they are offline, and by a local notification while the
// application is in the background.
import { vent } from '../../app/events';
import { isEmployer } from '../../app/person';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { deployment } from '../../config/deployment';
import { settings } from '../../config/settings';
import { urls } from '../../config/urls';
import type { ChatMessage, ChatMessageBody } from '../../contracts/chat';
import { device } from '../../device/device';
import { send } from '../wire/http';
import { roomOf } from './rooms';
import { senderName } from './senders';

export async function sendPushNotification(message: ChatMessage): Promise<void> {
  const url = urls.baseUrls.PUSH_NOTIFICATIONS;
  if (!url) return;
  const { msg, type } = message.msg;
  // In the chat, all HR users are called "admin".
  const own = isEmployer() && sessionVars.EmployerName?.replace(/\s+/g, ' ').trim();
  const fromName = own || message.msg.fromName;
  // The number of a video call says nothing to a reader.
  const text = type === 'videocall' ? 'Video call' : msg;
  const outcome = await send({
    method: 'POST',
    url,
    timeout: 60_000,
    contentType: 'application/json; charset=utf-8',
    beforeSend: (request) => request.setRequestHeader('Authorization', `Basic ${deployment.pushRestKey}`),
    body: JSON.stringify({
      contents: { en: `${fromName} : ${text}` },
      data: { ...message, msg: { ...message.msg, fromName } },
      priority: 10,
      small_icon: 'notification_icon',
      include_external_user_ids: [message.room],
      app_id: deployment.pushApplicationId,
    }),
  });
  if (!outcome.ok) console.error('The push service rejected the notification', outcome.status);
}

/** Runs one after the other, so that two texts at once do not create two notifications for their sender. */
let last = Promise.resolve();

const enqueue = (act: () => Promise<void> | undefined) => {
  last = last.then(act).catch((error) => console.error('Could not show the notification', error));
};

/** Otherwise the next user's messages would be added to these notifications. */
vent.on('session:reset', () => enqueue(() => device.notifications?.clear()));

/** Android shows one notification for each sender, with a line for each text. */
export function createLocalNotification(body: ChatMessageBody): void {
  const { notifications, kind } = device;
  if (!settings.isDeviceReady || kind !== 'android' || !notifications) return;
  const group = roomOf(body.fromEmployeeCode);
  sessionVars.localPushNotifications ??= [];
  const groups = sessionVars.localPushNotifications;
  if (!groups.includes(group)) groups.push(group);
  const id = groups.indexOf(group);
  // The number of a video call says nothing to a reader.
  const message = body.type === 'videocall' ? translateText('Video call') : String(body.msg);
  const line = { person: senderName(body), message };
  const { from: _, ...msg } = body;
  const show = async () => {
    const shown = await notifications.find(id);
    if (shown) await notifications.update({ id, text: [...shown.text, line] });
    else
      await notifications.schedule({
        id,
        title: 'VelkHR Chat',
        text: [line],
        room: body.to,
        groupSummary: true,
        group,
        msg,
      });
  };
  enqueue(show);
}
