// Remarks on a document. A new one is sent together with HR's decision.
import { html, nothing } from 'lit-html';
import { app } from '../../app/app';
import { embed } from '../../app/on-screen';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { translateText } from '../../app/translation';
import { type Markup, View } from '../../screen/view';
import { card } from '../../shell/popups/card';
import type { Review, ReviewedDocument } from './review';

/** The last remark that was sent, and the one that goes with the next decision. */
export function remarksOn(review: Review, document: ReviewedDocument): Markup {
  const [last, pending] = [review.lastRemark(document), review.pendingRemark(document)];
  if (!last && !pending) return nothing;
  // An empty text is returned as it is and draws nothing, so one of the two lines can stand alone.
  // `bdi` keeps a remark written in the other direction from reordering the words around it.
  const line = (lead: string, text: string) =>
    text && html`<span>${translateText(lead)} <bdi>${text}</bdi></span>`;
  return html`<p class="document-remarks small soft">
    ${line('Last remark:', last)} ${line('Will be sent with your decision:', pending)}
  </p>`;
}

class RemarkBox extends View<PopupOptions & { review: Review; document: ReviewedDocument }> {
  /**
   * The box opens with what was typed but not saved, else with the pending remark, else empty. The
   * last remark that was sent is only shown above it, never filled in.
   */
  override template(): Markup {
    const { review, document } = this.options;
    const hint = translateText('Add Remark...');
    const last = review.lastRemark(document);
    return card(
      { title: translateText('# Remarks').replace('#', () => embed(document.name)), closes: this },
      html`<div class="form">
        <p class="old_doc_remarks_h soft">${last ? `${translateText('Last remark:')} ${last}` : translateText('No Remarks, Please add')}</p>
        <textarea class="doc_remarks_text_h" dir="auto" rows="3" autofocus aria-label="${hint} ${document.name}" placeholder=${hint}
          .value=${review.typedRemark(document)} @input=${this.#type}></textarea>
      </div>`,
      html`<button type="button" class="button save_individual_doc_remark_h" @click=${this.#save}>
        ${translateText('Save')}
      </button>`,
    );
  }

  /**
   * Each input goes straight to the review, which does not trigger 'change' for it. The text
   * therefore outlives a box that is closed without saving.
   */
  #type = ({ currentTarget }: Event): void => {
    const { review, document } = this.options;
    review.keepTyped(document, (currentTarget as HTMLTextAreaElement).value);
  };

  /** Saving an empty box deletes the pending remark. */
  #save = (): void => {
    const { review, document } = this.options;
    // Reads the text back from the review and not from the page, so an untouched box saves its
    // pending remark again. " blurry scan " is saved as "blurry scan". Nothing is sent yet:
    // `saveRemark` makes the text pending, drops the typed copy and triggers 'change', and
    // `decide` sends it later.
    review.saveRemark(document, review.typedRemark(document).trim());
    closePopupView(this);
  };
}

// `decisionButtons` opens the box by this key.
app.views.documentRemark = RemarkBox;
