// The video call in a chat. Both people confirm before their camera and microphone are turned on. Either can hang up.
import { html, render } from 'lit-html';
import { announce } from '../../app/announce';
import { askConfirmation, showAlert, toastAlert } from '../../app/notices';
import { embed } from '../../app/on-screen';
import type { PopupHandle } from '../../app/popups';
import { serverTime, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import type { View } from '../../screen/view';
import { chatController } from '../../service/chat/chat-controller';
import { type ChatPeer, whenChatReady } from '../../service/chat/peer';
import { acceptedCall, ring } from '../../service/chat/ringing';
import { checkPermissions, videoAddress, videoRights } from '../../service/chat/video';

/** Anyone who knows a call's number can join it, so it has to be unpredictable. */
function newLink(): number {
  const [random = 0n] = crypto.getRandomValues(new BigUint64Array(1));
  return Number(random % 10_000_000_000n);
}

/** How long a call waits for somebody who is offline. */
const maxWait = 60_000;

export class VideoCall {
  /** Asks the user whether to start a call. */
  #question?: PopupHandle;
  /** Ends the call. Set while the other person is offline. */
  #waitTimer?: ReturnType<typeof setTimeout>;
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
    this.#question = askConfirmation({
      title: `${translateText('Video call with')} ${this.peer.receiverName}${translateText('?')}`,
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

  /** The other person may have hung up while this side was offline. */
  reconnected(): void {
    if (this.#link !== undefined && chatController.isConnected) this.#call(this.#link);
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
    this.#signal('videocall', link);
  }

  #wait(link: number): void {
    this.#waitTimer = setTimeout(() => this.#nobodyCame(), maxWait);
    this.renderVideoCall(link);
  }

  #nobodyCame(): void {
    const text = this.#outcome;
    this.closeVideo();
    showAlert({ text });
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

  answer(link: number): void {
    if (this.#link !== undefined) return this.#meet(link, this.#link);
    this.#question?.close();
    const { receiverName: name, receiverEmployeeCode: code, roomName: room } = this.peer;
    ring({ name, code, room }, link);
  }

  /**
   * If both have called each other at the same time, they join the call with the lower number. So does somebody who is
   * in a call with the same person on another device.
   */
  #meet(link: number, own: number): void {
    this.#hasAnswer = true;
    this.#stopWaiting();
    chatController.takeCall(link);
    this.renderVideoCall(Math.min(link, own));
    if (own !== link) this.#signal('videocall', Math.min(link, own));
  }

  /** Joins a call that the user has accepted, maybe on another screen. */
  joinAccepted(): void {
    const link = acceptedCall(this.peer.roomName);
    if (link) this.#join(link, true);
  }

  /**
   * The answer ends the call on the other person's other devices, which may be in it or still ring. Only the answer has a
   * `link`, so that it does not end the next call if it is late.
   */
  peerHungUp(link: number): void {
    if (this.#link === undefined || (link && link !== this.#link)) return;
    const text = this.#outcome;
    this.#signal('videoend', this.#link);
    this.endVideo();
    toastAlert(text, 4000);
  }

  /** Returns false if there is no call. */
  leave(): boolean {
    if (this.#link === undefined) return false;
    this.closeVideo();
    return true;
  }

  closeVideo(): void {
    this.#signal('videoend');
    this.endVideo();
  }

  #signal(type: 'videocall' | 'videoend', msg: number | string = ''): void {
    chatController.SendChatMsg(msg, this.peer.roomName, type, serverTime());
  }

  #join(link: number, hasAnswer: boolean): void {
    const open = () => {
      if (this.view.closed) return this.#signal('videoend');
      this.#hasAnswer ||= hasAnswer;
      this.#call(Math.min(link, this.#link ?? link));
    };
    if (settings.webApp) return open();
    void checkPermissions(open, () => {
      this.#signal('videoend');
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
