// Two earlier versions of the documents screen, as subclasses of the current one. They record each file as
// soon as it is uploaded, without a separate "Send".
import file from 'lucide-static/icons/file-plus.svg?raw';
import { app } from '../app/app';
import { showAlert } from '../app/notices';
import { isEmployer } from '../app/person';
import type { RowRecord } from '../capture/checklist/record-row';
import { askSource, chooseFiles } from '../capture/choose';
import type { FileRules } from '../capture/prepare';
import { openFromRequest } from '../capture/stored';
import { messages } from '../config/messages';
import { isPhone } from '../device/device';
import { DocumentsLayout, DocumentsView } from '../features/documents/documents';
import type { ChecklistDocEntry } from '../service/candidate/checklist';
import { candidate } from '../service/candidate/record';
import { type CallOptions, classic } from '../service/wire/frames';
import { FileUploadOptionsView } from '../shell/popups/file-upload-options';

class EarlierDocumentsView extends DocumentsView {
  /** The popup that asks phone users for the source of a file. */
  protected readonly popup: string = 'fileUploadOptionsView';

  override get fileRules(): FileRules {
    return { accepts: ['pdf', 'doc', 'docx'] };
  }

  /** The popup offers the camera instead. */
  override get hasCamera(): boolean {
    return false;
  }

  override async uploadDocument(entry: ChecklistDocEntry): Promise<void> {
    if (isPhone()) {
      const undecided = candidate().offerStatus === 'Discussed';
      if (undecided) return void showAlert('NotAllowedtoUploadDoc', {}, 'sorry');
      if ((await askSource(this.popup)) === 'CAMERA') return this.getPicture(entry);
    }
    const files = await chooseFiles(this.fileRules);
    if (files.length) this.outbox.submit(entry.DocId);
    this.add(entry, files);
  }

  override async getPicture(entry: ChecklistDocEntry): Promise<void> {
    const before = this.#files(entry).length;
    await super.getPicture(entry);
    if (this.#files(entry).length > before && !this.submitted.has(entry.DocId)) this.sendPicture(entry);
  }

  /** New files replace the rejected ones. */
  override async record(entry: ChecklistDocEntry, record: RowRecord, options: CallOptions) {
    const names = this.#files(entry).map(({ name = '' }) => name);
    return super.record(entry, names.length ? { ...record, files: names } : record, options);
  }

  /** Asks for an optional remark before the picture is recorded. */
  protected sendPicture(entry: ChecklistDocEntry): void {
    if (this.remarkFor !== entry.DocId) this.showHideRemarks(entry);
  }

  override submitRemarks(entry: ChecklistDocEntry): void {
    if (this.#files(entry).length && !this.remarkDrafts.get(entry.DocId)) this.uploadAllDocument(entry);
    else super.submitRemarks(entry);
  }

  #files({ DocId }: ChecklistDocEntry) {
    return this.outbox.files(DocId);
  }

  override previewDoc(entry: ChecklistDocEntry): void {
    if (entry.FileName.length > 1) super.previewDoc(entry);
    else openFromRequest(this.#requestUrl(entry.DocId));
  }

  async #requestUrl(DocumentID: string): Promise<[address?: string, name?: string] | undefined> {
    const { id: StageID, name: StageName } = this.stage;
    const operation = isEmployer()
      ? 'PreviewChecklistDocumentDetailsEmployee'
      : 'PreviewChecklistDocumentDetails';
    const reply = await classic(operation, { StageName, DocumentID, StageID }, { view: this });
    const { FileDownloadURL, FileName } = reply?.DataList?.[0] ?? {};
    return reply && [FileDownloadURL, FileName];
  }
}

class OlderDocumentsView extends EarlierDocumentsView {
  protected override readonly popup = 'older/fileUploadOptionsView';
  protected override readonly blankRemark = 'MandatoryField';

  protected override get sendsDetails(): boolean {
    return false;
  }

  /** Only phones limit the size to 2 MB. */
  override get notes(): readonly string[] {
    return isPhone() ? [messages.subject.docSizeValidation] : super.notes;
  }

  override get fileRules(): FileRules {
    const { docSizeValidation: sizeError } = messages.subject;
    return isPhone() ? { ...super.fileRules, maxSize: 2 * 2 ** 20 - 1, sizeError } : super.fileRules;
  }

  /** Without a category, there is no text recognition. */
  protected override add(entry: ChecklistDocEntry, files: readonly File[]): void {
    super.add({ ...entry, CategoryType: '' }, files);
  }

  protected override sendPicture(entry: ChecklistDocEntry): void {
    this.uploadAllDocument(entry);
  }
}

/** Offers the phone's files instead of its gallery. */
class OlderUploadOptionsView extends FileUploadOptionsView {
  protected override readonly gallery = [file, 'Files'] as const;
}

const screens = {
  'earlier/documentUpload': EarlierDocumentsView,
  'older/documentUpload': OlderDocumentsView,
};

for (const [name, Screen] of Object.entries(screens)) {
  app.views[name] = Screen;
  app.pages[name] = class extends DocumentsLayout {
    override view = name;
  };
}
app.views['older/fileUploadOptionsView'] = OlderUploadOptionsView;
