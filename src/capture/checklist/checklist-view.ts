// A checklist of documents. Files are uploaded in the background, and the user submits each row with one tap.
// Subclasses define how to load the list, upload files and record a row; see `features/documents`.
import './checklist.css';
import { showAlert } from '../../app/notices';
import { listText } from '../../app/on-screen';
import { showPopup } from '../../app/popups';
import { translateText } from '../../app/translation';
import { messages, type SubjectKey, type TitleKey } from '../../config/messages';
import { settings } from '../../config/settings';
import { isPhone } from '../../device/device';
import type { Markup, ViewOptions } from '../../screen/view';
import { type Checklist, type ChecklistDocEntry, lacksFile } from '../../service/candidate/checklist';
import { candidate } from '../../service/candidate/record';
import type { CallOptions } from '../../service/wire/frames';
import { chooseFiles, lostPicture, takePicture } from '../choose';
import type { FileRules } from '../prepare';
import { confirmDeletion, deleteStoredFile, previewStoredFile } from '../stored';
import { checklistTemplate } from './checklist-template';
import { SendingView } from './sending-view';
import type { ShowFilesOptions } from './stored-files';

const refusalTitle = (subject: SubjectKey): TitleKey =>
  subject.startsWith('NotAllowed') || subject === 'MandatoryField' ? 'sorry' : 'alert';

const picturePlace = ({ DocId }: ChecklistDocEntry) => `document ${DocId}`;

export abstract class ChecklistView<Options extends object = ViewOptions> extends SendingView<Options> {
  override template(): Markup {
    return checklistTemplate(this);
  }

  readonly emptyText: string = messages.subject.documentListNotConfigured;

  /** Mandatory rows that are not complete. */
  get missing(): readonly ChecklistDocEntry[] {
    return this.unverified.filter((entry) => entry.IsMandatory && !this.#isComplete(entry));
  }

  #isComplete(entry: ChecklistDocEntry): boolean {
    const needsFile = entry.IsUpload && !this.remarkSuffices;
    const isSent = entry.DocumentStatus === 'Submitted' && !(needsFile && lacksFile(entry));
    return isSent || this.hasNewFiles(entry) || (!needsFile && this.hasNewRemark(entry));
  }

  /** Whether a remark can take the place of a file. */
  protected readonly remarkSuffices: boolean = false;

  /** Returns false if nothing is missing and all remarks can be sent. */
  protected reportMissing(): boolean {
    const [first] = this.missing;
    const names = listText(this.missing.map(({ DocName }) => DocName));
    const message = `${translateText(messages.subject.uploadManNonManDoc)}\n${names}`;
    if (first) showAlert('uploadManNonManDoc', { message, callBack: () => this.goTo(first.DocId) });
    return !!first || this.#reportHeldRemark();
  }

  #reportHeldRemark(): boolean {
    for (const entry of this.unverified) {
      const refusal = this.hasRemark(entry) && this.remarkRefusal(entry);
      if (!refusal) continue;
      showAlert(refusal, { callBack: () => this.goTo(entry.DocId) }, refusalTitle(refusal));
      return true;
    }
    return false;
  }

  retry(): void {
    this.isLoading = true;
    this.render();
    void this.reload();
  }

  // --- Files ---

  protected override setChecklist(checklist: Checklist): void {
    super.setChecklist(checklist);
    for (const entry of this.unverified) {
      const lost = lostPicture(picturePlace(entry));
      if (lost) this.#addPicture(entry, lost);
    }
  }

  protected add(entry: ChecklistDocEntry, files: readonly File[]): void {
    if (!files.length) return;
    this.outbox.add(entry.DocId, files, { ...entry, ApplicationStage: this.stage.id });
    // The new files may have pushed the button off the screen.
    this.find(`[docId="${entry.DocId}"] .upload_all_h`)?.scrollIntoView({ block: 'nearest' });
  }

  async getPicture(entry: ChecklistDocEntry): Promise<void> {
    const taken = await takePicture('CAMERA', { place: picturePlace(entry) });
    if (taken) this.#addPicture(entry, taken);
  }

  #addPicture(entry: ChecklistDocEntry, taken: File): void {
    const { DocId, DocName } = entry;
    const stem = DocName.replace(/[^a-z0-9]/gi, '') || 'onboarding_doc_';
    const picture = new File([taken], `${stem}${Date.now()}.jpg`, { type: taken.type });
    if (settings.isDirectUploadEnabled) this.outbox.submit(DocId);
    this.add(entry, [picture]);
  }

  async uploadDocument(entry: ChecklistDocEntry): Promise<void> {
    this.add(entry, await chooseFiles({ ...this.fileRules, multiple: true }));
  }

  uploadAllDocument(entry: ChecklistDocEntry): void {
    const refusal = this.refusal('files', entry);
    if (refusal) showAlert(refusal, {}, refusalTitle(refusal));
    else void this.submit(entry);
  }

  // --- Remarks ---

  showHideRemarks(entry: ChecklistDocEntry): void {
    this.remarkFor = this.remarkFor === entry.DocId ? '' : entry.DocId;
    this.render();
    if (this.remarkFor) this.find(`[id="textarea_${entry.DocId}"]`)?.focus();
  }

  cancelRemarks(): void {
    const row = this.remarkFor;
    this.remarkFor = '';
    this.render();
    this.find(`.enter_remarks_h[docId="${row}"]`)?.focus();
  }

  submitRemarks(entry: ChecklistDocEntry): void {
    const refusal = this.remarkRefusal(entry);
    if (refusal) showAlert(refusal, {}, refusalTitle(refusal));
    else void this.submit(entry);
  }

  // --- Uploaded documents ---

  previewDoc({ DocId, FileName }: ChecklistDocEntry): void {
    const { id, name: stageName } = this.stage;
    const [fileName = ''] = FileName;
    const exists = (name: string, call?: CallOptions) => this.#exists(DocId, name, call);
    if (FileName.length === 1)
      return previewStoredFile({ documentId: DocId, stageName, fileName }, () => exists(fileName));
    showPopup('showFiles', {
      documents: FileName,
      docid: DocId,
      stageId: id,
      StageName: stageName,
      exists,
      deleted: (name) => this.removeFile(DocId, name),
    } satisfies ShowFilesOptions);
  }

  deleteDoc({ DocId, DocName, FileName }: ChecklistDocEntry): void {
    const [name = ''] = FileName;
    const takeBack = (failed: CallOptions['failed']) => this.deleteFile(DocId, name, { view: this, failed });
    confirmDeletion(name || DocName, async () => {
      const exists = (call: CallOptions) => this.#exists(DocId, name, call);
      if (await deleteStoredFile(takeBack, exists)) this.removeFile(DocId, name);
    });
  }

  /** An empty name means a remark. HR may have decided on the document meanwhile. */
  async #exists(row: string, name: string, call: CallOptions = {}): Promise<boolean | undefined> {
    if (!(await this.reload({ loader: true, ...call }))) return undefined;
    const rows = name ? [...this.unverified, ...this.verified] : [...this.uploaded, ...this.verified];
    return rows.some(({ DocId, FileName }) => DocId === row && (!name || FileName.includes(name)));
  }

  // --- For subclasses ---

  /** The first row's stage applies to the whole list. */
  protected get stageOfList(): string {
    return String(this.checklist?.get('CheckList')?.[0]?.ApplicationStage ?? '');
  }

  /** The stage that the documents are for. */
  protected abstract readonly stage: { id: string; name: 'Sourcing' | 'OnBoarding' };
  /**
   * Deletes a stored file. Resolves with the reply, or with undefined if the request failed, which has already been
   * reported.
   */
  protected abstract deleteFile(row: string, name: string, options: CallOptions): Promise<object | undefined>;

  get fileRules(): FileRules {
    return { accepts: ['pdf', 'txt', 'doc', 'docx', 'xls', 'xlsx', 'xlsm', 'xltx'] };
  }

  /** In browsers, the file picker offers the camera. */
  get hasCamera(): boolean {
    return isPhone();
  }

  /** Trainees have to send files, but may not have another one in place of a rejected one. */
  mayRemark({ DocumentStatus }: ChecklistDocEntry): boolean {
    return !candidate().isTraining || DocumentStatus === 'Rejected';
  }

  mayDelete(_entry: ChecklistDocEntry): boolean {
    return false;
  }

  showRemarks?(entry: ChecklistDocEntry): void;

  /** Shown above and below the list. */
  intro(): Markup | string {
    return '';
  }
  outro(): Markup | string {
    return '';
  }
}
