// The conversation with one person: its history page by page, what is written now, and the video call.
import './chat.css';
import { html, render } from 'lit-html';
import { app } from '../../app/app';
import { vent } from '../../app/events';
import { giveFocus } from '../../app/focus';
import { showAlert } from '../../app/notices';
import { say } from '../../app/say';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { find } from '../../screen/dom';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import { chatController } from '../../service/chat/chat-controller';
import type { Conversation, Message } from '../../service/chat/conversation';
import { type ChatPeer, returnToPeer } from '../../service/chat/peer';
import { isPermitted } from '../../service/phone/permissions';
import { lengthError } from '../../shell/field-error';
import { chatTemplate, conversationTemplate, emptyConversation, nobodyToWriteTo } from './chat-template';
import { VideoCall } from './video-call';

/** How near the top an older page is asked for, and how near the end one still reads the newest. */
const nearTop = 100;
const nearEnd = 120;
const typingMarkEvery = 7000;

interface Address {
  userId?: string | null;
}

export class ChatLayout extends PageLayout<Address> {
  readonly #peer: ChatPeer | undefined;
  readonly #conversation: Conversation | undefined;
  /** An older page is on its way. */
  isScrolling = false;
  #shown = false;
  /** Whoever has the newest message in view goes on seeing the newest. */
  #following = true;
  /** The way to the newest message is under way, and nobody's own scrolling. */
  #gliding = false;
  #video?: VideoCall;
  /** The newest message that a screen reader need not be told of; nothing before the history has come. */
  #told?: number;

  constructor(options: Address = {}) {
    super(options);
    this.#peer = returnToPeer(options.userId ?? null);
    if (!this.#peer) return;
    this.#conversation = chatController.conversation(this.#peer.roomName);
    this.#video = new VideoCall(this, this.#peer);
    const on = (event: string, listener: (value: never) => void) =>
      this.onceClosed(vent.on(`chat:${event}`, listener));
    on('messages', (room: string) => room === this.#peer?.roomName && this.#draw());
    on('history', (room: string) => room === this.#peer?.roomName && this.#pageArrived());
    on('line', () => this.#lineChanged());
    on('status', () => {
      this.#drawStatus();
      this.#video?.peerIsBack();
    });
    on('call', (link: number) => this.#video?.answer(link));
    on('hang-up', () => this.#video?.peerHungUp());
  }

  override template(): Markup {
    return this.#peer ? chatTemplate(this) : nobodyToWriteTo();
  }

  override init(): void {
    this.#drawHeader();
    if (!this.#conversation) return;
    // For the messages that come while the application is in the background.
    void isPermitted('NOTIFICATIONS');
    this.#box.value = this.#conversation.draft;
    // Only in the page does it have a height to scroll.
    this.later(0, () => {
      this.#fitBox();
      this.#draw();
      this.#lineChanged();
      const watch = new ResizeObserver(() => {
        if (this.#shown && this.#following) this.#showNewest(false);
      });
      watch.observe(this.#area);
      this.onceClosed(() => watch.disconnect());
      chatController.fetchMessages();
      chatController.checkUserOnlineInBG();
      this.#video?.joinAnswered();
      // Where nothing but a real keyboard comes with it.
      if (matchMedia('(hover: hover) and (pointer: fine)').matches) giveFocus(this.#box);
    });
  }

  override onCloseLayout(): void {
    find('.header_title_h')?.removeAttribute('emp_code');
    this.#conversation?.closeOldPages();
    this.#video?.leave();
  }

  get #area(): HTMLElement {
    return this.find('.message_container_h') as HTMLElement;
  }

  get #box(): HTMLTextAreaElement {
    return this.find('.chat_input_controller_h') as HTMLTextAreaElement;
  }

  #drawHeader(): void {
    const heading = find('.header_title_h');
    if (!heading) return;
    const { receiverName = '', receiverEmployeeCode = '' } = this.#peer ?? {};
    heading.setAttribute('emp_code', receiverEmployeeCode);
    const fresh = document.createDocumentFragment();
    render(
      html`<span dir="auto">${receiverName || translateText('Chat')}</span><span class="chat_status_h" hidden></span>`,
      fresh,
    );
    heading.replaceChildren(fresh);
    find('.chat_img_h')?.setAttribute('src', this.#peer?.photo || 'img/no-user.svg');
    this.#drawStatus();
  }

  #drawStatus(): void {
    const element = find('.header_title_h .chat_status_h');
    const { status } = chatController;
    if (!element) return;
    element.hidden = !status;
    element.textContent = status && translateText(status);
  }

  /** What is being read stays where it is; who reads the newest, or writes, sees what comes. */
  #draw(): void {
    if (!this.#conversation || !this.el.isConnected) return;
    const area = this.#area;
    const { messages, newest, reached } = this.#conversation;
    if (reached !== undefined) this.#tellNew(messages);
    const seen = area.querySelector<HTMLElement>('section:last-of-type .bubble:last-of-type')?.dataset.ts;
    const name = this.#peer?.receiverName ?? '';
    const top = area.getBoundingClientRect().top;
    const reading = [...area.querySelectorAll('.bubble')].find(
      (bubble) => bubble.getBoundingClientRect().bottom > top,
    );
    const before = reading?.getBoundingClientRect().top ?? 0;
    const empty = !messages.length && reached !== undefined;
    render(empty ? emptyConversation(name) : conversationTemplate(messages, chatController.room, name), area);
    if (!messages.length) return;
    if (this.#following || newest?.state === 'sending') return this.#showNewest();
    if (reading?.isConnected) area.scrollTop += reading.getBoundingClientRect().top - before;
    if (newest && newest.ts > Number(seen)) this.#announceNewest(true);
  }

  /** Of the history nothing is read out. */
  #tellNew(messages: readonly Message[]): void {
    const { receiverName = '' } = this.#peer ?? {};
    const since = this.#told ?? Number.POSITIVE_INFINITY;
    const fresh = messages.filter(({ from, ts }) => from !== chatController.room && ts > since);
    if (fresh.length) say([`${receiverName}:`, ...fresh.map(({ msg }) => msg)].join('\n'));
    this.#told = messages.at(-1)?.ts ?? 0;
  }

  #showNewest(glides = this.#shown): void {
    const area = this.#area;
    const calm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    area.scrollTo({ top: area.scrollHeight, behavior: glides && !calm ? 'smooth' : 'instant' });
    this.#shown = true;
    this.#following = true;
    this.#gliding = true;
  }

  onNewest(): void {
    this.#showNewest();
  }

  /** For somebody who reads further up. */
  #announceNewest(yes: boolean): void {
    this.find('.chat_newest')?.toggleAttribute('hidden', !yes);
  }

  /** A wheel, a finger or a key on the messages: the person reads where he wants to. */
  onReading(): void {
    this.#gliding = false;
  }

  onScroll(): void {
    const { scrollHeight, scrollTop, clientHeight } = this.#area;
    const atEnd = scrollHeight - scrollTop - clientHeight < nearEnd;
    if (atEnd) this.#gliding = false;
    if (!this.#gliding) this.#following = atEnd;
    if (atEnd) this.#announceNewest(false);
    const { oldest, complete } = this.#conversation ?? {};
    if (scrollTop >= nearTop || this.isScrolling || !this.#shown) return;
    if (!oldest || complete || !chatController.isConnected) return;
    this.isScrolling = true;
    this.#showLoader(true);
    chatController.fetchMessages(oldest.ts);
  }

  #pageArrived(): void {
    this.#showLoader(false);
    // A finger that still moves must not fetch everything at once; a tall window asks until it is full.
    this.later(1000, () => {
      this.isScrolling = false;
      this.onScroll();
    });
  }

  #showLoader(yes: boolean): void {
    this.find('.loader_h')?.toggleAttribute('hidden', !yes);
  }

  #lineChanged(): void {
    this.find('.chat_offline')?.toggleAttribute('hidden', chatController.isConnected);
    this.isScrolling = false;
    this.#showLoader(false);
    this.#drawStatus();
  }

  onTyping(): void {
    if (this.#conversation) this.#conversation.draft = this.#box.value;
    this.#fitBox();
    if (this.#box.value.trim()) this.sendTypingStatus();
  }

  /** As high as its text, up to what the style allows. */
  #fitBox(): void {
    const box = this.#box;
    box.style.blockSize = 'auto';
    box.style.blockSize = `${box.scrollHeight + box.offsetHeight - box.clientHeight}px`;
  }

  sendTypingStatus(): void {
    const { lastTypeSend = 0 } = sessionVars;
    if (!this.#peer || !chatController.isConnected || Date.now() - lastTypeSend <= typingMarkEvery) return;
    sessionVars.lastTypeSend = Date.now();
    chatController.SendChatMsg(null, this.#peer.roomName, 'USER_TYPING');
  }

  /** "Enter" sends, unless it ends the choice of a word in a script that is composed. */
  doneBtnHandlingOnChat(event: KeyboardEvent): void {
    if (event.key !== 'Enter' || event.shiftKey || event.isComposing) return;
    event.preventDefault();
    this.sendChatMessage(this.#box.value.trim());
  }

  sendChatOnButtonClick(event: Event): void {
    event.preventDefault();
    this.sendChatMessage(this.#box.value.trim());
    this.#box.focus();
  }

  sendChatMessage(text: string): void {
    if (!this.#peer) return;
    const fault = lengthError(text, 5000);
    if (fault) return void showAlert({ text: fault }, { callBack: () => this.#box.focus() });
    if (text && !chatController.sendText(text, this.#peer.roomName)) {
      showAlert('connectionEstablish', { callBack: () => this.#box.focus() });
      return;
    }
    sessionVars.lastTypeSend = undefined;
    this.#box.value = '';
    this.onTyping();
  }

  startVidoCall(): void {
    this.#video?.start();
  }

  closeVideo(): void {
    this.#video?.closeVideo();
  }

  /** For the back key, which leaves the call before the chat: false when there is none. */
  leaveCall(): boolean {
    return !!this.#video?.leave();
  }
}

app.pages.chatLayout = ChatLayout;
