// The quick PIN's keypad and the state of its entry, shared by the login and by the screen where a PIN is chosen.
import { html, type TemplateResult } from 'lit-html';
import check from 'lucide-static/icons/check.svg?raw';
import deleteIcon from 'lucide-static/icons/delete.svg?raw';
import { translateCount, translateText } from '../../app/translation';
import { toAsciiDigits } from '../../lib/texts';
import { isVisible } from '../../screen/dom';
import { icon } from '../../screen/icon';
import type { View } from '../../screen/view';

const pinLength = 4;

export class PinEntry {
  value = '';
  #isRejected = false;

  get complete(): boolean {
    return this.value.length === pinLength;
  }

  /** Returns false if the PIN is already complete. */
  add(digit: string): boolean {
    if (this.#isRejected) this.value = '';
    this.#isRejected = false;
    if (this.complete) return false;
    this.value += digit;
    return true;
  }

  remove(): void {
    this.#isRejected = false;
    this.value = this.value.slice(0, -1);
  }

  /** After this the next digit starts a new PIN, while backspace still corrects the old one. */
  reject(): void {
    this.#isRejected = true;
  }
}

/** A new PIN and its confirmation. Backspace in an empty confirmation deletes from the PIN. */
export class PinChoice {
  readonly pin = new PinEntry();
  readonly confirmation = new PinEntry();

  get confirmed(): boolean {
    return this.pin.complete && this.pin.value === this.confirmation.value;
  }

  /** Returns true for the digit that completes the confirmation. */
  add(digit: string): boolean {
    const entry = this.pin.complete ? this.confirmation : this.pin;
    return entry.add(digit) && this.confirmation.complete;
  }

  remove(): void {
    (this.confirmation.value ? this.confirmation : this.pin).remove();
  }
}

export interface PinView extends View {
  qpAction(event: Event): void;
}

/** The key that was tapped on the pad or pressed on a keyboard: a digit, "back_space" or "login". */
export function pressedKey(event: Event): string | undefined {
  if (!(event instanceof KeyboardEvent)) return (event.currentTarget as HTMLButtonElement).value;
  const { key, ctrlKey, metaKey, altKey } = event;
  if (ctrlKey || metaKey || altKey) return undefined;
  return key === 'Backspace' ? 'back_space' : /^\d$/.exec(toAsciiDigits(key))?.[0];
}

/** Accepts digits wherever the focus is, except in text fields and popups. Enter then presses the tick. */
export function acceptKeyboard(view: PinView): void {
  const type = (event: KeyboardEvent) => {
    const pad = view.find('.pin_pad');
    const isElsewhere = (event.target as Element).closest('input, select, #popupRegion, #popupRegionSecond');
    if (isElsewhere || !isVisible(pad) || !pressedKey(event)) return;
    view.qpAction(event);
    pad?.querySelector<HTMLElement>('[value="login"]')?.focus();
  };
  document.addEventListener('keydown', type);
  view.onceClosed(() => document.removeEventListener('keydown', type));
}

/** `submitLabel` is the accessible name of the tick. */
export function pinPad(view: PinView, submitLabel: string): TemplateResult {
  const key = (value: string, name = value, face: string | TemplateResult = value) =>
    html`<button type="button" class="quick_pin_num_h" value=${value} aria-label=${name}
      @click=${view.qpAction}>${face}</button>`;
  return html`<div class="pin_pad">
    ${[...'123456789'].map((digit) => key(digit))}
    ${key('back_space', translateText('Delete last digit'), icon(deleteIcon))} ${key('0')} ${key('login', submitLabel, icon(check))}
  </div>`;
}

export function pinDots(hook: string): TemplateResult {
  return html`<div class="pin_dots" aria-hidden="true">
      ${[1, 2, 3, 4].map((count) => html`<span class=${hook} data-count=${count}></span>`)}
    </div>
    <p class="visually-hidden ${hook}_told" role="status"></p>`;
}

/** Fills one dot per digit. In a confirmation, the dots turn red from the first digit that differs from the PIN. */
export function showDots(view: View, hook: string, typed: string, expected = typed): void {
  for (const [index, dot] of view.findAll(`.${hook}`).entries()) {
    const filled = index < typed.length;
    dot.classList.toggle('filled', filled);
    dot.classList.toggle('mismatch', filled && !expected.startsWith(typed.slice(0, index + 1)));
  }
  const status = view.find(`.${hook}_told`);
  const text = expected.startsWith(typed)
    ? translateCount(`Digits entered: ${typed.length}`)
    : translateText('Both pins should match');
  if (status && (typed || status.textContent)) status.textContent = text;
}
