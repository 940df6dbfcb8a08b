// The conversation with one person, with its history, the message being written, and the video call.
import './chat.css';
import { html, render } from 'lit-html';
import { announce } from '../../app/announce';
import { app } from '../../app/app';
import { vent } from '../../app/events';
import { moveFocus } from '../../app/focus';
import { showAlert } from '../../app/notices';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { find, setVisible } from '../../screen/dom';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import { chatController } from '../../service/chat/chat-controller';
import { connectChatNow } from '../../service/chat/connect';
import type { Conversation, Message } from '../../service/chat/conversation';
import { conversationWith } from '../../service/chat/conversations';
import { type ChatPeer, restorePeer, whenChatReady } from '../../service/chat/peer';
import { lengthError } from '../../shell/field-error';
import { chatTemplate, conversationTemplate, emptyConversation, noPeerSelected } from './chat-template';
import { initialsPicture } from './initials';
import { VideoCall } from './video-call';

/** Distance from the top, in pixels, at which older messages are loaded. */
const loadDistance = 100;
/** Distance from the end, in pixels, at which the newest message still counts as visible. */
const endDistance = 120;
/** How often the other person is told that the user is typing. */
const typingInterval = 7000;

interface Address {
  userId?: string | null;
}

export class ChatLayout extends PageLayout<Address> {
  readonly #peer: ChatPeer | undefined;
  readonly #conversation: Conversation | undefined;
  /** True while older messages are loading. */
  isScrolling = false;
  #shown = false;
  /** True while the newest message is in view. New messages then scroll into view. */
  #isAtEnd = true;
  /** True while the page scrolls to the newest message, to tell this from the user's own scrolling. */
  #isAutoScrolling = false;
  #video?: VideoCall;
  /** The times of the messages on the screen, oldest first. Undefined until the history is loaded. */
  #drawn?: ReadonlySet<number>;

  constructor(options: Address = {}) {
    super(options);
    this.#peer = restorePeer(options.userId ?? null);
    if (!this.#peer) return;
    this.#conversation = conversationWith(this.#peer.roomName);
    this.#video = new VideoCall(this, this.#peer);
    const isOpen = (room: string) => room === this.#peer?.roomName;
    const stops = [
      vent.on('chat:messages', (room) => isOpen(room) && this.#draw()),
      vent.on('chat:history', (room) => isOpen(room) && this.#onHistoryLoaded()),
      vent.on('chat:connection', () => {
        this.#onConnectionChange();
        this.#video?.reconnected();
      }),
      vent.on('chat:status', () => {
        this.#drawStatus();
        this.#video?.peerStatusChanged();
      }),
      vent.on('chat:call', (link, isReminder) => this.#video?.answer(link, isReminder)),
      vent.on('chat:taken', (link) => link || this.#video?.confirmTaken()),
      vent.on('chat:accepted', () => this.#video?.joinAccepted()),
      vent.on('chat:hang-up', (room, link) => this.#video?.hungUp(room, link)),
      vent.on('chat:closing', () => this.#video?.leave()),
    ];
    for (const stop of stops) this.onceClosed(stop);
  }

  override template(): Markup {
    return this.#peer ? chatTemplate(this) : noPeerSelected();
  }

  override init(): void {
    this.#drawHeader();
    if (!this.#conversation) return;
    this.#input.value = this.#conversation.draft;
    sessionVars.lastTypeSend = undefined;
    // The message area has no height before it is in the document.
    this.later(0, () => {
      this.#resizeInput();
      this.#draw();
      this.#onConnectionChange();
      const watch = new ResizeObserver(() => {
        if (this.#shown && this.#isAtEnd) this.#showNewest(false);
      });
      watch.observe(this.#messageArea);
      this.onceClosed(() => watch.disconnect());
      connectChatNow();
      chatController.fetchMessages();
      chatController.checkUserOnlineInBG();
      this.#video?.joinAccepted();
      // Not on phones, where the focus would open the on-screen keyboard.
      if (matchMedia('(hover: hover) and (pointer: fine)').matches) moveFocus(this.#input);
    });
  }

  override onCloseLayout(): void {
    find('.header_title_h')?.removeAttribute('emp_code');
    this.#conversation?.closeOldPages();
    this.#video?.leave();
  }

  get #messageArea(): HTMLElement {
    return this.find('.message_container_h') as HTMLElement;
  }

  get #input(): HTMLTextAreaElement {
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
    find('.chat_img_h')?.setAttribute('src', this.#peer?.photo || initialsPicture(receiverName));
    if (!this.#peer) setVisible('.chat_img_h, .chat_video_h', false);
    this.#drawStatus();
  }

  #drawStatus(): void {
    const element = find('.header_title_h .chat_status_h');
    const { status } = chatController;
    if (!element) return;
    element.hidden = !status;
    element.textContent = status && translateText(status);
  }

  /** Keeps the scroll position, unless the newest message was in view or the user has just sent one. */
  #draw(): void {
    if (!this.#conversation || !this.el.isConnected) return;
    const area = this.#messageArea;
    const { messages, reached } = this.#conversation;
    const fresh = reached === undefined ? [] : this.#takeNew(messages);
    const name = this.#peer?.receiverName ?? '';
    const top = area.getBoundingClientRect().top;
    const reading = [...area.querySelectorAll('.bubble')].find(
      (bubble) => bubble.getBoundingClientRect().bottom > top,
    );
    const before = reading?.getBoundingClientRect().top ?? 0;
    const height = area.scrollHeight;
    const empty = !messages.length && reached !== undefined;
    render(empty ? emptyConversation(name) : conversationTemplate(messages, chatController.room, name), area);
    if (!messages.length) return;
    // Nothing moves if there is no new message.
    if (this.#shown && area.scrollHeight === height) return;
    if (this.#isAtEnd) return this.#showNewest();
    if (reading?.isConnected) area.scrollTop += reading.getBoundingClientRect().top - before;
    if (fresh.length) this.#showNewMessageButton(true);
  }

  /** Returns what the other person has written since the last time, and reads it out to screen readers. */
  #takeNew(messages: readonly Message[]): Message[] {
    const drawn = this.#drawn;
    this.#drawn = new Set(messages.map(({ ts }) => ts));
    if (!drawn) return [];
    const [oldest = 0] = drawn;
    // A message that was lost at first can appear above the newest.
    const fresh = messages.filter(
      ({ from, ts }) => from !== chatController.room && ts > oldest && !drawn.has(ts),
    );
    const texts = fresh.map(({ msg }) => msg);
    if (texts.length) announce([`${this.#peer?.receiverName}:`, ...texts].join('\n'), { again: true });
    return fresh;
  }

  #showNewest(isSmooth = this.#shown): void {
    const area = this.#messageArea;
    const reducedMotion = matchMedia('(prefers-reduced-motion: reduce)').matches;
    area.scrollTo({ top: area.scrollHeight, behavior: isSmooth && !reducedMotion ? 'smooth' : 'instant' });
    this.#shown = true;
    this.#isAtEnd = true;
    this.#isAutoScrolling = true;
  }

  onNewest(): void {
    this.#showNewest();
  }

  /** The button for users who have scrolled up. */
  #showNewMessageButton(isShown: boolean): void {
    this.find('.chat_newest')?.toggleAttribute('hidden', !isShown);
  }

  /** Any wheel, touch or key input on the messages stops the automatic scrolling. */
  onReading(): void {
    this.#isAutoScrolling = false;
  }

  onScroll(): void {
    const { scrollHeight, scrollTop, clientHeight } = this.#messageArea;
    const atEnd = scrollHeight - scrollTop - clientHeight < endDistance;
    if (atEnd) this.#isAutoScrolling = false;
    if (!this.#isAutoScrolling) this.#isAtEnd = atEnd;
    if (atEnd) this.#showNewMessageButton(false);
    const { oldest, complete } = this.#conversation ?? {};
    if (scrollTop >= loadDistance || this.isScrolling || !this.#shown) return;
    if (!oldest || complete || !chatController.isConnected) return;
    this.isScrolling = true;
    this.#showLoader(true);
    chatController.fetchMessages(oldest.ts);
  }

  #onHistoryLoaded(): void {
    this.#showLoader(false);
    // The delay prevents one long swipe from loading the whole history. Tall windows load pages until they are full.
    this.later(1000, () => {
      this.isScrolling = false;
      this.onScroll();
    });
  }

  #showLoader(yes: boolean): void {
    this.find('.loader_h')?.toggleAttribute('hidden', !yes);
  }

  #onConnectionChange(): void {
    this.find('.chat_offline')?.toggleAttribute('hidden', chatController.isConnected);
    this.isScrolling = false;
    this.#showLoader(chatController.isConnected && this.#conversation?.reached === undefined);
    this.#drawStatus();
  }

  onTyping(): void {
    if (this.#conversation) this.#conversation.draft = this.#input.value;
    this.#resizeInput();
    if (this.#input.value.trim()) this.sendTypingStatus();
  }

  /** Fits the height to the text, up to the maximum in the stylesheet. */
  #resizeInput(): void {
    const box = this.#input;
    box.style.blockSize = 'auto';
    box.style.blockSize = `${box.scrollHeight + box.offsetHeight - box.clientHeight}px`;
  }

  sendTypingStatus(): void {
    const { lastTypeSend = 0 } = sessionVars;
    if (!this.#peer || !chatController.isConnected || Math.abs(Date.now() - lastTypeSend) <= typingInterval)
      return;
    sessionVars.lastTypeSend = Date.now();
    chatController.SendChatMsg(null, this.#peer.roomName, 'USER_TYPING');
  }

  /** Shift+Enter starts a new line. */
  doneBtnHandlingOnChat(event: KeyboardEvent): void {
    if (event.key !== 'Enter' || event.shiftKey) return;
    event.preventDefault();
    this.sendChatMessage(this.#input.value.trim());
  }

  sendChatOnButtonClick(event: Event): void {
    event.preventDefault();
    this.sendChatMessage(this.#input.value.trim());
    this.#input.focus();
  }

  sendChatMessage(text: string): void {
    if (!this.#peer) return;
    const fault = lengthError(text, 5000);
    if (fault) return void showAlert({ text: fault }, { callBack: () => this.#input.focus() });
    whenChatReady(() => this.#send(text));
  }

  #send(text: string): void {
    sessionVars.lastTypeSend = undefined;
    this.#input.value = '';
    this.onTyping();
    if (!text || !this.#peer) return;
    this.#isAtEnd = true;
    chatController.sendText(text, this.#peer.roomName);
  }

  startVidoCall(): void {
    this.#video?.start();
  }

  closeVideo(): void {
    this.#video?.closeVideo();
  }

  /** The back key ends a call before it leaves the chat. Returns false if there is no call. */
  leaveCall(): boolean {
    return !!this.#video?.leave();
  }
}

app.pages.chatLayout = ChatLayout;
