// The parts that all forms of the kit have around their fields.
import { html, nothing } from 'lit-html';
import { translateText } from '../../app/translation';
import type { Markup } from '../../screen/view';

/** Hidden until there is a reason to mention the changes, such as a restored draft. */
export const draftNote = (discard: () => void): Markup => html`<p class="draft-note" role="status" hidden>
  ${translateText('You have unsaved changes.')}
  <button type="button" class="link-button" @click=${discard}>${translateText('Discard')}</button>
</p>`;

interface Hooks {
  save?: string;
  cancel?: string;
}

/** Without a class for "Cancel" there is no such button. */
export const formActions = ({ save, cancel }: Hooks, label: string, leave?: () => void): Markup =>
  html`<div class="actions btn_sec_h">
    ${
      cancel
        ? html`<button type="button" class="button quiet ${cancel}" @click=${leave}>${translateText('Cancel')}</button>`
        : nothing
    }
    <button type="submit" class="button ${save}">${translateText(label)}</button>
  </div>`;
