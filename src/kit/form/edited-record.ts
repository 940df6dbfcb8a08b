// The record that a form is editing, and how it is saved. If the reply to a save is lost, the records are loaded again
// before anything is reported or sent twice.
import { networkError } from '../../app/notices';
import { attempt } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { withoutAlerts } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import { openRecord } from '../../service/wire/open-record';
import type { AnyRecord, Field } from '../field';
import { idOf, type KindInMode, recordIn, sentId } from '../kind';
import { loadRows, type Records } from '../records';
import { byMessage, refusalReason, type SaveResult } from '../save-result';
import type { FormDraft } from './form-draft';
import { conflictingFields, findEqual, findSaved } from './lost-reply';

/** In milliseconds. Conflicts are checked for only if the records are older than this. */
const freshFor = 10_000;

export class EditedRecord {
  readonly #record = openRecord();
  #rows: readonly AnyRecord[] = [];
  #row?: AnyRecord;
  /** The record if somebody else has deleted it. The next save adds it again. */
  #deletedRow?: AnyRecord;
  #loadedAt = 0;
  #outdated = false;
  /** Something has been saved since the records were loaded, here or by somebody else. */
  needsReload = false;
  /** Fields that somebody else has changed and the next save would overwrite. */
  conflicts: readonly Field[] = [];

  constructor(
    private readonly kind: KindInMode,
    private readonly draft: Omit<FormDraft, 'read' | 'startFrom'>,
  ) {}

  /** Without a row, saving adds one. */
  open({ rows, at }: Pick<Records, 'rows' | 'at'>, row?: AnyRecord): void {
    this.#rows = rows;
    this.#loadedAt = at;
    this.#row = row;
    const draft = this.draft.find();
    const isDeleted = !row && draft && !recordIn(this.kind, rows, draft.recordId);
    this.#deletedRow = isDeleted ? draft.row : undefined;
  }

  /** The values to fill the form with. */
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

  /** Keeps the unsaved changes as a draft. Returns whether there are any. */
  keep(): boolean {
    const stored = this.#row ?? this.#deletedRow;
    return this.draft.keep(idOf(this.kind, stored), stored, this.#rows.length);
  }

  /** Puts the draft into the form. Returns whether there is one. */
  restore(): boolean {
    const belongs = (id: string) => recordIn(this.kind, this.#rows, id) === this.#row;
    return this.draft.restore(({ recordId }) => belongs(recordId)) && this.keep();
  }

  /** HR and the candidate may edit the same record: whoever saves last would overwrite the other's changes. */
  get mayBeOutdated(): boolean {
    const { id, hooks } = this.kind;
    const isNew = !!id && this.id === '0';
    const age = Date.now() - this.#loadedAt;
    // If the kind allows one record only, a duplicate could never be deleted: always check.
    if (isNew && !hooks.add) return age >= 0;
    // Both may be adding the same first record.
    return (!isNew || !this.#rows.length) && age > freshFor;
  }

  /** Loads the record again. Resolves to false if saving would overwrite somebody else's changes. */
  async checkForConflicts(update: AnyRecord): Promise<boolean> {
    const { kind, id, row } = this;
    // If this fails, the save will report it.
    const rows = await loadRows(kind, withoutAlerts);
    if (!rows) return true;
    const now = recordIn(kind, rows, id) ?? findEqual(kind, update, rows);
    this.conflicts = now ? conflictingFields(kind, update, row, now) : [];
    const isSame = now ? !this.conflicts.length : !this.#row;
    const before = this.#row ?? this.#deletedRow;
    this.open({ rows, at: Date.now() }, now);
    if (!now) this.#deletedRow = before;
    this.needsReload ||= !isSame;
    return isSame;
  }

  /** Resolves to undefined if it failed, which has been reported. */
  async save(update: AnyRecord): Promise<SaveResult | undefined> {
    const { kind, draft } = this;
    const { pendingSave } = draft;
    const isLoaded = !(this.#outdated || pendingSave) || (await this.#reload());
    // Requests apply to the record that is open now, so this one would change the next candidate's.
    if (this.#record.isClosed) return void this.#record.warn();
    if (!isLoaded) return undefined;
    // The lost save did succeed, and nothing has changed since.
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
    // Called for a reply that arrives after HR has moved on to another record.
    const refused = (late: unknown) => {
      const reason = refusalReason(readResult)(late);
      if (!reason) draft.drop();
      return reason;
    };
    const request = kind.id ? { [kind.id.send]: sentId(kind, this.#row), ...update } : update;
    const { reply, error } = await attempt((failed) => kind.save(request, { offline, failed, refused }));
    const result = reply && readResult(reply.DataList?.[0]);
    const outcome = error ? await this.#findLostSave(error) : result;
    if (outcome) draft.pendingSave = undefined;
    this.#outdated ||= !!outcome?.done;
    // A refusal can mean that somebody has deleted the record, so check before the next save. Our own change is no
    // conflict.
    this.#loadedAt = outcome && !outcome.done ? 0 : Number.POSITIVE_INFINITY;
    return outcome;
  }

  /** If the last save did add the record, the next one has to update it. */
  async #reload(): Promise<boolean> {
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
