// A remark about a document, which waits for the decision on it.
import { html } from 'lit-html';
import { app } from '../../app/app';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { translateText } from '../../app/translation';
import { type Markup, View } from '../../screen/view';
import { card } from '../../shell/popups/card';
import type { Review, ReviewedDocument } from './review';

class RemarkBox extends View<PopupOptions & { review: Review; document: ReviewedDocument }> {
  override template(): Markup {
    const { review, document } = this.options;
    const hint = translateText('Add Remark...');
    return card(
      { title: `${document.name} ${translateText('Remarks')}`, closes: this },
      html`<div class="form">
        <p class="old_doc_remarks_h soft">${review.remarkOn(document) || translateText('No Remarks, Please add')}</p>
        <textarea class="doc_remarks_text_h" rows="3" autofocus aria-label=${hint} placeholder=${hint}></textarea>
      </div>`,
      html`<button type="button" class="button save_individual_doc_remark_h" @click=${this.#save}>
        ${translateText('Save')}
      </button>`,
    );
  }

  #save = (): void => {
    const { review, document } = this.options;
    const text = this.find<HTMLTextAreaElement>('textarea')?.value.trim();
    if (text) review.remark(document, text);
    closePopupView(this);
  };
}

app.views.documentRemark = RemarkBox;
