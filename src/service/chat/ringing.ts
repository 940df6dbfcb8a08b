// Asks whether to join a call. Every caller gets an answer, also if the user gives none.
import { vent } from '../../app/events';
import { embed } from '../../app/on-screen';
import { showSecondPopup } from '../../app/popups';
import { serverTime } from '../../app/session';
import { translateText } from '../../app/translation';
import { chatController } from './chat-controller';
import { openChat } from './peer';
import { openRoom } from './presence';
import { canJoin } from './video';

interface Caller {
  name: string;
  code: string;
  room: string;
}

const ringDuration = 60_000;
/** Browsers delay the timers of hidden pages by up to a minute. */
const staleAfter = ringDuration + 65_000;
/** How long the user's other devices may take to say that they have taken the call. */
const answerDelay = 3000;

/** The open questions, by the caller's room. */
const questions = new Map<string, { link: number; decline(): void; withdraw(): void }>();

/** Calls that the user has joined or started on another device. */
const taken = new Set<number>();

let accepted: { room: string; link: number } | undefined;

/** The number of the call that the user has agreed to join in this chat. */
export function acceptedCall(room: string): number | undefined {
  const link = accepted?.room === room ? accepted.link : undefined;
  accepted = undefined;
  return link;
}

export function ring({ name, code, room }: Caller, link: number): void {
  const hangUp = () => chatController.SendChatMsg('', room, 'videoend', serverTime());
  if (!canJoin(link)) return hangUp();
  // Also for a taken call: if both have called each other, this device may have rung for the other number.
  questions.get(room)?.withdraw();
  if (taken.has(link)) return;
  const settle = (act: () => void) => {
    if (questions.get(room) !== answers) return;
    questions.delete(room);
    // Also runs for a question that still waits behind another popup.
    clearTimeout(timer);
    question.close();
    act();
  };
  const answers = { link, decline: () => settle(hangUp), withdraw: () => settle(() => {}) };
  const join = () => {
    accepted = { room, link };
    if (room === openRoom()) vent.trigger('chat:accepted');
    else openChat(name, code);
  };
  questions.set(room, answers);
  const rungAt = Date.now();
  // While this device was offline or asleep, another may have taken the call. Declining would end it.
  const expire = () => {
    if (Date.now() - rungAt > staleAfter) return answers.withdraw();
    if (chatController.isConnected) return answers.decline();
    const stop = vent.on('chat:connection', () => {
      stop();
      timer = setTimeout(expire, answerDelay);
    });
  };
  let timer = setTimeout(expire, ringDuration);
  const question = showSecondPopup('confirm', {
    title: translateText('Video call'),
    message: `${embed(name)} ${translateText('calls. Join with video?')}`,
    outlivesPage: true,
    callBack: () => settle(join),
    closePopup: answers.decline,
  });
}

vent.on('chat:hang-up', (room, link) => {
  const question = questions.get(room);
  if (!link || link === question?.link) question?.withdraw();
});
vent.on('chat:taken', (link) => {
  if (canJoin(link)) taken.add(link);
  for (const question of [...questions.values()]) if (question.link === link) question.withdraw();
});
vent.on('chat:connection', () => {
  if (questions.size && chatController.isConnected) chatController.askForTakenCall();
});
vent.on('session:reset', () => {
  taken.clear();
  accepted = undefined;
});
vent.on('chat:closing', () => {
  for (const { decline } of [...questions.values()]) decline();
});
