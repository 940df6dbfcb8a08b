// The video call of a chat. Both sides are asked before a camera or microphone is turned on, and either ends it.
import { html, render } from 'lit-html';
import { askConfirmation, showAlert, toastAlert } from '../../app/notices';
import { say } from '../../app/say';
import { serverTime, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import type { View } from '../../screen/view';
import { chatController } from '../../service/chat/chat-controller';
import { answeredCall, ring } from '../../service/chat/elsewhere';
import type { ChatPeer } from '../../service/chat/peer';
import { checkPermissions, hasVideoPage, videoAddress, videoRights } from '../../service/chat/video';

/** Whoever knows the number of a call can join it: nobody may be able to foresee it. */
function newLink(): number {
  const [random = 0n] = crypto.getRandomValues(new BigUint64Array(1));
  return Number(random % 10_000_000_000n);
}

/** How long a call waits for somebody who is not there. */
const patience = 60_000;

export class VideoCall {
  /** Takes the question back whether to join. */
  #withdraw = () => {};
  /** Ends a call to which nobody comes. */
  #waiting?: ReturnType<typeof setTimeout>;
  /** The number under which both sides meet, while the call's page is open. */
  #link?: number;

  constructor(
    private readonly view: View,
    private readonly peer: ChatPeer,
  ) {}

  start(): void {
    if (this.#link !== undefined) return;
    if (!chatController.isConnected) return void showAlert('connectionEstablish');
    askConfirmation({
      title: `${translateText('Video call with')} ${this.peer.receiverName}?`,
      message: translateText('Your camera and microphone are turned on for it.'),
      callBack: () => {
        const link = newLink();
        this.#join(link, () => this.#ring(link));
      },
    });
  }

  /** Only an application that is open there rings: whoever opens it within the next minute is called again. */
  #ring(link: number): void {
    this.#signal('videocall', link);
    chatController.checkOnlineStatus(this.peer.roomName, ({ isonline }) => {
      if (isonline !== false || this.#link !== link) return;
      this.#waiting = setTimeout(() => this.#nobodyCame(), patience);
      this.renderVideoCall(link);
    });
  }

  peerIsBack(): void {
    const link = this.#link;
    if (!this.#waiting || link === undefined || !this.peer.isOnline) return;
    this.#stopWaiting();
    this.renderVideoCall(link);
    this.#ring(link);
  }

  #nobodyCame(): void {
    this.closeVideo();
    showAlert({ text: `${this.peer.receiverName} ${translateText('did not come to the call.')}` });
  }

  #stopWaiting(): void {
    clearTimeout(this.#waiting);
    this.#waiting = undefined;
  }

  answer(link: number): void {
    if (!hasVideoPage()) return this.#signal('videoend');
    // Both have called at once, and both want to talk: they meet in one of the two calls.
    if (this.#link !== undefined) return this.renderVideoCall(Math.min(link, this.#link));
    this.#withdraw();
    this.#withdraw = ring(this.peer.receiverName, {
      join: () => this.#join(link),
      decline: () => this.#signal('videoend'),
    });
  }

  /** Said yes to on another screen. */
  joinAnswered(): void {
    const link = answeredCall(this.peer.roomName);
    if (link) this.#join(link);
  }

  peerHungUp(): void {
    this.#withdraw();
    if (this.#link === undefined) return;
    this.endVideo();
    toastAlert(translateText('The video call has ended.'), 4000);
  }

  /** False when there is no call. */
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

  #join(link: number, joined = () => {}): void {
    const open = () => {
      if (this.view.closed) return;
      this.renderVideoCall(link);
      joined();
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
    const note = this.#waiting
      ? `${this.peer.receiverName} ${translateText('is not online at the moment. The call waits for a minute.')}`
      : '';
    say(note);
    this.#draw(
      html`<iframe title=${translateText('Video call')} src=${videoAddress(link)} allow=${videoRights()}></iframe>
        <p class="vid_note" ?hidden=${!note}>${note}</p>`,
    );
    this.view.find('.close_h')?.focus();
  }

  /** The frame goes, and camera and microphone with it. */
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
