// The way of a checklist's rows to the service: their files go while one looks elsewhere, and a row is recorded as soon
// as the last of its files is through. That goes on when the screen has been left: who has tapped "Send" has sent.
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

/** What is recorded for a row: its files, those that it had first, and a remark. */
export interface RowRecord {
  files: readonly string[];
  remark: string;
  /** Among the pending rows. */
  position: number;
  /** False for a remark alone. */
  hasNewFiles: boolean;
  /** What the outbox noted of the first of them. */
  note?: unknown;
}

type News = 'FileUploadSuccess' | 'RemarksSubmitted';

export abstract class SendingView<Options extends object = ViewOptions> extends LiveView<Options> {
  checklist?: Checklist;
  waiting = true;
  /** The row whose remark is being written. */
  remarkFor = '';
  /** What has just been recorded, for those who do not see the row move. */
  news = '';
  readonly typed: TypedRemarks = typedRemarks();
  #started = false;
  /** Run when everything that is to be recorded has been, or could not be. */
  readonly #onceThrough: (() => void)[] = [];

  abstract readonly outbox: Outbox;
  /** Resolves with nothing when it has failed, which has been told. */
  protected abstract fetchList(how: CallOptions): Promise<Checklist | undefined>;
  /** Resolves with the status that the service gave the row, or with nothing when it gave none. */
  protected abstract record(
    entry: ChecklistDocEntry,
    record: RowRecord,
    how: CallOptions,
  ): Promise<string | undefined>;

  protected tellRefusal(): void {
    showAlert('FileUploadError', {}, 'failed');
  }

  /** A control that leaves, alone or with its row, hands the focus to the row. */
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

  /** Whether the list could be read. */
  async reload(how: CallOptions = {}): Promise<boolean> {
    // What the last visit to this screen has sent may still be on its way into the list.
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

  /** Also when the list cannot be read afterwards: nothing that is on record is asked for again. */
  #move(entry: ChecklistDocEntry, FileName: readonly string[]): void {
    const others = (list: readonly ChecklistDocEntry[]) => list.filter(({ DocId }) => DocId !== entry.DocId);
    this.checklist?.set({
      DocWithUploadNew: others(this.pending),
      DocSubmitted: [...others(this.listed()), { ...entry, FileName, DocumentStatus: 'Submitted' }],
    });
  }

  /** Why the user may not send this now. */
  protected refusal(_what: 'files' | 'remark', _entry: ChecklistDocEntry): SubjectKey | undefined {
    return undefined;
  }

  /** Whether there is something new about this row. An answer that is being written is one. */
  isReady(entry: ChecklistDocEntry): boolean {
    const { DocId, IsUpload } = entry;
    if (this.outbox.of(DocId).length) return true;
    const isWritten = !IsUpload && this.remarkFor === DocId && !!this.typed.get(DocId);
    return isWritten && !this.refusal('remark', entry);
  }

  isLeaving({ DocId }: ChecklistDocEntry): boolean {
    return this.leaving.has(DocId) && (!!this.outbox.recording || this.outbox.isMoving(DocId));
  }

  /** Whoever sends a row has read what is asked about its files. */
  protected send(...rows: readonly ChecklistDocEntry[]): void {
    for (const { DocId } of rows) this.leaving.add(DocId);
    this.outbox.sendAgain(rows.flatMap(({ DocId }) => this.outbox.of(DocId)));
  }

  /** An uploaded row is among them when it had files waiting here while somebody else has answered it. */
  get ready(): readonly ChecklistDocEntry[] {
    return [...this.pending, ...this.listed()].filter((entry) => this.isReady(entry));
  }

  sendAll(): void {
    this.send(...this.ready);
  }

  /** For who goes on afterwards. Resolves with whether all that was ready is on record. */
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
    // Somebody else, or the same person on another device, may have sent files for these rows: they stay.
    const list = await this.fetchList(this.#how);
    const pending = this.listed(list, 'DocWithUploadNew');
    let news: News | undefined;
    for (const row of rows) {
      // By now a file may have been taken back, or the session have ended.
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
    // What has happened to the rows is known without it.
    if (!this.closed) await this.#load(withoutAlerts);
    if (!news) return;
    if (!this.closed) this.#keepFocus(rows.at(-1) ?? '');
    this.#tell(news);
  }

  /** What has been typed about a row goes with its files. */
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

  /** The answer was lost: the list tells what has happened. */
  async #isThere(id: string, files: readonly string[]): Promise<boolean> {
    const checklist = await this.fetchList(this.#how);
    const now = this.listed(checklist).find(({ DocId }) => DocId === id);
    if (now && files.every((name) => now.FileName.includes(name))) return true;
    if (checklist && !this.closed) this.tellRefusal();
    return false;
  }

  /** Once the user has gone on, nobody waits, and the document that failed is told by its name. */
  get #how(): CallOptions {
    return this.closed ? inBackground : {};
  }

  #tell(news: News): void {
    if (this.leaving.size || this.#onceThrough.length) return;
    const told = toast(translateText(this.news), 'long');
    if (!told && news === 'RemarksSubmitted') showAlert(news, {}, 'success');
  }
}
