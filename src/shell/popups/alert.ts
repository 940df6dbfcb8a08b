// A message with one button. Closing it also closes the popup below, unless `keepPopup` is set.
import { html } from 'lit-html';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { App } from '../../app/app';
import { type Answered, closePopupView, type PopupOptions, popupsClose } from '../../app/popups';
import { translateText } from '../../app/translation';
import { withNarrowSpace } from '../../lib/texts';
import { type Markup, View } from '../../screen/view';
import { card, factList } from './card';

export interface AlertOptions extends PopupOptions {
  /** Default: "Okay". */
  btnText?: string;
  /** Scrolled into view when the alert is closed. */
  selectedModel?: Element;
}

export class AlertView extends View<AlertOptions> implements Answered {
  readonly kind = 'alert';
  /** The popup that the alert belongs to. */
  readonly #below = App.regions.popup?.current;

  override template(): Markup {
    const { title = '', message = '', facts, btnText = translateText('Okay') } = this.options;
    const text = typeof message === 'string' ? withNarrowSpace(message) : unsafeHTML(message.markup);
    return card(
      { title, hook: 'title_h', urgent: true },
      html`<div class="subject_h">${text}${factList(facts)}</div>`,
      html`<button type="button" class="button close_h" autofocus @click=${this.okay}>${btnText}</button>`,
    );
  }

  /** Closes before calling the callback, so that a popup opened by the callback stays open. */
  okay(): void {
    const { callBack, selectedModel } = this.options;
    closePopupView(this);
    callBack?.();
    selectedModel?.scrollIntoView();
  }

  leave(): void {
    this.okay();
  }

  protected override onClose(): void {
    if (!this.options.keepPopup && App.regions.popup?.current === this.#below) popupsClose();
  }
}
