// The video call in a chat. Both people confirm before their camera and microphone are turned on. Either can hang up.
import { html, render } from 'lit-html';
import { announce } from '../../app/announce';
import { askConfirmation, showAlert, toastAlert } from '../../app/notices';
import { embed } from '../../app/on-screen';
import { serverTime, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import type { View } from '../../screen/view';
import { chatController } from '../../service/chat/chat-controller';
import { answeredCall, ring } from '../../service/chat/incoming';
import { type ChatPeer, whenChatReady } from '../../service/chat/peer';
import { canJoin, checkPermissions, videoAddress, videoRights } from '../../service/chat/video';

/** Anyone who knows a call's number can join it, so it has to be unpredictable. */
function newLink(): number {
  const [random = 0n] = crypto.getRandomValues(new BigUint64Array(1));
  return Number(random % 10_000_000_000n);
}

/** How long a call waits for somebody who is offline. */
const maxWait = 60_000;

export class VideoCall {
  /** Closes the popup that asks whether to join. */
  #stopRinging = () => {};
  /** Ends the call if nobody joins. */
  #waitTimer?: ReturnType<typeof setTimeout>;
  /** The number of the call while its page is open. */
  #link?: number;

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
    askConfirmation({
      title: `${translateText('Video call with')} ${this.peer.receiverName}${translateText('?')}`,
      message: translateText('This turns on your camera and microphone.'),
      callBack: () => {
        const link = newLink();
        this.#join(link, () => this.#ring(link));
      },
    });
  }

  /** Calls only ring if the other person's app is open. If they come online within a minute, they are called again. */
  #ring(link: number): void {
    this.#signal('videocall', link);
    chatController.checkOnlineStatus(this.peer.roomName, ({ isonline }) => {
      if (isonline !== false || this.#link !== link) return;
      this.#waitTimer = setTimeout(() => this.#nobodyCame(), maxWait);
      this.renderVideoCall(link);
    });
  }

  peerIsBack(): void {
    if (this.#waitTimer && this.peer.isOnline) this.#ringAgain();
  }

  /** The other person may have hung up while this side was offline. */
  reconnected(): void {
    if (chatController.isConnected) this.#ringAgain();
  }

  #ringAgain(): void {
    const link = this.#link;
    if (link === undefined) return;
    this.#stopWaiting();
    this.renderVideoCall(link);
    this.#ring(link);
  }

  #nobodyCame(): void {
    this.closeVideo();
    showAlert({ text: `${embed(this.peer.receiverName)} ${translateText('did not join the call.')}` });
  }

  #stopWaiting(): void {
    clearTimeout(this.#waitTimer);
    this.#waitTimer = undefined;
  }

  answer(link: number): void {
    // The other person was in this call all the time, and has only reconnected.
    if (link === this.#link) this.#stopWaiting();
    // Both have called each other at the same time, so they both join the call with the lower number.
    if (this.#link !== undefined) return this.renderVideoCall(Math.min(link, this.#link));
    if (!canJoin(link)) return this.#signal('videoend');
    this.#stopRinging();
    this.#stopRinging = ring(this.peer.receiverName, {
      join: () => this.#join(link),
      decline: () => this.#signal('videoend'),
    });
  }

  /** Joins a call that was accepted on another screen. */
  joinAnswered(): void {
    const link = answeredCall(this.peer.roomName);
    if (link) this.#join(link);
  }

  peerHungUp(): void {
    this.#stopRinging();
    if (this.#link === undefined) return;
    this.endVideo();
    toastAlert(translateText('The video call has ended.'), 4000);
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

  #join(link: number, onJoined = () => {}): void {
    const open = () => {
      if (this.view.closed) return;
      this.renderVideoCall(link);
      onJoined();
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
