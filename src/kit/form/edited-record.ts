// The record that a form shows: what the server has of it, and what becomes of a save. Before anything is told or
// sent again, an answer that was lost on its way is looked for in the server's records.
import { networkError } from '../../app/notices';
import { attempt } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { withoutAlerts } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import { openRecord } from '../../service/wire/open-record';
import type { AnyRecord, Field } from '../field';
import { idOf, type KindInMode, recordIn, sentId } from '../kind';
import { byMessage, refusalReason, type SaveResult } from '../outcome';
import { loadRows, type Records } from '../records';
import type { FormDraft } from './form-draft';
import { conflictingFields, findSaved } from './lost-reply';

/** Nobody else gets a change in so soon after the records were read. */
const freshFor = 10_000;

export class EditedRecord {
  readonly #record = openRecord();
  #rows: readonly AnyRecord[] = [];
  #row?: AnyRecord;
  /** What somebody else has deleted under the user's hands: the next save adds it anew. */
  #deletedRow?: AnyRecord;
  #readAt = 0;
  #outdated = false;
  /** Something was sent since the records were loaded, from here or by somebody else. */
  needsReload = false;
  /** Answers of somebody else that the next save would undo. */
  conflicts: readonly Field[] = [];

  constructor(
    private readonly kind: KindInMode,
    private readonly draft: Omit<FormDraft, 'read' | 'begin'>,
  ) {}

  /** Without a row, a save adds one. */
  open({ rows, at }: Pick<Records, 'rows' | 'at'>, row?: AnyRecord): void {
    this.#rows = rows;
    this.#readAt = at;
    this.#row = row;
    const draft = this.draft.find();
    const isDeleted = !row && draft && !recordIn(this.kind, rows, draft.recordId);
    this.#deletedRow = isDeleted ? draft.row : undefined;
  }

  /** What the form is filled with. */
  get row(): AnyRecord {
    return this.#row ?? this.#deletedRow ?? {};
  }

  get isDeleted(): boolean {
    return !this.#row && !!this.#deletedRow;
  }

  forget(): void {
    this.#deletedRow = undefined;
  }

  get others(): readonly AnyRecord[] {
    return this.#rows.filter((row) => row !== this.#row);
  }

  get id(): string {
    return idOf(this.kind, this.#row);
  }

  /** Keeps what was typed for it; whether that is anything. */
  keep(): boolean {
    const stored = this.#row ?? this.#deletedRow;
    return this.draft.keep(idOf(this.kind, stored), stored, this.#rows.length);
  }

  /** Puts back what was typed for it; whether that is anything. */
  restore(): boolean {
    const belongs = (id: string) => recordIn(this.kind, this.#rows, id) === this.#row;
    return this.draft.restore(({ recordId }) => belongs(recordId)) && this.keep();
  }

  /** HR and the candidate can be at work on one record: who saves last would undo the other's changes unseen. */
  get mayBeOutdated(): boolean {
    const { id, hooks } = this.kind;
    const isNew = !!id && this.id === '0';
    const age = Date.now() - this.#readAt;
    // Where there is room for one record only, nobody could remove a second one.
    return isNew ? !hooks.add && age >= 0 : age > freshFor;
  }

  /** Reads it again. False when this save would undo what somebody else has done. */
  async checkForConflicts(update: AnyRecord): Promise<boolean> {
    const { kind, id, row } = this;
    // A line that fails now is told by the save.
    const rows = await loadRows(kind, withoutAlerts);
    if (!rows) return true;
    const now = recordIn(kind, rows, id);
    this.conflicts = now ? conflictingFields(kind, update, row, now) : [];
    const isSame = now ? !this.conflicts.length : !this.#row;
    const before = this.#row ?? this.#deletedRow;
    this.open({ rows, at: Date.now() }, now);
    if (!now) this.#deletedRow = before;
    this.needsReload ||= !isSame;
    return isSame;
  }

  /** Nothing once a failure has been told. */
  async save(update: AnyRecord): Promise<SaveResult | undefined> {
    const { kind, draft } = this;
    const { pendingSave } = draft;
    const isKnown = !(this.#outdated || pendingSave) || (await this.#readAgain());
    // Requests speak for the record that is open: this one would go into the next candidate's.
    if (this.#record.isLeft) return void this.#record.tell();
    if (!isKnown) return undefined;
    // The new record has arrived after all, and nothing was changed since.
    const isSame = pendingSave?.id === '0' && JSON.stringify(pendingSave.update) === JSON.stringify(update);
    if (isSame && findSaved(kind, pendingSave, this.#rows)) {
      draft.pendingSave = undefined;
      return { done: true };
    }
    draft.pendingSave = { id: this.id, update, before: this.#rows };
    this.keep();
    this.needsReload = true;
    const offline = () => {
      draft.pendingSave = undefined;
      networkError();
    };
    const readResult = kind.readResult ?? byMessage;
    // Of a record that HR has left meanwhile, nothing more is heard here.
    const refused = (late: unknown) => {
      const reason = refusalReason(readResult)(late);
      if (!reason) draft.drop();
      return reason;
    };
    const request = kind.id ? { [kind.id.send]: sentId(kind, this.#row), ...update } : update;
    const { reply, error } = await attempt((failed) => kind.save(request, { offline, failed, refused }));
    const verdict = reply && readResult(reply.DataList?.[0]);
    const outcome = error ? await this.#findLostSave(error) : verdict;
    if (outcome) draft.pendingSave = undefined;
    this.#outdated ||= !!outcome?.done;
    // A refusal can mean that somebody has deleted it. What this save has changed is no news.
    this.#readAt = outcome && !outcome.done ? 0 : Number.POSITIVE_INFINITY;
    return outcome;
  }

  /** A new record may have been stored by the last save: then the next one changes it. */
  async #readAgain(): Promise<boolean> {
    const { kind, draft, id } = this;
    const rows = await loadRows(kind, {});
    if (!rows) return false;
    const added = id === '0' && draft.pendingSave ? findSaved(kind, draft.pendingSave, rows) : undefined;
    this.#row = added ?? recordIn(kind, rows, id) ?? this.#row;
    this.#rows = rows;
    return true;
  }

  async #findLostSave(error: RequestError): Promise<SaveResult | undefined> {
    const { kind, draft } = this;
    const rows = await loadRows(kind, withoutAlerts);
    if (rows && draft.pendingSave && findSaved(kind, draft.pendingSave, rows)) return { done: true };
    if (rows) draft.pendingSave = undefined;
    ajaxErrorCall(error);
    return undefined;
  }
}
