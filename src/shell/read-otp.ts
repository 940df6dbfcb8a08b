// The popup for one-time passwords. Each screen that uses it registers here what happens with the code.
import './read-otp.css';
import { html, nothing } from 'lit-html';
import smartphone from 'lucide-static/icons/message-square-lock.svg?raw';
import { app } from '../app/app';
import { showAlert, toast } from '../app/notices';
import { closePopupView, type PopupOptions } from '../app/popups';
import { sessionVars } from '../app/session';
import { translateText } from '../app/translation';
import { constants } from '../config/constants';
import { messages } from '../config/messages';
import { device } from '../device/device';
import { startStopwatch } from '../lib/stopwatch';
import { extractCode } from '../lib/texts';
import { findAll, inputValue, setVisible } from '../screen/dom';
import { icon } from '../screen/icon';
import { type Markup, View } from '../screen/view';
import type { CallOptions } from '../service/wire/frames';
import { isRefusal, type RequestError } from '../service/wire/http';
import { lengthError } from './field-error';
import { card } from './popups/card';

export interface OtpFlow {
  /** Submits the code. "Accept" is disabled until a returned promise settles. */
  submit(popup: View, code: string): unknown;
  /** Requests another code, and opens the popup again once it has been sent. */
  resend(popup: View): unknown;
  /** By default, the page keeps what was typed. */
  cancelled?(): void;
}

/** By the name of the page behind the popup. */
export const otpFlows: Record<string, OtpFlow | undefined> = {};

const currentFlow = () => otpFlows[sessionVars.currentPage ?? ''];

export class ReadOtpView extends View<PopupOptions> {
  protected readonly codeLength: number = 5;

  /** Shown below the code. */
  protected extraFields(): Markup {
    return nothing;
  }

  override template(): Markup {
    return card(
      { title: translateText('Enter OTP'), hook: 'read_otp_title' },
      html`
        <form class="read_otp" novalidate @submit=${this.approveOtp}>
          <div class="read_otp_picture">${icon(smartphone)}</div>
          <p class="field-error otp_error_h" id="otp_error" role="alert" hidden></p>
          <input
            class="read_otp_val_h"
            aria-label=${translateText('One-time password')}
            aria-describedby="otp_error"
            placeholder=${translateText('OTP')}
            inputmode="numeric"
            autocomplete="one-time-code"
            autofocus
            @input=${this.onTyping}
          />
          ${this.extraFields()}
          <p class="remainingTimeContainer_h soft small">
            <span class="resendOtp_timer_h"></span>
            ${translateText('secs remaining to regenerate OTP')}
          </p>
          <button type="button" class="link-button otp_resend_h" hidden @click=${this.resendOtp}>
            ${translateText('resend OTP')}
          </button>
          <div class="actions">
            <button type="button" class="button quiet read_otp_cancel_h" @click=${this.cancel}>
              ${translateText('Cancel')}
            </button>
            <button class="button read_otp_approve_h">${translateText('Accept')}</button>
          </div>
        </form>`,
    );
  }

  /** The error was about the previous code. */
  onTyping({ target, inputType }: InputEvent): void {
    const entry = target as HTMLInputElement;
    if (inputType === 'insertFromPaste') entry.value = extractCode(entry.value, this.codeLength);
    entry.removeAttribute('aria-invalid');
    setVisible('.otp_error_h', false, this.el);
  }

  async approveOtp(event?: Event): Promise<void> {
    event?.preventDefault();
    const code = extractCode(inputValue('.read_otp_val_h', this.el), this.codeLength);
    if (!code) toast(translateText(messages.subject.enterOtp), 3000);
    const error = code ? lengthError(code, this.codeLength) : translateText(messages.subject.enterOtp);
    if (error) return showCodeError(this, error);
    device.keyboard?.hide();
    this.#setWaiting(true);
    try {
      await currentFlow()?.submit(this, code);
    } finally {
      this.#setWaiting(false);
    }
  }

  resendOtp(): void {
    stopResendOtpTimer();
    currentFlow()?.resend(this);
  }

  cancel(): void {
    closePopupView(this);
    currentFlow()?.cancelled?.();
  }

  protected override onClose(): void {
    stopResendOtpTimer();
  }

  #setWaiting(waiting: boolean): void {
    const accept = this.find<HTMLButtonElement>('.read_otp_approve_h');
    if (accept) accept.disabled = waiting;
  }
}

export const codeRequest = {
  offline: () => showAlert('netErr'),
  failed: (error: RequestError) => {
    const text = isRefusal(error) ? 'OtpSentFail' : 'somethingwentwrong';
    showAlert(error.reason ? { text: error.reason } : text);
  },
} satisfies CallOptions;

/** The options of a request that verifies a code. */
export const codeVerification = (popup: View) =>
  ({
    ...codeRequest,
    view: popup,
    failed: (error: RequestError) => {
      const isLost = !error.status || (isRefusal(error) && error.isUncertain);
      if (isLost) markCodeRejected(popup, perhapsUsed);
      else if (isRefusal(error)) markCodeRejected(popup);
      else codeRequest.failed(error);
    },
  }) satisfies CallOptions;

/** The server accepts a code only once, even if its reply was lost. */
const perhapsUsed = 'A reply was lost, so your code may no longer be valid. Please request a new one.';

/** After a rejected code, the user can try again or request another code immediately. */
export function markCodeRejected(popup: View, reason = 'Invalid OTP, Please try again!'): void {
  stopResendOtpTimer();
  const entry = popup.find<HTMLInputElement>('.read_otp_val_h');
  if (entry) entry.value = '';
  showCodeError(popup, translateText(reason));
  setVisible('.remainingTimeContainer_h', false, popup.el);
  setVisible('.otp_resend_h, .read_otp_approve_h', true, popup.el);
}

/**
 * No new code was sent. Shows why, and when the user can try again. Codes received earlier are still valid.
 */
export function markNotSent(popup: View, reason = ''): void {
  showCodeError(popup, translateText(reason || messages.subject.OtpSentFail));
  popup.find('.read_otp_val_h')?.removeAttribute('aria-invalid');
  startResendOtpTimer();
}

function showCodeError(popup: View, text: string): void {
  const line = popup.find('.otp_error_h');
  if (line) line.textContent = text;
  setVisible('.otp_error_h', true, popup.el);
  const entry = popup.find<HTMLInputElement>('.read_otp_val_h');
  entry?.setAttribute('aria-invalid', 'true');
  entry?.focus();
}

/** Counts down to the next resend. The arguments are CSS classes. */
export function startResendOtpTimer(timerClass = 'resendOtp_timer_h', resendOtpClass = 'otp_resend_h'): void {
  const [timer, resend] = [`.${timerClass}`, `.${resendOtpClass}`];
  const elapsed = startStopwatch();
  const show = () => {
    const left = Math.ceil(constants.resendOtpCountdownTimer - elapsed() / 1000);
    for (const element of findAll(timer)) element.textContent = String(Math.max(0, left));
    return left >= 0;
  };
  stopResendOtpTimer();
  show();
  sessionVars.countTimer = setInterval(() => {
    const counting = show();
    setVisible(resend, !counting);
    setVisible(`${timer}, .remainingTimeContainer_h`, counting);
    if (!counting) stopResendOtpTimer();
  }, 1000);
}

function stopResendOtpTimer(): void {
  clearInterval(sessionVars.countTimer);
}

app.views.readOtpView = ReadOtpView;
