// A checklist of documents at work: files are picked or photographed for a row, go to the service while one looks
// elsewhere, and are recorded for their row with one tap. Screens say how to load the list, where files go and how a
// row is recorded; see `features/documents`.
import './checklist.css';
import { showAlert, toast } from '../../app/notices';
import { showPopup } from '../../app/popups';
import { translateText } from '../../app/translation';
import { messages, type SubjectKey, type TitleKey } from '../../config/messages';
import { settings } from '../../config/settings';
import { isPhone } from '../../device/device';
import { LiveView } from '../../screen/live-view';
import type { Markup, ViewOptions } from '../../screen/view';
import type { Checklist, ChecklistDocEntry } from '../../service/session/checklist';
import { ajaxErrorCall } from '../../service/wire/errors';
import type { CallOptions } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import { chooseFiles, takePicture } from '../choose';
import type { Outbox } from '../outbox';
import type { FileRules } from '../ready';
import { askDeletion, previewStored } from '../stored';
import { checklistTemplate } from './checklist-template';
import type { ShowFilesOptions } from './stored-files';
import { type TypedRemarks, typedRemarks } from './typed-remarks';

/** What is recorded for a row: its files, those that it had first, and a remark. */
export interface RowRecord {
  files: readonly string[];
  remark: string;
  /** What the outbox noted of the first new file. */
  note?: unknown;
}

/** "unknown" when no answer came: the service may have recorded it all the same. */
export type Recorded = 'recorded' | 'refused' | 'unknown';

export type News = 'FileUploadSuccess' | 'RemarksSubmitted';

const refusalTitle = (subject: SubjectKey): TitleKey =>
  subject.startsWith('NotAllowed') || subject === 'MandatoryField' ? 'sorry' : 'alert';

export abstract class ChecklistView<Options extends object = ViewOptions> extends LiveView<Options> {
  checklist?: Checklist;
  waiting = true;
  /** The row whose remark is being written. */
  remarkFor = '';
  /** Rows that are recorded as soon as the last of their files is through. */
  readonly leaving = new Set<string>();
  /** What has just been recorded, for those who do not see the row move. */
  news = '';
  readonly typed: TypedRemarks = typedRemarks;
  #started = false;
  #recording = false;

  abstract readonly outbox: Outbox;
  /** Resolves with nothing when it has failed, which has been told. */
  protected abstract fetchList(): Promise<Checklist | undefined>;
  protected abstract record(entry: ChecklistDocEntry, record: RowRecord): Promise<Recorded>;

  override template(): Markup {
    return checklistTemplate(this);
  }

  protected override onRender(): void {
    if (this.#started) return;
    this.#started = true;
    this.outbox.listen(() => {
      if (this.closed) return;
      this.render();
      void this.#recordLeaving();
    });
    this.onceClosed(() => this.outbox.listen(() => {}));
    void this.reload();
  }

  get pending(): readonly ChecklistDocEntry[] {
    return this.listed(this.checklist, 'DocWithUploadNew');
  }

  listed(
    checklist = this.checklist,
    list: 'DocWithUploadNew' | 'DocSubmitted' = 'DocSubmitted',
  ): readonly ChecklistDocEntry[] {
    return (checklist?.get(list) as ChecklistDocEntry[] | undefined) ?? [];
  }

  /** Rows without which there is no next step. */
  get missing(): readonly ChecklistDocEntry[] {
    return this.pending.filter(({ IsMandatory }) => IsMandatory);
  }

  /** False when nothing is missing. */
  protected tellMissing(): boolean {
    const [first] = this.missing;
    if (first) showAlert('uploadManNonManDoc', { selectedModel: this.find(`[docId="${first.DocId}"]`) });
    return !!first;
  }

  async reload(): Promise<void> {
    const checklist = await this.fetchList();
    if (this.closed) return;
    this.waiting = false;
    this.checklist = checklist ?? this.checklist;
    this.render();
  }

  retry(): void {
    this.waiting = true;
    this.render();
    void this.reload();
  }

  // --- Files ---

  async getPicture({ DocId, DocName }: ChecklistDocEntry): Promise<void> {
    const taken = await takePicture('CAMERA');
    if (!taken) return;
    const stem = DocName.replace(/[^a-z0-9]/gi, '') || 'onboarding_doc_';
    const picture = new File([taken], `${stem}${Date.now()}.jpg`, { type: taken.type });
    if (settings.isDirectUploadEnabled) this.leaving.add(DocId);
    this.outbox.add(DocId, [picture]);
  }

  async uploadDocument({ DocId }: ChecklistDocEntry): Promise<void> {
    this.outbox.add(DocId, await chooseFiles({ ...this.fileRules, multiple: true }));
  }

  uploadAllDocument(entry: ChecklistDocEntry): void {
    const refusal = this.refusal('files', entry);
    if (refusal) showAlert(refusal, {}, refusalTitle(refusal));
    else this.#send([entry.DocId]);
  }

  sendAll(): void {
    this.#send(this.pending.filter((entry) => this.isReady(entry)).map(({ DocId }) => DocId));
  }

  /** Whether there is something new about this row. */
  protected isReady({ DocId }: ChecklistDocEntry): boolean {
    return this.outbox.of(DocId).length > 0;
  }

  #send(rows: readonly string[]): void {
    for (const row of rows) this.leaving.add(row);
    this.outbox.sendAgain();
  }

  /** What has been typed about a row goes with its files. */
  async #recordLeaving(): Promise<void> {
    if (this.#recording) return;
    this.#recording = true;
    let news: News | undefined;
    let last = '';
    for (const entry of this.pending) {
      const parcels = this.outbox.of(entry.DocId);
      const isMoving = parcels.some(({ state }) => state === 'waiting' || state === 'sending');
      if (isMoving || !this.leaving.delete(entry.DocId)) continue;
      if (parcels.some(({ state }) => state === 'failed')) continue;
      const files = [...entry.FileName, ...parcels.map(({ name = '' }) => name)];
      const remark = this.typed.get(entry.DocId) ?? '';
      if (!(await this.#record(entry, { files, remark, note: parcels[0]?.note }))) continue;
      this.typed.set(entry.DocId, '');
      this.remarkFor = '';
      this.outbox.remove(...parcels);
      news = parcels.length || news === 'FileUploadSuccess' ? 'FileUploadSuccess' : 'RemarksSubmitted';
      last = entry.DocId;
    }
    this.#recording = false;
    if (this.closed) return;
    this.render();
    if (news) {
      this.news = messages.subject[news];
      await this.reload();
      // The button that had the focus has left with its row.
      if (!this.el.contains(document.activeElement)) {
        this.find(`[docId="${last}"]`)?.focus({ preventScroll: true });
      }
    }
    if (!this.leaving.size && !this.closed) this.settled(news);
  }

  /** Runs when everything that was to be recorded has been, or could not be. */
  protected settled(news?: News): void {
    const told = news && toast(translateText(this.news), 'long');
    if (!told && news === 'RemarksSubmitted') showAlert(news, {}, 'success');
  }

  /** When the answer is lost, the list tells what has really happened. */
  async #record(entry: ChecklistDocEntry, record: RowRecord): Promise<boolean> {
    const outcome = await this.record(entry, record);
    if (outcome !== 'unknown' || this.closed) return outcome === 'recorded';
    const checklist = await this.fetchList();
    const now = this.listed(checklist).find(({ DocId }) => DocId === entry.DocId);
    if (now && record.files.every((name) => now.FileName.includes(name))) return true;
    if (checklist) showAlert('FileUploadError', {}, 'failed');
    return false;
  }

  // --- Remarks ---

  showHideRemarks(entry: ChecklistDocEntry): void {
    this.remarkFor = this.remarkFor === entry.DocId ? '' : entry.DocId;
    this.render();
    if (this.remarkFor) this.find(`[id="textarea_${entry.DocId}"]`)?.focus();
  }

  cancelRemarks(): void {
    this.remarkFor = '';
    this.render();
  }

  submitRemarks(entry: ChecklistDocEntry): void {
    const hasFiles = entry.FileName.length + this.outbox.of(entry.DocId).length > 0;
    const needsFiles = settings.isFileValidationRequiredWhileSubmittingRemarks && entry.IsUpload;
    const refusal =
      this.refusal('remark', entry) ??
      (needsFiles && !hasFiles ? 'uploadFileFirst' : undefined) ??
      (this.typed.get(entry.DocId) ? undefined : 'noRemarksInDoc');
    if (refusal) showAlert(refusal, {}, refusalTitle(refusal));
    else this.#send([entry.DocId]);
  }

  // --- What has been uploaded ---

  previewDoc({ DocId, FileName }: ChecklistDocEntry): void {
    const { id, name: stageName } = this.stage;
    const [fileName = ''] = FileName;
    if (FileName.length === 1) return void previewStored({ documentId: DocId, stageName, fileName });
    showPopup('showFiles', {
      documents: FileName,
      docid: DocId,
      stageId: id,
      StageName: stageName,
      changed: () => void this.reload(),
    } satisfies ShowFilesOptions);
  }

  deleteDoc(entry: ChecklistDocEntry): void {
    askDeletion(() => void this.#delete(entry));
  }

  async #delete(entry: ChecklistDocEntry): Promise<void> {
    const [name = ''] = entry.FileName;
    let lost: RequestError | undefined;
    const failed = (error: RequestError) => {
      lost = error;
    };
    const status = await this.takeBack(entry.DocId, name, { view: this, failed });
    if (status === undefined && !lost) return;
    if (!lost && status?.toLowerCase() !== 'deleted') return void showAlert('errorDocDel');
    await this.reload();
    // Without an answer the list tells whether the file is gone.
    const isThere = this.listed().some(
      ({ DocId, FileName }) => DocId === entry.DocId && FileName.includes(name),
    );
    if (lost && isThere) ajaxErrorCall(lost);
  }

  // --- What a screen offers besides ---

  /** For which the documents are asked. */
  protected abstract readonly stage: { id: string; name: 'Sourcing' | 'OnBoarding' };
  /** Deletes a stored file; resolves with what the service says of it, or with nothing once a failure was told. */
  protected abstract takeBack(row: string, name: string, options: CallOptions): Promise<string | undefined>;

  get fileRules(): FileRules {
    return { accepts: ['pdf', 'txt', 'doc', 'docx', 'xls', 'xlsx', 'xlsm', 'xltx'] };
  }

  /** A browser's file picker offers the camera by itself. */
  get hasCamera(): boolean {
    return isPhone();
  }

  /** Why the user may not send this now. */
  protected refusal(_what: 'files' | 'remark', _entry: ChecklistDocEntry): SubjectKey | undefined {
    return undefined;
  }

  mayRemark(_entry: ChecklistDocEntry): boolean {
    return true;
  }

  mayDelete(_entry: ChecklistDocEntry): boolean {
    return false;
  }

  showRemarks?(entry: ChecklistDocEntry): void;

  /** Stands above the list, and below it. */
  intro(): Markup | string {
    return '';
  }
  outro(): Markup | string {
    return '';
  }
}
