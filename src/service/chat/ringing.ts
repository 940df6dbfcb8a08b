// Asks whether to join a call. Every caller gets an answer, also if the user gives none.
import { vent } from '../../app/events';
import { embed } from '../../app/on-screen';
import { showSecondPopup } from '../../app/popups';
import { translateText } from '../../app/translation';
import { chatController } from './chat-controller';
import { openChat } from './peer';
import { openRoom } from './presence';
import { hasVideoPage } from './video';

interface Caller {
  name: string;
  code: string;
  room: string;
}

interface IncomingCall {
  link: number;
  room: string;
  /** Whether the caller's application repeats the call until somebody answers. */
  hasReminders: boolean;
  stop(): void;
}

const ringDuration = 60_000;

/** The calls for which this device rings. */
const ringing = new Map<number, IncomingCall>();
/** Calls that the user has joined or started, on any device. */
const taken = new Set<number>();
/** Calls that either person has declined or left. */
const ended = new Set<number>();

export const hasEnded = (link: number): boolean => ended.has(link);

let accepted: { room: string; link: number } | undefined;

/** The number of the call that the user has agreed to join in this chat. */
export function acceptedCall(room: string): number | undefined {
  const link = accepted?.room === room ? accepted.link : undefined;
  accepted = undefined;
  return link;
}

export function ring(caller: Caller, link: number, isReminder = false): void {
  // The caller may have been offline when the call ended.
  if (!hasVideoPage() || ended.has(link)) return chatController.endCall(link, caller.room);
  // Whoever joins a call leaves any other.
  if (!isReminder) stopIf((call) => call.room === caller.room && call.link !== link);
  if (taken.has(link)) return;
  const call = ringing.get(link) ?? startRinging(caller, link);
  call.hasReminders ||= isReminder;
}

function startRinging({ name, code, room }: Caller, link: number): IncomingCall {
  const accept = () => {
    chatController.takeCall(link);
    accepted = { room, link };
    if (room === openRoom()) vent.trigger('chat:accepted');
    else openChat(name, code);
  };
  const decline = () => chatController.endCall(link, room);
  const question = showSecondPopup('confirm', {
    title: translateText('Video call'),
    message: `${embed(name)} ${translateText('calls. Join with video?')}`,
    outlivesPage: true,
    callBack: accept,
    closePopup: decline,
  });
  const timer = setTimeout(() => {
    call.stop();
    // If another device has taken the call while this one was asleep, that message arrives before the server's answer.
    if (chatController.isConnected)
      chatController.checkOnlineStatus(room, () => taken.has(link) || decline());
  }, ringDuration);
  const call: IncomingCall = {
    link,
    room,
    hasReminders: false,
    stop() {
      clearTimeout(timer);
      ringing.delete(link);
      question.close();
    },
  };
  ringing.set(link, call);
  return call;
}

function stopIf(isOver: (call: IncomingCall) => boolean): void {
  for (const call of [...ringing.values()]) if (isOver(call)) call.stop();
}

vent.on('chat:hang-up', (room, link) => {
  ended.add(link);
  stopIf((call) => (link ? call.link === link : call.room === room));
});
vent.on('chat:taken', (link) => {
  taken.add(link);
  ringing.get(link)?.stop();
});
vent.on('chat:connection', () => {
  if (chatController.isConnected && ringing.size) chatController.askForTakenCall();
  // The call may end meanwhile. Otherwise, the next reminder rings again.
  if (!chatController.isConnected) stopIf((call) => call.hasReminders);
});
vent.on('page:load', () => {
  if (!accepted || accepted.room === openRoom()) return;
  // The user has agreed to join, but has opened another page before the chat was loaded.
  chatController.endCall(accepted.link, accepted.room);
  accepted = undefined;
});
vent.on('session:reset', () => {
  stopIf(() => true);
  taken.clear();
  ended.clear();
  accepted = undefined;
});
