// The markup of the chat: messages grouped by day, and the input field.
import { html, nothing, type TemplateResult } from 'lit-html';
import { guard } from 'lit-html/directives/guard.js';
import { repeat } from 'lit-html/directives/repeat.js';
import down from 'lucide-static/icons/arrow-down.svg?raw';
import check from 'lucide-static/icons/check.svg?raw';
import clock from 'lucide-static/icons/clock-3.svg?raw';
import hangUp from 'lucide-static/icons/phone-off.svg?raw';
import send from 'lucide-static/icons/send-horizontal.svg?raw';
import { timeText } from '../../app/on-screen';
import { isEmployer } from '../../app/person';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import type { Message } from '../../service/chat/conversation';
import { getRecentChats } from '../../service/chat/recents';
import { loadingIndicator } from '../../shell/popups/loader';
import type { ChatLayout } from './chat';
import { byDay } from './days';

/**
 * Draws the frame once and leaves the message area empty, because ChatLayout renders the
 * conversation into it separately. The `hidden` attributes have no binding, so drawing the frame
 * again does not undo what ChatLayout has toggled. The live region is off because ChatLayout
 * announces new messages itself, and a screen reader would otherwise read them twice.
 */
export function chatTemplate(view: ChatLayout): TemplateResult {
  return html`<section class="chat">
    <div id="chatBody">
      <div class="chat_offline" role="status" hidden>
        ${translateText('No connection at the moment. Your messages will be sent as soon as it is back.')}
      </div>
      <div class="loader_h" role="status" aria-label=${translateText('Loading')} hidden>${loadingIndicator()}</div>
      <div
        class="message_container_h"
        role="log"
        aria-live="off"
        tabindex="0"
        aria-label=${translateText('Messages')}
        @scroll=${view.onScroll}
        @wheel=${view.onReading}
        @pointerdown=${view.onReading}
        @keydown=${view.onReading}
      ></div>
      <button type="button" class="button chat_newest" hidden @click=${view.onNewest}>
        ${icon(down)} ${translateText('New message')}
      </button>
      <form class="chat_box" @submit=${view.sendChatOnButtonClick}>
        <textarea
          class="chat_input_controller_h"
          rows="1"
          dir="auto"
          enterkeyhint="send"
          aria-label=${translateText('Your message')}
          @input=${view.onTyping}
          @keydown=${view.doneBtnHandlingOnChat}
        ></textarea>
        <button
          id="send"
          class="button"
          aria-label=${translateText('Send')}
          @pointerdown=${keepFocus}
          @mousedown=${keepFocus}
        >
          ${icon(send)}
        </button>
      </form>
    </div>
    <div class="vid_iframe_h" hidden></div>
    <button type="button" class="button close_h" hidden @click=${view.closeVideo}>
      ${icon(hangUp)} ${translateText('End call')}
    </button>
  </section>`;
}

/** Keeps the phone's keyboard open when the button is tapped. */
const keepFocus = (event: Event) => event.preventDefault();

/**
 * Expects `own` in the same form as the sender in `from`, since comparing the two decides on which
 * side a bubble stands. ChatLayout passes the user's room.
 */
export function conversationTemplate(
  messages: readonly Message[],
  own: string,
  peerName: string,
): TemplateResult {
  // Keys let lit-html keep the elements of known days and messages when older ones are inserted
  // above. ChatLayout relies on this: it measures a bubble before and after drawing to hold the
  // scroll position. The sender is part of the inner key because two people can write in the same
  // millisecond. A bubble is built again only if its text or state changes, so a new peerName
  // alone does not reach bubbles already drawn.
  return html`${repeat(
    byDay(messages),
    ({ key }) => key,
    ({ key, title, messages: ofDay }) => html`
      <section class="today_container_${key}_h">
        <h2>${title}</h2>
        ${repeat(
          ofDay,
          ({ from, ts }) => `${from} ${ts}`,
          // A long conversation is drawn again for every message, so unchanged ones are skipped.
          (message) =>
            guard([message.msg, message.state], () => bubble(message, message.from === own, peerName)),
        )}
      </section>`,
  )}`;
}

/**
 * Any truthy state counts as waiting and shows the clock, and none shows the check mark. Only the
 * user's own messages have this sign. The text is inserted as text, so tags typed into a message
 * appear as characters.
 */
function bubble({ ts, msg, state }: Message, own: boolean, peerName: string): TemplateResult {
  const arrived = state ? 'Not sent yet' : 'Sent';
  return html`<div class="bubble ${own ? 'own' : ''}" data-ts=${ts}>
    <span class="visually-hidden">${own ? translateText('You') : peerName}:</span>
    <p dir="auto">${msg}</p>
    <small>
      <time>${timeText(ts)}</time>
      ${
        own
          ? html`<span class=${state ? 'waiting' : ''} role="img" aria-label=${translateText(arrived)}>
              ${icon(state ? clock : check)}
            </span>`
          : nothing
      }
    </small>
  </div>`;
}

/**
 * Takes the place of the conversation in the message area, but only once the history has been
 * loaded and holds nothing. Until then ChatLayout draws an empty conversation, so that nobody is
 * told too early that there are no messages.
 */
export function emptyConversation(peerName: string): TemplateResult {
  return html`<div class="empty">
    <p>${translateText('No messages yet.')}</p>
    <p>${translateText('Say hello to')} ${peerName}!</p>
  </div>`;
}

export function noPeerSelected(): TemplateResult {
  // Label and action are chosen as a pair, so the button cannot name one thing and open another.
  // Employers get their recent chats, everybody else the page with the HR contacts.
  const [label, open] = isEmployer()
    ? ['Recent Chats', getRecentChats]
    : ['Connect with your team', () => navigate('connect')];
  return html`<div class="page empty">
    <p>${translateText('Choose a person to write to.')}</p>
    <button type="button" class="button" @click=${open}>${translateText(label)}</button>
  </div>`;
}
