// Document upload: what the company asks for, and how far each document has come.
import './documents.css';
import { html, nothing, type TemplateResult } from 'lit-html';
import check from 'lucide-static/icons/badge-check.svg?raw';
import upload from 'lucide-static/icons/file-up.svg?raw';
import sent from 'lucide-static/icons/hourglass.svg?raw';
import { app } from '../../app/app';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import { View } from '../../screen/view';
import { type Checklist, type ChecklistDocEntry, loadChecklist } from '../../service/session/checklist';
import { ContentLayout } from '../../shell/content-layout';
import { tryAgain } from '../../shell/try-again';

const groups = [
  { list: 'DocWithUploadNew', title: 'Still to be sent', picture: upload },
  { list: 'DocSubmitted', title: 'Being checked', picture: sent },
  { list: 'DocVerified', title: 'Verified', picture: check },
] as const;

type Group = (typeof groups)[number];

class DocumentsLayout extends ContentLayout {
  override view = 'documentUpload';
}

class DocumentsView extends View {
  #checklist?: Checklist;
  #waiting = true;

  constructor(options = {}) {
    super(options);
    void this.#load();
  }

  override template() {
    return html`<div class="page documents">
      <header>
        <h1>${translateText('Your documents')}</h1>
        <p class="soft">
          ${translateText(
            'This is what your company needs from you. Sending documents from here is not possible yet; until then, your HR contact takes them.',
          )}
        </p>
      </header>
      ${this.#content()}
    </div>`;
  }

  #content(): TemplateResult {
    if (this.#waiting)
      return html`<p class="soft" role="status">${translateText('Fetching your list of documents…')}</p>`;
    if (!this.#checklist) return tryAgain('Your list of documents could not be loaded.', () => this.#retry());
    if (!this.#checklist.get('CheckList')) {
      return html`<p class="empty">${translateText('Your document list is not configured, please contact your HR !')}</p>`;
    }
    return html`${groups.map((group) => this.#group(group))}`;
  }

  #group(group: Group) {
    const entries = this.#checklist?.get(group.list) as ChecklistDocEntry[];
    if (!entries.length) return nothing;
    return html`<section>
      <h2>${translateText(group.title)} <span class="soft">${entries.length}</span></h2>
      <ul class="card">${entries.map((entry) => row(entry, group.picture))}</ul>
    </section>`;
  }

  #retry(): void {
    this.#waiting = true;
    this.render();
    void this.#load();
  }

  async #load(): Promise<void> {
    this.#checklist = await loadChecklist(this);
    this.#waiting = false;
    if (!this.closed) this.render();
  }
}

/** The group's title is the document's status, unless it came back. */
function row(entry: ChecklistDocEntry, picture: string): TemplateResult {
  const rejected = entry.DocumentStatus === 'Rejected';
  const mandatory = String(entry.IsMandatory).toLowerCase() === 'true';
  return html`<li>
    ${icon(picture)}
    <p>
      <strong>${entry.DocName}</strong>
      ${mandatory ? html`<span class="soft small">${translateText('Mandatory')}</span>` : nothing}
      ${rejected && entry.CheckListRemarks ? html`<span class="small">${entry.CheckListRemarks}</span>` : nothing}
    </p>
    ${rejected ? html`<span class="badge bad">${translateText('Rejected')}</span>` : nothing}
  </li>`;
}

app.pages.documentUpload = DocumentsLayout;
app.views.documentUpload = DocumentsView;
