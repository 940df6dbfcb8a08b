// What is sent of a checklist: when the last file of a row is through, the row is recorded with its files and what has
// been typed about it. That goes on while the user looks at other screens.
import { vent } from '../../app/events';
import { showAlert, toast } from '../../app/notices';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import { LiveView } from '../../screen/live-view';
import type { ViewOptions } from '../../screen/view';
import type { Checklist, ChecklistDocEntry } from '../../service/session/checklist';
import type { Outbox } from '../outbox';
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

export abstract class SendingView<Options extends object = ViewOptions> extends LiveView<Options> {
  checklist?: Checklist;
  waiting = true;
  /** The row whose remark is being written. */
  remarkFor = '';
  /** What has just been recorded, for those who do not see the row move. */
  news = '';
  readonly typed: TypedRemarks = typedRemarks();
  /** Nothing for a candidate's own. */
  readonly #whose = sessionVars.EmployerLoginRole && sessionVars.CandidateName;
  #started = false;
  #recording = false;

  abstract readonly outbox: Outbox;
  /** Resolves with nothing when it has failed, which has been told. */
  protected abstract fetchList(): Promise<Checklist | undefined>;
  /** The user may have gone on: nobody waits for it then, and a refusal is told here. */
  protected abstract record(entry: ChecklistDocEntry, record: RowRecord): Promise<Recorded>;

  protected override onRender(): void {
    if (this.#started) return;
    this.#started = true;
    // What was sent is recorded though the user looks at other screens by then.
    this.outbox.listen(() => {
      if (!this.closed) this.render();
      void this.#recordLeaving();
    });
    this.onceClosed(vent.on('checklist:changed', () => this.reload()));
    void this.reload().then(() => this.#recordLeaving());
  }

  get leaving(): Set<string> {
    return this.outbox.leaving;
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

  async reload(): Promise<void> {
    const checklist = await this.fetchList();
    if (this.closed) return;
    this.waiting = false;
    this.checklist = checklist ?? this.checklist;
    this.render();
  }

  protected send(rows: readonly string[]): void {
    for (const row of rows) this.leaving.add(row);
    this.outbox.sendAgain();
  }

  async #recordLeaving(): Promise<void> {
    if (this.#recording || !this.outbox.isOpen()) return;
    this.#recording = true;
    const done: { row: string; news: News }[] = [];
    // While one is recorded, the files of another come through.
    for (let entry = this.#nextToRecord(); entry; entry = this.#nextToRecord()) {
      const news = await this.#recordRow(entry);
      if (news) done.push({ row: entry.DocId, news });
    }
    this.#recording = false;
    const last = done.at(-1);
    if (this.closed) {
      if (last) vent.trigger('checklist:changed');
      return;
    }
    this.render();
    const news = done.find((one) => one.news === 'FileUploadSuccess')?.news ?? last?.news;
    if (last && news) {
      this.news = messages.subject[news];
      await this.reload();
      // The button that had the focus has left with its row.
      if (!this.el.contains(document.activeElement)) {
        this.find(`[docId="${last.row}"]`)?.focus({ preventScroll: true });
      }
    }
    if (!this.leaving.size && !this.closed) this.settled(news);
  }

  #nextToRecord(): ChecklistDocEntry | undefined {
    return this.pending.find(
      ({ DocId }) =>
        this.leaving.has(DocId) &&
        this.outbox.of(DocId).every(({ state }) => state === 'stored' || state === 'failed'),
    );
  }

  /** What has been typed about a row goes with its files. */
  async #recordRow(entry: ChecklistDocEntry): Promise<News | undefined> {
    this.leaving.delete(entry.DocId);
    const parcels = this.outbox.of(entry.DocId);
    const remark = this.typed.get(entry.DocId) ?? '';
    // All of it may have been taken back.
    if (!parcels.length && !remark) return undefined;
    const files = [...entry.FileName, ...parcels.map(({ name = '' }) => name)];
    const isStored = parcels.every(({ state }) => state === 'stored');
    if (!isStored || !(await this.#record(entry, { files, remark, note: parcels[0]?.note }))) {
      if (this.closed) this.#tellAway(entry);
      return undefined;
    }
    this.typed.set(entry.DocId, '');
    this.remarkFor = '';
    this.outbox.remove(...parcels);
    return parcels.length ? 'FileUploadSuccess' : 'RemarksSubmitted';
  }

  /** On another screen nothing else says which document it was, and whose. */
  #tellAway({ DocName }: ChecklistDocEntry): void {
    const names = [this.#whose, DocName].filter(Boolean).join(', ');
    showAlert({ text: `${names}: ${translateText(messages.subject.FileUploadError)}` }, {}, 'failed');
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
}
