// The remarks about a document, with HR's decisions.
import './show-remarks.css';
import { html } from 'lit-html';
import { app } from '../../app/app';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { translateText } from '../../app/translation';
import type { RemarkRow } from '../../contracts/documents';
import { withNarrowSpace } from '../../lib/texts';
import { type Markup, View } from '../../screen/view';
import { card } from './card';

/**
 * The list may be missing or contain empty entries, and both are accepted.
 */
export class ShowRemarksView extends View<PopupOptions & { remarks?: (RemarkRow | null | undefined)[] }> {
  override template(): Markup {
    // `remark` takes its row apart and would throw on null, so empty entries go first. Without a
    // list, the popup shows an empty one.
    const rows = (this.options.remarks ?? []).filter((row) => !!row);
    return card(
      { title: translateText('Document Remarks'), closes: this },
      html`<ul class="remarks">${rows.map(remark)}</ul>`,
      html`
        <button type="button" class="button close_h" @click=${() => closePopupView(this)}>
          ${translateText('Okay')}
        </button>`,
    );
  }
}

/**
 * Compares the status before it is translated. Only exactly 'Rejected' looks bad; any other
 * status, even an unknown one, gets the look of a success.
 */
function remark({ DocumentStatus, Remarks, User, SubmittedDate }: RemarkRow): Markup {
  const isRejected = DocumentStatus === 'Rejected';
  const status = translateText(DocumentStatus);
  // The remark is free text in any script, and `bdi` keeps its direction from disturbing the label
  // before it.
  return html`
    <li class=${isRejected ? 'panel-danger' : 'panel-success'}>
      <span class="badge ${isRejected ? 'bad' : 'done'}">${translateText('Status:')} ${status}</span>
      <p>${withNarrowSpace(translateText('Remark :'))} <bdi>${Remarks}</bdi></p>
      <p class="soft small">${translateText('Remarked by:')} ${User}</p>
      <p class="soft small">${translateText('Time:')} ${SubmittedDate}</p>
    </li>`;
}

// The name under which `showPopup` finds this view.
app.views.showRemarks = ShowRemarksView;
