// Uploads the files of a checklist and records each row once all of its files are uploaded. This continues
// after the user has left the screen.
import { showAlert, toast } from '../../app/notices';
import { embed } from '../../app/on-screen';
import { onReturn } from '../../app/returning';
import { translateText } from '../../app/translation';
import { messages, type SubjectKey } from '../../config/messages';
import { settings } from '../../config/settings';
import { LiveView } from '../../screen/live-view';
import type { ViewOptions } from '../../screen/view';
import type { Checklist, ChecklistDocEntry } from '../../service/candidate/checklist';
import { asOneChange } from '../../service/wire/attempt';
import { type CallOptions, inBackground } from '../../service/wire/frames';
import { nameOf, type Outbox, type OutboxFile } from '../outbox';
import { findRow, noAnswer, type RecordingScreen, type RowRecord, recordRow } from './record-row';
import { type RemarkDrafts, remarkDrafts } from './remark-drafts';

type SuccessKey = 'FileUploadSuccess' | 'RemarksSubmitted';

/** Why a document or one of its files could not be sent. */
interface Problem {
  row: string;
  name: string;
  reason: string;
  isQuestion?: boolean;
}

const problemOf = (item: OutboxFile): Problem => ({
  row: item.row,
  name: nameOf(item),
  isQuestion: item.needsConfirmation,
  reason: item.needsConfirmation
    ? translateText('Please answer the question about this file.')
    : (item.error ?? ''),
});

export abstract class SendingView<Options extends object = ViewOptions>
  extends LiveView<Options>
  implements RecordingScreen
{
  checklist?: Checklist;
  isLoading = true;
  /** The row whose remark is being edited. */
  remarkFor = '';
  /** The latest success message, for screen readers. */
  successMessage = '';
  readonly remarkDrafts: RemarkDrafts = remarkDrafts();
  #started = false;
  /** True while everything is being sent, from the tap until the next step. */
  isSendingAll = false;
  #bytesToSend = 0;
  /** Rows that could not be recorded, until that has been reported. */
  readonly #problems: Problem[] = [];
  /** Callbacks that wait until all submitted rows have been recorded or have failed. */
  readonly #submitCallbacks: ((succeeded: boolean) => void)[] = [];
  /** Orders the lists and changes of the list, because replies may arrive in another order. */
  #clock = 0;
  #shownSince = 0;

  abstract readonly outbox: Outbox;
  abstract fetchList(options: CallOptions): Promise<Checklist | undefined>;
  abstract record(
    entry: ChecklistDocEntry,
    record: RowRecord,
    options: CallOptions,
  ): Promise<object | undefined>;

  get rejection(): SubjectKey {
    return 'FileUploadError';
  }

  /** The status of a row that is sent with or without files. */
  protected nextStatus(_entry: ChecklistDocEntry, _sendsFiles: boolean): string {
    return 'Submitted';
  }

  protected override onRender(): void {
    if (this.#started) return;
    this.#started = true;
    this.outbox.listen(this, () => void this.#recordReadyRows());
    void this.reload();
    onReturn(this, () => this.reload(inBackground));
  }

  /** Sends what was submitted before the phone closed the application, without showing this view. */
  sendInBackground(): void {
    this.close();
    this.outbox.listen(this, () => void this.#recordReadyRows());
    void this.#recordReadyRows();
  }

  get submitted(): ReadonlySet<string> {
    return this.outbox.submitted;
  }

  get pending(): readonly ChecklistDocEntry[] {
    return this.checklist?.get('DocWithUploadNew') ?? [];
  }

  get uploaded(): readonly ChecklistDocEntry[] {
    return this.checklist?.get('DocSubmitted') ?? [];
  }

  get verified(): readonly ChecklistDocEntry[] {
    return this.checklist?.get('DocVerified') ?? [];
  }

  get unverified(): readonly ChecklistDocEntry[] {
    return [...this.pending, ...this.uploaded];
  }

  /** Returns false if the list could not be loaded. */
  async reload(options: CallOptions = {}): Promise<boolean> {
    // Rows that were submitted on the last visit may still be being recorded.
    await this.outbox.savingRows;
    return this.#load(options);
  }

  async #load(options: CallOptions = {}): Promise<boolean> {
    const asked = ++this.#clock;
    const checklist = await this.fetchList({ view: this, ...options });
    if (this.closed) return false;
    this.isLoading = false;
    if (checklist && (!this.checklist || asked > this.#shownSince)) {
      this.#shownSince = asked;
      this.setChecklist(checklist);
    }
    void this.#recordReadyRows();
    return !!checklist;
  }

  protected setChecklist(checklist: Checklist): void {
    this.checklist = checklist;
  }

  /** Works without reloading the list, so that recorded documents are never requested again. */
  #update(entry: ChecklistDocEntry): void {
    const others = (list: readonly ChecklistDocEntry[]) => list.filter(({ DocId }) => DocId !== entry.DocId);
    const [pending, uploaded] = [others(this.pending), others(this.uploaded)];
    (entry.DocumentStatus === 'Submitted' ? uploaded : pending).push(entry);
    this.#shownSince = ++this.#clock;
    this.checklist?.set({ DocWithUploadNew: pending, DocSubmitted: uploaded });
  }

  /** Call this once a file has been deleted. An empty name means a remark. */
  protected removeFile(row: string, name: string): void {
    const entry = this.uploaded.find(({ DocId }) => DocId === row);
    if (entry) {
      const FileName = entry.FileName.filter((other) => other !== name);
      this.#update({ ...entry, FileName, DocumentStatus: FileName.length ? 'Submitted' : '' });
      this.render();
    }
    void this.reload(inBackground);
  }

  /** The reason why the user cannot submit this now. */
  protected refusal(_what: 'files' | 'remark', _entry: ChecklistDocEntry): SubjectKey | undefined {
    return undefined;
  }

  /** The reason why the row's remark cannot be sent now. */
  protected remarkRefusal(entry: ChecklistDocEntry): SubjectKey | undefined {
    const hasFiles = entry.FileName.length > 0 || this.hasNewFiles(entry);
    const needsFiles = settings.isFileValidationRequiredWhileSubmittingRemarks && entry.IsUpload;
    return (
      this.refusal('remark', entry) ??
      (needsFiles && !hasFiles ? 'uploadFileFirst' : undefined) ??
      (this.remarkDrafts.get(entry.DocId) ? undefined : 'noRemarksInDoc')
    );
  }

  hasNewFiles({ DocId }: ChecklistDocEntry): boolean {
    return this.outbox.files(DocId).length > 0;
  }

  /** Whether there is an unsent remark, even if it cannot be sent now. */
  hasRemark({ DocId }: ChecklistDocEntry): boolean {
    return !!this.remarkDrafts.get(DocId)?.trim();
  }

  hasNewRemark(entry: ChecklistDocEntry): boolean {
    return this.hasRemark(entry) && !this.remarkRefusal(entry);
  }

  isSubmitting({ DocId }: ChecklistDocEntry): boolean {
    return this.submitted.has(DocId) && (!!this.outbox.savingRows || this.outbox.isUploading(DocId));
  }

  /**
   * Rows with new files or remarks. Includes uploaded rows, because somebody else may have submitted the row in the
   * meantime.
   */
  get unsentRows(): readonly ChecklistDocEntry[] {
    return this.unverified.filter((entry) => this.hasNewFiles(entry) || this.hasNewRemark(entry));
  }

  /** Returns false if any of the rows could not be recorded, which has been reported. */
  protected submit(...rows: readonly ChecklistDocEntry[]): Promise<boolean> {
    this.successMessage = '';
    this.outbox.submit(...rows.map(({ DocId }) => DocId));
    const finished = new Promise<boolean>((resolve) => this.#submitCallbacks.push(resolve));
    this.outbox.retry();
    return finished;
  }

  /** For the button that sends everything. */
  get sendingText(): string {
    const { remaining } = this.outbox;
    const share = remaining ? 1 - remaining / this.#bytesToSend : 1;
    const text = translateText('Sending…');
    return this.outbox.isUploading() ? `${text} ${Math.max(0, Math.floor(share * 100))}%` : text;
  }

  /** Includes what the user adds meanwhile. */
  async submitAll(): Promise<boolean> {
    this.#bytesToSend = this.outbox.remaining;
    while (!this.closed && this.outbox.canUpload() && this.unsentRows.length)
      if (!(await this.submit(...this.unsentRows))) return false;
    return !this.closed && !this.unsentRows.length;
  }

  /** True until all submitted files have been uploaded or have failed. */
  get #isUploading(): boolean {
    return [...this.submitted].some((row) => this.outbox.isUploading(row));
  }

  async #recordReadyRows(): Promise<void> {
    const { outbox } = this;
    const rows = outbox.savingRows ? [] : outbox.readyRows;
    const record = () => this.#recordRows(rows);
    // Otherwise, the user may be writing a remark meanwhile.
    const isAwaited = this.isSendingAll && !this.closed;
    if (rows.length) outbox.savingRows = isAwaited ? asOneChange(record) : record();
    if (!this.closed) this.render();
    if (rows.length) {
      await outbox.savingRows;
      outbox.savingRows = undefined;
      return this.#recordReadyRows();
    }
    if (outbox.savingRows || this.#isUploading) return;
    const callbacks = this.#submitCallbacks.splice(0);
    const succeeded = this.#reportProblems(callbacks.length > 0);
    for (const callback of callbacks) callback(succeeded);
  }

  /** Returns false if there were any. Failed uploads show their error in the list, unless the user waits for them. */
  #reportProblems(isAwaited: boolean): boolean {
    const { outbox, closed } = this;
    const problems = this.#problems.splice(0);
    if (closed) for (const { name } of problems) outbox.failures.add(name);
    else problems.push(...this.#dropObsolete(), ...this.#failedFiles(isAwaited));
    const [first] = problems;
    if (first && !closed) {
      const text = problems.map(({ name, reason }) => `${embed(name)}: ${reason}`).join('\n');
      const title = problems.every(({ isQuestion }) => isQuestion) ? 'alert' : 'failed';
      showAlert({ text }, { callBack: () => this.goTo(first.row) }, title);
    }
    outbox.reportFailures();
    return !first;
  }

  /** Removes what the user has added to documents that HR has verified or taken off the list in the meantime. */
  #dropObsolete(): Problem[] {
    const { outbox, remarkDrafts, verified } = this;
    const done = verified.filter((entry) => this.hasNewFiles(entry) || this.hasRemark(entry));
    const listed = new Set([...this.unverified, ...verified].map(({ DocId }) => DocId));
    const unlisted = listed.size ? outbox.files().filter(({ row }) => !listed.has(row)) : [];
    const files = [...done.flatMap(({ DocId }) => outbox.files(DocId)), ...unlisted];
    for (const { DocId } of done) remarkDrafts.set(DocId, '');
    if (files.length) outbox.remove(...files);
    const isDone = translateText('HR has already verified this document, so nothing was sent.');
    const isGone = translateText('This document is no longer on the list, so nothing was sent.');
    return [
      ...done.map(({ DocId: row, DocName: name }) => ({ row, name, reason: isDone })),
      ...unlisted.map((item) => ({ row: item.row, name: nameOf(item), reason: isGone })),
    ];
  }

  /** Also removes refused files, which would block the others. */
  #failedFiles(isAwaited: boolean): Problem[] {
    const failed = this.outbox.files().filter(({ state }) => state === 'failed');
    const refused = failed.filter(({ isRefused }) => isRefused);
    const problems = (isAwaited ? failed : refused).map(problemOf);
    if (refused.length) this.outbox.remove(...refused);
    return problems;
  }

  protected goTo(row: string): void {
    this.#focusRow(row)?.scrollIntoView({ block: 'center' });
  }

  #focusRow(row = ''): HTMLElement | undefined {
    const element = this.find(`[docId="${row}"]`);
    element?.focus({ preventScroll: true });
    return element;
  }

  async #recordRows(rows: readonly string[]): Promise<void> {
    // Reloads the list to keep files that were added on another device.
    const list = await this.fetchList(inBackground);
    const successes: SuccessKey[] = [];
    for (const row of rows) {
      // The user may have removed a file, or the session may have ended.
      if (!this.outbox.readyRows.includes(row)) continue;
      const success = await this.#recordRow(row, list);
      if (success) successes.push(success);
      this.outbox.withdraw(row);
    }
    const successKey = successes.find((key) => key === 'FileUploadSuccess') ?? successes[0];
    // A failure is not reported, because the rows have already been updated.
    if (!this.closed) await this.#load(inBackground);
    if (!successKey) return;
    // The button that sent the row has lost the focus.
    if (!this.closed && document.activeElement === document.body) this.#focusRow(rows.at(-1));
    this.#showSuccess(successKey);
  }

  /** Records the remark together with the files. Returns the success message, or undefined if it failed. */
  async #recordRow(row: string, list?: Checklist): Promise<SuccessKey | undefined> {
    const { outbox, remarkDrafts } = this;
    const entry = findRow(list, row);
    const items = outbox.files(row);
    // Reported by `#dropObsolete`, unless the whole list is missing.
    if (list?.get('CheckList') && !entry) return undefined;
    const remark = remarkDrafts.get(row) ?? '';
    // HR has rejected the stored files since the list was loaded.
    if (entry?.DocumentStatus === 'Rejected' && !items.length && !remark) return undefined;
    // Without a remark, the stored files are sent again.
    const sendsFiles = items.length > 0 || !remark;
    const position = list?.get('DocWithUploadNew')?.findIndex(({ DocId }) => DocId === row) ?? 0;
    const recordFor = (current: ChecklistDocEntry): RowRecord => ({
      files: [...new Set([...current.FileName, ...items.map(({ name = '' }) => name)])],
      remark,
      status: this.nextStatus(current, sendsFiles),
      position: Math.max(0, position),
      sendsFiles,
      note: items[0]?.note,
    });
    const fault = entry ? await recordRow(this, entry, recordFor) : noAnswer();
    if (entry && !fault) {
      // The user may have continued to write.
      if ((remarkDrafts.get(row) ?? '') === remark) {
        remarkDrafts.set(row, '');
        if (this.remarkFor === row) this.remarkFor = '';
      }
      const { files, status } = recordFor(entry);
      const CheckListRemarks = remark || entry.CheckListRemarks;
      this.#update({ ...entry, FileName: files, DocumentStatus: status, CheckListRemarks });
      outbox.remove(...items);
      return sendsFiles ? 'FileUploadSuccess' : 'RemarksSubmitted';
    }
    const known = this.unverified.find(({ DocId }) => DocId === row) ?? items[0]?.about;
    if (known && fault && outbox.canUpload())
      this.#problems.push({ row, name: known.DocName, reason: translateText(fault) });
    return undefined;
  }

  #showSuccess(successKey: SuccessKey): void {
    if (this.#isUploading || this.isSendingAll) return;
    this.successMessage = messages.subject[successKey];
    if (!this.closed) this.render();
    const isShown = toast(translateText(this.successMessage), 'long');
    if (!isShown && successKey === 'RemarksSubmitted') showAlert(successKey, {}, 'success');
  }
}
