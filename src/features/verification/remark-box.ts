// A remark about a document, which waits for the decision on it.
import { html, nothing } from 'lit-html';
import { app } from '../../app/app';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { translateText } from '../../app/translation';
import { type Markup, View } from '../../screen/view';
import { card } from '../../shell/popups/card';
import type { Review, ReviewedDocument } from './review';

/** What has been said of the document, and what waits to be. */
export function remarksOn(review: Review, document: ReviewedDocument): Markup {
  const [last, waiting] = [review.lastRemark(document), review.remarkOn(document)];
  if (!last && !waiting) return nothing;
  const line = (lead: string, text: string) =>
    text && html`<span>${translateText(lead)} <bdi>${text}</bdi></span>`;
  return html`<p class="document-remarks small soft">
    ${line('Last remark:', last)} ${line('Goes out with your decision:', waiting)}
  </p>`;
}

class RemarkBox extends View<PopupOptions & { review: Review; document: ReviewedDocument }> {
  override template(): Markup {
    const { review, document } = this.options;
    const hint = translateText('Add Remark...');
    const last = review.lastRemark(document);
    return card(
      { title: `${document.name} ${translateText('Remarks')}`, closes: this },
      html`<div class="form">
        <p class="old_doc_remarks_h soft">${last ? `${translateText('Last remark:')} ${last}` : translateText('No Remarks, Please add')}</p>
        <textarea class="doc_remarks_text_h" rows="3" autofocus aria-label=${hint} placeholder=${hint}
          .value=${review.typedRemark(document)} @input=${this.#type}></textarea>
      </div>`,
      html`<button type="button" class="button save_individual_doc_remark_h" @click=${this.#save}>
        ${translateText('Save')}
      </button>`,
    );
  }

  #type = ({ currentTarget }: Event): void => {
    const { review, document } = this.options;
    review.keepTyped(document, (currentTarget as HTMLTextAreaElement).value);
  };

  /** An empty box takes the remark back. */
  #save = (): void => {
    const { review, document } = this.options;
    review.remark(document, review.typedRemark(document).trim());
    closePopupView(this);
  };
}

app.views.documentRemark = RemarkBox;
