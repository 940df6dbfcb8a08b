// The files of a document that has several, each to be looked at or deleted.
import './stored-files.css';
import { html } from 'lit-html';
import eye from 'lucide-static/icons/eye.svg?raw';
import trash from 'lucide-static/icons/trash-2.svg?raw';
import { app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { ajaxErrorCall } from '../../service/wire/errors';
import { micro } from '../../service/wire/frames';
import { card } from '../../shell/popups/card';
import { askDeletion, previewStored } from '../stored';

export interface ShowFilesOptions extends PopupOptions {
  documents: readonly string[];
  docid: string;
  stageId: string;
  StageName?: string;
  /** Runs when the popup has closed and the document may have fewer files than before. */
  changed?: () => void;
}

export class ShowFilesView extends View<ShowFilesOptions> {
  #files = this.options.documents.filter(Boolean);
  #changed = false;

  override template(): Markup {
    return card(
      { title: translateText('Files'), closes: this },
      html`<ul class="stored-files">${this.#files.map((name) => this.#row(name))}</ul>`,
    );
  }

  #row(name: string): Markup {
    const button = (picture: string, label: string, hook: string, act: () => void) => html`
      <button type="button" class="icon-button ${hook}" aria-label="${translateText(label)}: ${name}" @click=${act}>
        ${icon(picture)}
      </button>`;
    return html`<li>
      <span>${name}</span>
      ${button(eye, 'View', 'preview_doc_h', () => void this.#preview(name))}
      ${button(trash, 'Delete', 'delete_doc_h', () => askDeletion(() => void this.#delete(name)))}
    </li>`;
  }

  #preview(fileName: string): Promise<void> {
    const { docid: documentId, StageName: stageName = 'Sourcing' } = this.options;
    return previewStored({ documentId, stageName, fileName });
  }

  async #delete(documentName: string): Promise<void> {
    const { docid: documentId, stageId } = this.options;
    const reply = await micro(
      'DeleteCheckListDocumentMrec',
      { documentId, applicationStageId: Number(stageId) || 0, documentName },
      {
        failed: (error) => {
          // It may have been deleted all the same: the alert closes this popup, and the list is read again.
          this.#changed = true;
          ajaxErrorCall(error);
        },
      },
    );
    if (!reply) return;
    if (reply.data?.status?.toLowerCase() !== 'deleted') return void showAlert('errorDocDel');
    this.#changed = true;
    this.#files = this.#files.filter((name) => name !== documentName);
    if (this.#files.length) this.render();
    else closePopupView(this);
  }

  protected override onClose(): void {
    if (this.#changed) this.options.changed?.();
  }
}

app.views.showFiles = ShowFilesView;
