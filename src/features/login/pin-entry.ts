// The quick PIN as it is typed on the pad, and the pad itself: at the login, and when a PIN is chosen.
import { html, type TemplateResult } from 'lit-html';
import check from 'lucide-static/icons/check.svg?raw';
import deleteIcon from 'lucide-static/icons/delete.svg?raw';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import type { View } from '../../screen/view';

const pinLength = 4;

export class PinEntry {
  value = '';

  get complete(): boolean {
    return this.value.length === pinLength;
  }

  add(digit: string): void {
    if (!this.complete) this.value += digit;
  }

  remove(): void {
    this.value = this.value.slice(0, -1);
  }
}

/** A new PIN: typed, then typed again. Going back from an empty confirmation leads to the PIN itself. */
export class PinChoice {
  readonly pin = new PinEntry();
  readonly confirmation = new PinEntry();

  get confirmed(): boolean {
    return this.pin.complete && this.pin.value === this.confirmation.value;
  }

  /** True for the digit that completes the confirmation. */
  add(digit: string): boolean {
    const entry = this.pin.complete ? this.confirmation : this.pin;
    const open = !entry.complete;
    entry.add(digit);
    return open && this.confirmation.complete;
  }

  remove(): void {
    (this.confirmation.value ? this.confirmation : this.pin).remove();
  }
}

export interface PinView extends View {
  qpAction(event: Event): void;
}

/** The value of the pad's key that was tapped: a digit, "back_space" or "login". */
export function tappedKey(event: Event): string {
  return (event.currentTarget as HTMLButtonElement).value;
}

/** The tick's name says what it does here. */
export function pinPad(view: PinView, done: string): TemplateResult {
  const key = (value: string, name = value, face: string | TemplateResult = value) =>
    html`<button type="button" class="quick_pin_num_h" value=${value} aria-label=${name}
      @click=${view.qpAction}>${face}</button>`;
  return html`<div class="pin_pad">
    ${[...'123456789'].map((digit) => key(digit))}
    ${key('back_space', translateText('Delete last digit'), icon(deleteIcon))} ${key('0')} ${key('login', done, icon(check))}
  </div>`;
}

export function pinDots(hook: string, label: string): TemplateResult {
  return html`<div class="pin_dots" role="img" aria-label=${label}>
    ${[1, 2, 3, 4].map((count) => html`<span class=${hook} data-count=${count}></span>`)}
  </div>`;
}

/** Fills one dot a digit. A confirmation's dots turn red from the first digit on that differs from the PIN. */
export function showDots(view: View, hook: string, typed: string, expected = typed): void {
  for (const [index, dot] of view.findAll(`.${hook}`).entries()) {
    const filled = index < typed.length;
    dot.classList.toggle('filled', filled);
    dot.classList.toggle('mismatch', filled && !expected.startsWith(typed.slice(0, index + 1)));
  }
}
