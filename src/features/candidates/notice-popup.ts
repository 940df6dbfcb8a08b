// Where HR writes a message to the ticked candidates.
import './notice-popup.css';
import { html, nothing } from 'lit-html';
import plane from 'lucide-static/icons/send.svg?raw';
import { app } from '../../app/app';
import { isOnline, showAlert, toastAlert } from '../../app/notices';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { translateCount, translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { card } from '../../shell/popups/card';
import { countOf } from './candidate-list';
import { type Notice, newNotice, send, unreached, type Way } from './notice';

/** By what nobody has confirmed: it may have gone out all the same. */
const unconfirmed: Record<string, string> = {
  push: 'The SMS has been sent, but not every phone may have got the notification. Send again to repeat only that.',
  sms: 'The notification has been sent, but perhaps not the SMS. Send again to repeat only the SMS.',
  'push,sms': 'The message may not have been sent. Please check your network connection and try again.',
} satisfies Partial<Record<Way | 'push,sms', string>>;

class NoticePopup extends LiveView<PopupOptions & { notice: Notice }> {
  override template(): Markup {
    const { notice } = this.options;
    const { people, text, sms } = notice;
    const missed = unreached(notice);
    return card(
      { title: translateText('Push Notification'), closes: this },
      html`<div class="form notice-form">
        <p class="soft">${people.length > 3 ? countOf(people.length) : people.map((row) => row.CandidateName).join(', ')}</p>
        <textarea class="sms_content_h" rows="4" autofocus aria-label=${translateText('Type your message...')}
          placeholder=${translateText('Type your message...')} .value=${text} @input=${this.#type}></textarea>
        <label><input type="checkbox" class="check_sms" .checked=${sms} @change=${this.#choose} /> ${translateText('SMS')}</label>
        <p class="small" role="status">${missed ? translateCount(`It cannot reach ${missed} of them.`) : nothing}</p>
      </div>`,
      html`<button type="button" class="button send_sms_h" @click=${this.#send}>
        ${icon(plane)} ${translateText('Send')}
      </button>`,
    );
  }

  #type = ({ currentTarget }: Event): void => {
    this.options.notice.text = (currentTarget as HTMLTextAreaElement).value;
  };

  #choose = ({ currentTarget }: Event): void => {
    this.options.notice.sms = (currentTarget as HTMLInputElement).checked;
    this.render();
  };

  #send = async (): Promise<void> => {
    const { notice } = this.options;
    const keepPopup = true;
    if (!notice.text.trim()) return void showAlert('smsFieldBlank', { keepPopup });
    if (unreached(notice) === notice.people.length)
      return void showAlert({ text: translateText('This way, the message reaches nobody.') }, { keepPopup });
    if (!isOnline()) return void showAlert('netErr', { keepPopup });
    const open = await send(notice);
    if (!open) return;
    if (open.length) {
      const text = unconfirmed[open.join()] ?? '';
      return void showAlert({ text: translateText(text) }, { keepPopup });
    }
    Object.assign(notice, newNotice());
    closePopupView(this);
    toastAlert(translateText('Message sent successfully'), 4000);
  };
}

app.views.sendNotificationPopupView = NoticePopup;
