// The video call in a chat. Both people confirm before their camera and microphone are turned on. Either can hang up.
import { html, render } from 'lit-html';
import { announce } from '../../app/announce';
import { askConfirmation, showAlert, toastAlertNew } from '../../app/notices';
import { embed } from '../../app/on-screen';
import type { PopupHandle } from '../../app/popups';
import { serverTime, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import type { View } from '../../screen/view';
import { chatController } from '../../service/chat/chat-controller';
import { type ChatPeer, whenChatReady } from '../../service/chat/peer';
import { acceptedCall, hasEnded, ring } from '../../service/chat/ringing';
import { checkPermissions, videoAddress, videoRights } from '../../service/chat/video';

/** Anyone who knows a call's number can join it, so it has to be unpredictable. */
function newLink(): number {
  const [random = 0n] = crypto.getRandomValues(new BigUint64Array(1));
  return Number(random % 10_000_000_000n);
}

/** How long a call waits for somebody who is offline. */
const maxWait = 60_000;
const reminderInterval = 5000;

export class VideoCall {
  /** Asks whether to start a call, or says how the last one has ended. The next call replaces it. */
  #popup?: PopupHandle;
  /** Ends the call. Set while the other person is offline. */
  #waitTimer?: ReturnType<typeof setTimeout>;
  #reminder?: ReturnType<typeof setTimeout>;
  /** The number of the call while its page is open. */
  #link?: number;
  /** Whether the other person has called or answered. */
  #hasAnswer = false;

  constructor(
    private readonly view: View,
    private readonly peer: ChatPeer,
  ) {}

  start(): void {
    if (this.#link !== undefined) return;
    whenChatReady(
      () => this.#askToStart(),
      () => chatController.isConnected,
    );
  }

  #askToStart(): void {
    this.#popup = askConfirmation({
      title: `${this.#title}${translateText('?')}`,
      message: translateText('This turns on your camera and microphone.'),
      callBack: () => this.#join(newLink(), false),
    });
  }

  /** Calls the other person again if they were offline. */
  peerStatusChanged(): void {
    if (this.#link === undefined || !chatController.isConnected) return;
    if (this.#waitTimer && this.peer.isOnline) this.#call(this.#link);
    else if (!this.#waitTimer && this.peer.isOnline === false) this.#wait(this.#link);
  }

  /** The other person may have hung up while this side was offline. Until they are online, the call only waits. */
  reconnected(): void {
    if (this.#link !== undefined && !this.#waitTimer && chatController.isConnected) this.#call(this.#link);
  }

  /** Another device that was offline still asks whether to join. */
  confirmTaken(): void {
    if (this.#link !== undefined) chatController.takeCall(this.#link);
  }

  /** Also after accepting a call: if the other person has left it meanwhile, they hang up. */
  #call(link: number): void {
    this.#stopWaiting();
    this.renderVideoCall(link);
    chatController.takeCall(link);
    this.#tell(link);
    this.#remind();
  }

  /** Until somebody answers, so that devices ring again after they were locked or reloaded. */
  #remind(): void {
    clearTimeout(this.#reminder);
    if (this.#link === undefined || this.#hasAnswer) return;
    chatController.remindOfCall(this.#link, this.peer.roomName);
    this.#reminder = setTimeout(() => this.#remind(), reminderInterval);
  }

  #tell(link: number): void {
    chatController.SendChatMsg(link, this.peer.roomName, 'videocall', serverTime());
  }

  #wait(link: number): void {
    this.#waitTimer = setTimeout(() => this.#nobodyCame(), maxWait);
    this.renderVideoCall(link);
  }

  #nobodyCame(): void {
    const text = this.#outcome;
    this.closeVideo();
    this.#popup = showAlert({ text }, { title: this.#title });
  }

  /** Names the person, because an alert may wait until the user is in the next call. */
  get #title(): string {
    return `${translateText('Video call with')} ${this.peer.receiverName}`;
  }

  get #outcome(): string {
    return this.#hasAnswer
      ? translateText('The video call has ended.')
      : `${embed(this.peer.receiverName)} ${translateText('did not join the call.')}`;
  }

  #stopWaiting(): void {
    clearTimeout(this.#waitTimer);
    this.#waitTimer = undefined;
  }

  answer(link: number, isReminder: boolean): void {
    if (!hasEnded(link)) {
      if (this.#link !== undefined) return this.#meet(link, this.#link, isReminder);
      this.#popup?.close();
    }
    const { receiverName: name, receiverEmployeeCode: code, roomName: room } = this.peer;
    ring({ name, code, room }, link, isReminder);
  }

  /**
   * If both have called each other at the same time, they join the call with the lower number. So does somebody who is
   * in a call with the same person on another device.
   */
  #meet(link: number, own: number, isReminder: boolean): void {
    this.#hasAnswer = true;
    this.#stopWaiting();
    chatController.takeCall(link);
    this.renderVideoCall(Math.min(link, own));
    if (own !== link || isReminder) this.#tell(Math.min(link, own));
  }

  /** Joins a call that the user has accepted, maybe on another screen. */
  joinAccepted(): void {
    const link = acceptedCall(this.peer.roomName);
    if (link) this.#join(link, true);
  }

  hungUp(room: string, link: number): void {
    if (this.#link === undefined || (link ? link !== this.#link : room !== this.peer.roomName)) return;
    const text = this.#outcome;
    // Older applications rely on this answer to stop the other devices of the same person from ringing.
    this.closeVideo();
    this.#popup = toastAlertNew(text, 4000, this.#title);
  }

  /** Returns false if there is no call. */
  leave(): boolean {
    if (this.#link === undefined) return false;
    this.closeVideo();
    return true;
  }

  closeVideo(): void {
    const link = this.#link;
    this.endVideo();
    if (link !== undefined) chatController.endCall(link, this.peer.roomName);
  }

  #join(link: number, hasAnswer: boolean): void {
    const refuse = () => chatController.endCall(link, this.peer.roomName);
    const open = () => {
      if (this.view.closed) return refuse();
      this.#hasAnswer ||= hasAnswer;
      this.#call(Math.min(link, this.#link ?? link));
    };
    if (settings.webApp) return open();
    void checkPermissions(open, () => {
      refuse();
      showAlert('providePermissions');
    });
  }

  renderVideoCall(link: number): void {
    this.#link = link;
    sessionVars.randomRoomLink = link;
    const note = this.#waitTimer
      ? `${embed(this.peer.receiverName)} ${translateText('is not online at the moment. The call will wait for a minute.')}`
      : '';
    announce(note);
    this.#draw(
      html`<iframe title=${translateText('Video call')} src=${videoAddress(link)} allow=${videoRights()}></iframe>
        <p class="vid_note" ?hidden=${!note}>${note}</p>`,
    );
    this.view.find('.close_h')?.focus();
  }

  /** Removing the frame also turns off camera and microphone. */
  endVideo(): void {
    this.#stopWaiting();
    this.#link = undefined;
    this.#hasAnswer = false;
    this.#draw();
    this.view.find('textarea')?.focus();
  }

  #draw(frame?: ReturnType<typeof html>): void {
    const place = this.view.find('.vid_iframe_h');
    if (place) render(frame ?? html``, place);
    for (const selector of ['.vid_iframe_h', '.close_h']) {
      this.view.find(selector)?.toggleAttribute('hidden', !frame);
    }
    this.view.find('#chatBody')?.toggleAttribute('inert', !!frame);
  }
}
