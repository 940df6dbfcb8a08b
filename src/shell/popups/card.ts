// The layout of all popups: heading, content, optional buttons and an optional close button.
import { html, nothing } from 'lit-html';
import cross from 'lucide-static/icons/x.svg?raw';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { translateText } from '../../app/translation';
import { withNarrowSpace } from '../../lib/texts';
import { icon } from '../../screen/icon';
import type { Markup, View } from '../../screen/view';

let cards = 0;

export interface CardOptions {
  title: string;
  /** The heading's CSS class. */
  hook?: string;
  /** Screen readers read the content together with the title. */
  urgent?: boolean;
  /** Adds a close button for this view. */
  closes?: View;
}

export function card(options: CardOptions, content: Markup, actions: Markup = nothing): Markup {
  const { title, hook = '', urgent, closes } = options;
  const id = `popup_${++cards}`;
  return html`
    <section
      class="popup_outer"
      role=${urgent ? 'alertdialog' : 'dialog'}
      aria-modal="true"
      aria-labelledby=${title ? id : `${id}_text`}
      aria-describedby=${urgent ? `${id}_text` : nothing}
    >
      <h2 class=${hook} id=${id} ?hidden=${!title}>${withNarrowSpace(title)}</h2>
      <div class="popup_content" id="${id}_text">${content}</div>
      ${actions === nothing ? nothing : html`<div class="actions">${actions}</div>`}
      ${closes ? closeButton(closes) : nothing}
    </section>`;
}

export const factList = (facts: PopupOptions['facts']): Markup =>
  facts?.length
    ? html`<dl class="facts">
        ${facts.map(([label, value]) => value && html`<div><dt>${translateText(label)}</dt> <dd>${value}</dd></div> `)}
      </dl>`
    : nothing;

function closeButton(view: View): Markup {
  return html`
    <button
      type="button"
      class="icon-button close_h"
      aria-label=${translateText('Close')}
      @click=${() => closePopupView(view)}
    >
      ${icon(cross)}
    </button>`;
}
