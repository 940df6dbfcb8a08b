// The popup in which HR writes a message to the ticked candidates.
import './notice-popup.css';
import { html, nothing } from 'lit-html';
import plane from 'lucide-static/icons/send.svg?raw';
import { app } from '../../app/app';
import { isOnline, showAlert, toastAlert } from '../../app/notices';
import { listText } from '../../app/on-screen';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { translateCount, translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { asOneChange } from '../../service/wire/attempt';
import { card } from '../../shell/popups/card';
import { type Channel, countUnreachable, type Notice, newNotice, send } from './notice';

/** By the channels that were not confirmed: the message may have been sent all the same. */
const unconfirmed: Record<string, string> = {
  push: 'The SMS has been sent, but the notification may not have reached every phone. Send again to repeat only the notification.',
  sms: 'The notification has been sent, but the SMS may not have been. Send again to repeat only the SMS.',
  'push,sms': 'The message may not have been sent. Please check your network connection and try again.',
} satisfies Partial<Record<Channel | 'push,sms', string>>;

/**
 * Up to five people are all named. With six, four are named and two are counted, so the text never
 * has to say "and 1 others".
 */
const maxNames = 5;

/** The first few names are enough to notice a wrong search or tick. */
function namesOf(people: Notice['people']): string {
  // One name fewer than the maximum, because the count of the others takes the fifth place.
  const named = people.length > maxNames ? people.slice(0, maxNames - 1) : people;
  const names = listText(named.map(({ CandidateName }) => CandidateName));
  const others = people.length - named.length;
  return others ? `${names} ${translateCount(`and ${others} others`)}` : names;
}

/**
 * The popup writes to `notice` directly, and `refresh` has to work on that same object: sending
 * compares its `left` before and after the refresh.
 */
interface NoticeOptions extends PopupOptions {
  notice: Notice;
  /** Loads the list again, which leaves out people who are not on it any more. Returns false if that failed. */
  refresh(): Promise<boolean>;
}

/** Empty if everybody is still on the list. */
const leftText = ({ left }: Notice): string =>
  left.length ? `${translateText('No longer at this stage:')} ${namesOf(left)}` : '';

/**
 * Keeps no draft of its own: the text and the SMS choice live in `options.notice`, which the
 * template reads at each render and the handlers change in place. What has been sent is recorded
 * there too, so a second press after a partial failure repeats only what was not confirmed.
 */
class NoticePopup extends LiveView<NoticeOptions> {
  override template(): Markup {
    const { notice } = this.options;
    const { people, text, sms } = notice;
    // Depends on the SMS choice: without SMS, people who have only a mobile number count as
    // unreachable too.
    const missed = countUnreachable(notice);
    return card(
      { title: translateText('Push Notification'), closes: this },
      html`<div class="form notice-form">
        <p class="soft">${namesOf(people)}</p>
        <p class="small" role="status">${leftText(notice)}</p>
        <textarea class="sms_content_h" dir="auto" rows="4" autofocus aria-label=${translateText('Type your message...')}
          placeholder=${translateText('Type your message...')} .value=${text} @input=${this.#type}></textarea>
        <label><input type="checkbox" class="check_sms" .checked=${sms} @change=${this.#choose} /> ${translateText('SMS')}</label>
        <p class="small" role="status">${missed ? translateCount(`${missed} of them cannot be reached.`) : nothing}</p>
      </div>`,
      html`<button type="button" class="button send_sms_h" @click=${this.#send}>
        ${icon(plane)} ${translateCount(`Send to ${people.length} ${people.length === 1 ? 'person' : 'people'}`)}
      </button>`,
    );
  }

  /**
   * Does not render, because nothing else in the popup depends on the text.
   */
  #type = ({ currentTarget }: Event): void => {
    this.options.notice.text = (currentTarget as HTMLTextAreaElement).value;
  };

  /**
   * Renders again, because the choice changes how many people cannot be reached.
   */
  #choose = ({ currentTarget }: Event): void => {
    this.options.notice.sms = (currentTarget as HTMLInputElement).checked;
    this.render();
  };

  /**
   * Checks what can be checked without a request, then refreshes the list, then sends. The popup
   * stays open with its text unless every channel that was tried has been confirmed.
   */
  #send = async (): Promise<void> => {
    const { notice } = this.options;
    if (!notice.text.trim()) {
      this.find('.sms_content_h')?.focus();
      return void showAlert('smsFieldBlank');
    }
    // Also true when nobody is left in `people`, as 0 equals 0. If only some are unreachable, the
    // others still get the message.
    if (countUnreachable(notice) === notice.people.length)
      return void showAlert({ text: translateText('None of these candidates can be reached this way.') });
    if (!isOnline()) return void showAlert('netErr');
    // Kept to be compared by identity: `follow` puts a new array in `notice.left` when somebody is
    // missing, and otherwise leaves the old one there.
    const { left } = notice;
    const result = await asOneChange(async () => {
      // The message goes out only if the refresh succeeded and nobody has dropped out. Otherwise
      // HR first sees who is gone, and can press again to send to the rest.
      const isUpToDate = (await this.options.refresh()) && notice.left === left;
      // HR may close the popup while the list loads; then nothing is sent.
      return isUpToDate && !this.closed ? send(notice) : undefined;
    });
    // Must come before the check of `result`, which is undefined in this case as well; the other
    // way round, the popup would give no reason for not sending.
    if (notice.left !== left) return void showAlert({ text: leftText(notice) });
    if (!result) return;
    // `send` tries push before SMS, so joining the failed channels gives "push", "sms" or
    // "push,sms", the keys of `unconfirmed`. A reason from the service follows on a line of its
    // own.
    if (result.unconfirmed.length) {
      const text = translateText(unconfirmed[result.unconfirmed.join()] ?? '');
      return void showAlert({ text: [text, result.reason].filter(Boolean).join('\n') });
    }
    // Empties the notice in place, so that whoever else holds the object also sees a blank one.
    // This includes the record of who was sent what, so the same text can later be sent to the
    // same people as a new message.
    Object.assign(notice, newNotice());
    closePopupView(this);
    toastAlert(translateText('Message sent successfully'), 4000);
  };
}

app.views.sendNotificationPopupView = NoticePopup;
