// Uploads the files of a checklist and records each row once all of its files are uploaded. This continues
// after the user has left the screen.
import { showAlert, toast } from '../../app/notices';
import { onReturn } from '../../app/returning';
import { translateText } from '../../app/translation';
import { messages, type SubjectKey } from '../../config/messages';
import { LiveView } from '../../screen/live-view';
import type { ViewOptions } from '../../screen/view';
import type { Checklist, ChecklistDocEntry } from '../../service/candidate/checklist';
import { type CallOptions, inBackground, withoutAlerts } from '../../service/wire/frames';
import type { Outbox } from '../outbox';
import { optionsFor, type RecordingScreen, type RowRecord, recordRow } from './record-row';
import { type RemarkDrafts, remarkDrafts } from './remark-drafts';

type SuccessKey = 'FileUploadSuccess' | 'RemarksSubmitted';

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
  /** Callbacks that wait until all submitted rows have been recorded or have failed. */
  readonly #submitCallbacks: (() => void)[] = [];

  abstract readonly outbox: Outbox;
  abstract fetchList(options: CallOptions): Promise<Checklist | undefined>;
  abstract record(
    entry: ChecklistDocEntry,
    record: RowRecord,
    options: CallOptions,
  ): Promise<string | undefined>;

  showRejection(): void {
    showAlert('FileUploadError', {}, 'failed');
  }

  /** If the focused element disappears, its row gets the focus. */
  override render(): this {
    const focused = document.activeElement?.closest('[docId]');
    const row = focused && this.el.contains(focused) && focused.getAttribute('docId');
    super.render();
    if (row) this.#keepFocus(row);
    return this;
  }

  #keepFocus(row: string): void {
    if (this.el.contains(document.activeElement)) return;
    this.find(`[docId="${row}"]`)?.focus({ preventScroll: true });
  }

  protected override onRender(): void {
    if (this.#started) return;
    this.#started = true;
    this.outbox.listen(this, () => void this.#recordReadyRows());
    void this.reload().then(() => this.#recordReadyRows());
    onReturn(this, () => this.reload(inBackground));
  }

  get submitted(): Set<string> {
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
    await this.outbox.recording;
    return this.#load(options);
  }

  async #load(options: CallOptions = {}): Promise<boolean> {
    const checklist = await this.fetchList({ view: this, ...options });
    if (this.closed) return false;
    this.isLoading = false;
    if (checklist) this.setChecklist(checklist);
    this.render();
    return !!checklist;
  }

  protected setChecklist(checklist: Checklist): void {
    this.checklist = checklist;
  }

  /** Works without reloading the list, so that recorded documents are never requested again. */
  #moveToUploaded(entry: ChecklistDocEntry, FileName: readonly string[]): void {
    const others = (list: readonly ChecklistDocEntry[]) => list.filter(({ DocId }) => DocId !== entry.DocId);
    this.checklist?.set({
      DocWithUploadNew: others(this.pending),
      DocSubmitted: [...others(this.uploaded), { ...entry, FileName, DocumentStatus: 'Submitted' }],
    });
  }

  /** The reason why the user cannot submit this now. */
  protected refusal(_what: 'files' | 'remark', _entry: ChecklistDocEntry): SubjectKey | undefined {
    return undefined;
  }

  /** True if the row has new files, or a remark that is being written. */
  isReady(entry: ChecklistDocEntry): boolean {
    const { DocId, IsUpload } = entry;
    if (this.outbox.files(DocId).length) return true;
    const isWritten = !IsUpload && this.remarkFor === DocId && !!this.remarkDrafts.get(DocId);
    return isWritten && !this.refusal('remark', entry);
  }

  isSubmitting({ DocId }: ChecklistDocEntry): boolean {
    return this.submitted.has(DocId) && (!!this.outbox.recording || this.outbox.isUploading(DocId));
  }

  /** Also confirms the questions about the row's files. */
  protected submit(...rows: readonly ChecklistDocEntry[]): void {
    for (const { DocId } of rows) this.submitted.add(DocId);
    this.outbox.retry(rows.flatMap(({ DocId }) => this.outbox.files(DocId)));
  }

  /**
   * Includes uploaded rows with new files, because somebody else may have submitted the row in the meantime.
   */
  get readyRows(): readonly ChecklistDocEntry[] {
    return this.unverified.filter((entry) => this.isReady(entry));
  }

  submitAll(): void {
    this.submit(...this.readyRows);
  }

  /** Waits until everything has been recorded. Returns true if it succeeded. */
  protected async submitAllAndWait(): Promise<boolean> {
    const finished = new Promise<void>((resolve) => this.#submitCallbacks.push(resolve));
    this.submitAll();
    await finished;
    return !this.readyRows.length;
  }

  async #recordReadyRows(): Promise<void> {
    const { outbox } = this;
    const rows = outbox.recording ? [] : outbox.readyRows;
    if (rows.length) outbox.recording = this.#recordRows(rows);
    if (!this.closed) this.render();
    if (rows.length) {
      await outbox.recording;
      outbox.recording = undefined;
      return this.#recordReadyRows();
    }
    if (outbox.recording || [...this.submitted].some((row) => outbox.isUploading(row))) return;
    outbox.reportFailures();
    for (const callback of this.#submitCallbacks.splice(0)) callback();
  }

  async #recordRows(rows: readonly string[]): Promise<void> {
    // Reloads the list to keep files that were added on another device.
    const list = await this.fetchList(optionsFor(this));
    const successes: SuccessKey[] = [];
    for (const row of rows) {
      // The user may have removed a file, or the session may have ended.
      if (!this.outbox.readyRows.includes(row)) continue;
      const success = await this.#recordRow(row, list);
      if (success) successes.push(success);
      this.submitted.delete(row);
    }
    const successKey = successes.find((key) => key === 'FileUploadSuccess') ?? successes[0];
    if (successKey) this.successMessage = messages.subject[successKey];
    // A failure is not reported, because the rows have already been updated.
    if (!this.closed) await this.#load(withoutAlerts);
    if (!successKey) return;
    if (!this.closed) this.#keepFocus(rows.at(-1) ?? '');
    this.#showSuccess(successKey);
  }

  /** Records the remark together with the files. Returns the success message, or undefined if it failed. */
  async #recordRow(row: string, list?: Checklist): Promise<SuccessKey | undefined> {
    const { outbox, remarkDrafts } = this;
    const pending = list?.get('DocWithUploadNew') ?? [];
    const isRow = ({ DocId }: ChecklistDocEntry) => DocId === row;
    const entry = pending.find(isRow) ?? list?.get('DocSubmitted')?.find(isRow);
    const items = outbox.files(row);
    const files = [...new Set([...(entry?.FileName ?? []), ...items.map(({ name = '' }) => name)])];
    const record = {
      files,
      remark: remarkDrafts.get(row) ?? '',
      position: Math.max(0, pending.findIndex(isRow)),
      hasNewFiles: items.length > 0,
      note: items[0]?.note,
    };
    if (entry && (await recordRow(this, entry, record))) {
      remarkDrafts.set(row, '');
      if (this.remarkFor === row) this.remarkFor = '';
      this.#moveToUploaded(entry, files);
      outbox.remove(...items);
      return items.length ? 'FileUploadSuccess' : 'RemarksSubmitted';
    }
    if (outbox.canUpload() && (this.closed || (list && !entry))) {
      const listed = this.unverified.find(isRow);
      outbox.failures.add(listed?.DocName ?? '');
    }
    return undefined;
  }

  #showSuccess(successKey: SuccessKey): void {
    if (this.submitted.size || this.#submitCallbacks.length) return;
    const isShown = toast(translateText(this.successMessage), 'long');
    if (!isShown && successKey === 'RemarksSubmitted') showAlert(successKey, {}, 'success');
  }
}
