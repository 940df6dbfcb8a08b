// Handles messages and calls from people whose chat is not open: a text shows a toast, and a call rings.
import { vent } from '../../app/events';
import { toast } from '../../app/notices';
import { currentPerson } from '../../app/person';
import { settings } from '../../config/settings';
import { ring } from './ringing';
import { roomOf } from './rooms';
import { findSenderName } from './senders';

vent.on('chat:incoming', async (body) => {
  const { type, msg, fromEmployeeCode } = body;
  const person = currentPerson();
  const name = await findSenderName(body);
  if (person !== currentPerson()) return;
  if (type === 'text' && !settings.appPaused) toast(`${name}: ${msg}`, 'long');
  if (type === 'text' || !Number(msg)) return;
  const caller = { name, code: fromEmployeeCode, room: roomOf(fromEmployeeCode) };
  ring(caller, Number(msg), type === 'USER_TYPING');
});
