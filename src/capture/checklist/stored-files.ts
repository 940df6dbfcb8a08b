// The stored files of a document, with buttons to view and delete them.
import './stored-files.css';
import { html } from 'lit-html';
import eye from 'lucide-static/icons/eye.svg?raw';
import trash from 'lucide-static/icons/trash-2.svg?raw';
import { app } from '../../app/app';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { type CallOptions, micro } from '../../service/wire/frames';
import { card } from '../../shell/popups/card';
import { confirmDeletion, deleteStoredFile, previewStoredFile } from '../stored';

export interface ShowFilesOptions extends PopupOptions {
  documents: readonly string[];
  docid: string;
  stageId: string;
  StageName?: string;
  /** Reloads the list. Returns undefined if that failed. */
  exists(name: string, call?: CallOptions): Promise<boolean | undefined>;
  deleted(name: string): void;
}

export class ShowFilesView extends View<ShowFilesOptions> {
  /**
   * Makes a list of this view's own without empty names, so #remove can shorten it while the
   * caller's array stays as it was.
   */
  #files = this.options.documents.filter(Boolean);

  override template(): Markup {
    return card(
      { title: translateText('Files'), closes: this },
      html`<ul class="stored-files">${this.#files.map((name) => this.#row(name))}</ul>`,
    );
  }

  #row(name: string): Markup {
    // The label is translated but the name is not. Having both in the aria-label tells apart the
    // buttons of different rows, which show only an icon.
    const button = (picture: string, label: string, hook: string, act: () => void) => html`
      <button type="button" class="icon-button ${hook}" aria-label="${translateText(label)}: ${name}" @click=${act}>
        ${icon(picture)}
      </button>`;
    return html`<li>
      <span>${name}</span>
      ${button(eye, 'View', 'preview_doc_h', () => this.#preview(name))}
      ${button(trash, 'Delete', 'delete_doc_h', () => confirmDeletion(name, () => void this.#delete(name)))}
    </li>`;
  }

  #preview(fileName: string): void {
    // The default applies only when StageName is undefined; an empty text is passed on as it is.
    const { docid: documentId, StageName: stageName = 'Sourcing' } = this.options;
    previewStoredFile({ documentId, stageName, fileName }, async () => {
      const exists = await this.options.exists(fileName);
      // Only a definite false takes the row away. After a failed reload the answer is undefined,
      // and the file may still be there.
      if (exists === false) this.#remove(fileName);
      return exists;
    });
  }

  async #delete(documentName: string): Promise<void> {
    // Both callbacks are taken off the options and called without them, so they must not rely on
    // `this`.
    const { docid: documentId, stageId, exists, deleted } = this.options;
    // A stage that is empty or not a number is sent as 0: "12" gives 12, while "abc" gives NaN and
    // so 0.
    const request = { documentId, applicationStageId: Number(stageId) || 0, documentName };
    const isGone = await deleteStoredFile(
      (failed) => micro('DeleteCheckListDocumentMrec', request, { failed }),
      (call) => exists(documentName, call),
    );
    if (!isGone) return;
    // Comes before #remove, which does nothing in a closed view: the caller hears of the deletion
    // even if the popup was closed meanwhile.
    deleted(documentName);
    this.#remove(documentName);
  }

  #remove(documentName: string): void {
    // The preview and the deletion answer later, when the user may have closed the popup.
    if (this.closed) return;
    this.#files = this.#files.filter((name) => name !== documentName);
    if (this.#files.length) this.render();
    else closePopupView(this);
  }
}

app.views.showFiles = ShowFilesView;
