// Handles messages and calls from people whose chat is not open: a text shows a toast, and a call rings.
import { vent } from '../../app/events';
import { toast } from '../../app/notices';
import { currentPerson } from '../../app/person';
import { showSecondPopup } from '../../app/popups';
import { serverTime } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { chatController } from './chat-controller';
import { openChat } from './peer';
import { roomOf } from './rooms';
import { findSenderName } from './senders';
import { canJoin } from './video';

const ringDuration = 60_000;

/** Asks the user to join a call. Returns a function that withdraws the question. */
export function ring(name: string, answers: { join(): void; decline(): void }): () => void {
  let settled = false;
  const question = showSecondPopup('confirm', {
    title: translateText('Video call'),
    message: `${name} ${translateText('calls. Join with video?')}`,
    callBack: () => {
      settled = true;
      answers.join();
    },
  });
  const unanswered = setTimeout(() => question.close(), ringDuration);
  // Declines however the question is closed: by "No", the back key or a change of page.
  question.view.onceClosed(() => {
    clearTimeout(unanswered);
    queueMicrotask(() => settled || answers.decline());
  });
  return () => {
    settled = true;
    question.close();
  };
}

let ringing: { room: string; stop(): void } | undefined;
let answered: { room: string; link: number } | undefined;

/** The number of the call that has opened this chat. */
export function answeredCall(room: string): number | undefined {
  const link = answered?.room === room ? answered.link : undefined;
  answered = undefined;
  return link;
}

vent.on('chat:incoming', async (body) => {
  const { type, msg, fromEmployeeCode } = body;
  const room = roomOf(fromEmployeeCode);
  const person = currentPerson();
  const name = await findSenderName(body);
  if (person !== currentPerson()) return;
  if (type === 'text' && !settings.appPaused) toast(`${name}: ${msg}`, 'long');
  if (type === 'videoend' && ringing?.room === room) ringing.stop();
  if (type !== 'videocall' || !Number(msg)) return;
  const decline = () => chatController.SendChatMsg('', room, 'videoend', serverTime());
  if (!canJoin(Number(msg))) return decline();
  ringing?.stop();
  const join = () => {
    answered = { room, link: Number(msg) };
    openChat(name, fromEmployeeCode);
  };
  ringing = { room, stop: ring(name, { join, decline }) };
});
