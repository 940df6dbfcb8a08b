// Uploads the files of a checklist and records each row once all of its files are uploaded. This continues after the
// user has left the screen.
import { showAlert, toast } from '../../app/notices';
import { onReturn } from '../../app/returning';
import { translateText } from '../../app/translation';
import { messages, type SubjectKey } from '../../config/messages';
import { LiveView } from '../../screen/live-view';
import type { ViewOptions } from '../../screen/view';
import type { Checklist, ChecklistDocEntry } from '../../service/candidate/checklist';
import { attempt } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { type CallOptions, inBackground, withoutAlerts } from '../../service/wire/frames';
import type { Outbox } from '../outbox';
import { type TypedRemarks, typedRemarks } from './typed-remarks';

/** The data to record for a row, including the files that it already had. */
export interface RowRecord {
  files: readonly string[];
  remark: string;
  /** The index among the pending rows. */
  position: number;
  /** False if there is only a new remark. */
  hasNewFiles: boolean;
  /** The note of the first new file. */
  note?: unknown;
}

type News = 'FileUploadSuccess' | 'RemarksSubmitted';

export abstract class SendingView<Options extends object = ViewOptions> extends LiveView<Options> {
  checklist?: Checklist;
  waiting = true;
  /** The row whose remark is being edited. */
  remarkFor = '';
  /** The latest success message, for screen readers. */
  news = '';
  readonly typed: TypedRemarks = typedRemarks();
  #started = false;
  /** Callbacks that wait until all submitted rows have been recorded or have failed. */
  readonly #onceThrough: (() => void)[] = [];

  abstract readonly outbox: Outbox;
  /** Returns undefined if it failed, which has already been reported. */
  protected abstract fetchList(how: CallOptions): Promise<Checklist | undefined>;
  /** Returns the row's status from the service, or undefined if there is none. */
  protected abstract record(
    entry: ChecklistDocEntry,
    record: RowRecord,
    how: CallOptions,
  ): Promise<string | undefined>;

  protected tellRefusal(): void {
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
    this.outbox.listen(this, () => void this.#follow());
    void this.reload().then(() => this.#follow());
    onReturn(this, () => this.reload(inBackground));
  }

  get leaving(): Set<string> {
    return this.outbox.leaving;
  }

  get pending(): readonly ChecklistDocEntry[] {
    return this.listed(this.checklist, 'DocWithUploadNew');
  }

  listed(
    checklist = this.checklist,
    list: 'DocWithUploadNew' | 'DocSubmitted' | 'DocVerified' = 'DocSubmitted',
  ): readonly ChecklistDocEntry[] {
    return (checklist?.get(list) as ChecklistDocEntry[] | undefined) ?? [];
  }

  /** Returns false if the list could not be loaded. */
  async reload(how: CallOptions = {}): Promise<boolean> {
    // Rows that were submitted on the last visit may still be being recorded.
    await this.outbox.recording;
    return this.#load(how);
  }

  async #load(how: CallOptions = {}): Promise<boolean> {
    const checklist = await this.fetchList({ view: this, ...how });
    if (this.closed) return false;
    this.waiting = false;
    if (checklist) this.take(checklist);
    this.render();
    return !!checklist;
  }

  protected take(checklist: Checklist): void {
    this.checklist = checklist;
  }

  /** Works without reloading the list, so that recorded documents are never requested again. */
  #move(entry: ChecklistDocEntry, FileName: readonly string[]): void {
    const others = (list: readonly ChecklistDocEntry[]) => list.filter(({ DocId }) => DocId !== entry.DocId);
    this.checklist?.set({
      DocWithUploadNew: others(this.pending),
      DocSubmitted: [...others(this.listed()), { ...entry, FileName, DocumentStatus: 'Submitted' }],
    });
  }

  /** The reason why the user cannot submit this now. */
  protected refusal(_what: 'files' | 'remark', _entry: ChecklistDocEntry): SubjectKey | undefined {
    return undefined;
  }

  /** True if the row has new files, or a remark that is being written. */
  isReady(entry: ChecklistDocEntry): boolean {
    const { DocId, IsUpload } = entry;
    if (this.outbox.of(DocId).length) return true;
    const isWritten = !IsUpload && this.remarkFor === DocId && !!this.typed.get(DocId);
    return isWritten && !this.refusal('remark', entry);
  }

  isLeaving({ DocId }: ChecklistDocEntry): boolean {
    return this.leaving.has(DocId) && (!!this.outbox.recording || this.outbox.isMoving(DocId));
  }

  /** Also confirms the questions about the row's files. */
  protected send(...rows: readonly ChecklistDocEntry[]): void {
    for (const { DocId } of rows) this.leaving.add(DocId);
    this.outbox.sendAgain(rows.flatMap(({ DocId }) => this.outbox.of(DocId)));
  }

  /** Includes uploaded rows with new files, because somebody else may have submitted the row in the meantime. */
  get ready(): readonly ChecklistDocEntry[] {
    return [...this.pending, ...this.listed()].filter((entry) => this.isReady(entry));
  }

  sendAll(): void {
    this.send(...this.ready);
  }

  /** Waits until everything has been recorded. Returns true if it succeeded. */
  protected async sendReady(): Promise<boolean> {
    const through = new Promise<void>((goOn) => this.#onceThrough.push(goOn));
    this.sendAll();
    await through;
    return !this.ready.length;
  }

  async #follow(): Promise<void> {
    const { outbox } = this;
    const rows = outbox.recording ? [] : outbox.through;
    if (rows.length) outbox.recording = this.#recordRows(rows);
    if (!this.closed) this.render();
    if (rows.length) {
      await outbox.recording;
      outbox.recording = undefined;
      return this.#follow();
    }
    if (outbox.recording || [...this.leaving].some((row) => outbox.isMoving(row))) return;
    outbox.tellMissed();
    for (const goOn of this.#onceThrough.splice(0)) goOn();
  }

  async #recordRows(rows: readonly string[]): Promise<void> {
    const { outbox } = this;
    // Reloads the list to keep files that were added on another device.
    const list = await this.fetchList(this.#how);
    const pending = this.listed(list, 'DocWithUploadNew');
    let news: News | undefined;
    for (const row of rows) {
      // The user may have removed a file, or the session may have ended.
      if (!outbox.through.includes(row)) continue;
      const entry = [...pending, ...this.listed(list)].find(({ DocId }) => DocId === row);
      const parcels = outbox.of(row);
      const files = [...new Set([...(entry?.FileName ?? []), ...parcels.map(({ name = '' }) => name)])];
      if (entry && (await this.#record(entry, files, pending.indexOf(entry)))) {
        news = parcels.length || news === 'FileUploadSuccess' ? 'FileUploadSuccess' : 'RemarksSubmitted';
        this.typed.set(row, '');
        if (this.remarkFor === row) this.remarkFor = '';
        this.#move(entry, files);
        outbox.remove(...parcels);
      } else if (outbox.isOpen() && (this.closed || (list && !entry))) {
        const known = [...this.pending, ...this.listed()].find(({ DocId }) => DocId === row);
        outbox.missed.add(known?.DocName ?? '');
      }
      this.leaving.delete(row);
    }
    if (news) this.news = messages.subject[news];
    // A failure is not reported, because the rows have already been updated.
    if (!this.closed) await this.#load(withoutAlerts);
    if (!news) return;
    if (!this.closed) this.#keepFocus(rows.at(-1) ?? '');
    this.#tell(news);
  }

  /** The remark is recorded together with the files. */
  async #record(entry: ChecklistDocEntry, files: readonly string[], position: number): Promise<boolean> {
    const { DocId } = entry;
    const remark = this.typed.get(DocId) ?? '';
    const [first] = this.outbox.of(DocId);
    const record = {
      files,
      remark,
      position: Math.max(0, position),
      hasNewFiles: !!first,
      note: first?.note,
    };
    const { reply: status, error } = await attempt((failed) =>
      this.record(entry, record, { ...this.#how, failed }),
    );
    if (error?.status === 0) return this.#isThere(DocId, files);
    if (error && !this.closed) ajaxErrorCall(error);
    const isRecorded = status?.toLowerCase() === 'inserted';
    if (status !== undefined && !isRecorded && !this.closed) this.tellRefusal();
    return isRecorded;
  }

  /** The reply was lost, so the list shows whether the row was recorded. */
  async #isThere(id: string, files: readonly string[]): Promise<boolean> {
    const checklist = await this.fetchList(this.#how);
    const now = this.listed(checklist).find(({ DocId }) => DocId === id);
    if (now && files.every((name) => now.FileName.includes(name))) return true;
    if (checklist && !this.closed) this.tellRefusal();
    return false;
  }

  /** After the user has left the screen, requests run in the background, and a failed document is reported by name. */
  get #how(): CallOptions {
    return this.closed ? inBackground : {};
  }

  #tell(news: News): void {
    if (this.leaving.size || this.#onceThrough.length) return;
    const told = toast(translateText(this.news), 'long');
    if (!told && news === 'RemarksSubmitted') showAlert(news, {}, 'success');
  }
}
