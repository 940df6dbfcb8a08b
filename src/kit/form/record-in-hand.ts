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
import { byMessage, refusalBy, type Verdict } from '../outcome';
import { loadRows, type Records } from '../records';
import type { FormDraft } from './form-draft';
import { storedBy, undoneBy } from './lost-answer';

/** Nobody else gets a change in so soon after the records were read. */
const fresh = 10_000;

export class RecordInHand {
  readonly #record = openRecord();
  #rows: readonly AnyRecord[] = [];
  #row?: AnyRecord;
  /** What somebody else has deleted under the user's hands: the next save adds it anew. */
  #gone?: AnyRecord;
  #readAt = 0;
  #outdated = false;
  /** Something was sent since the records were loaded, from here or by somebody else. */
  sent = false;
  /** Answers of somebody else that the next save would undo. */
  undone: readonly Field[] = [];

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
    const isGone = !row && draft && !recordIn(this.kind, rows, draft.recordId);
    this.#gone = isGone ? draft.row : undefined;
  }

  /** What the form is filled with. */
  get row(): AnyRecord {
    return this.#row ?? this.#gone ?? {};
  }

  get isGone(): boolean {
    return !this.#row && !!this.#gone;
  }

  forget(): void {
    this.#gone = undefined;
  }

  get others(): readonly AnyRecord[] {
    return this.#rows.filter((row) => row !== this.#row);
  }

  get id(): string {
    return idOf(this.kind, this.#row);
  }

  /** Keeps what was typed for it; whether that is anything. */
  keep(): boolean {
    const stored = this.#row ?? this.#gone;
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
    return isNew ? !hooks.add && age >= 0 : age > fresh;
  }

  /** Reads it again. False when this save would undo what somebody else has done. */
  async isCurrent(update: AnyRecord): Promise<boolean> {
    const { kind, id, row } = this;
    // A line that fails now is told by the save.
    const rows = await loadRows(kind, withoutAlerts);
    if (!rows) return true;
    const now = recordIn(kind, rows, id);
    this.undone = now ? undoneBy(kind, update, row, now) : [];
    const isSame = now ? !this.undone.length : !this.#row;
    const before = this.#row ?? this.#gone;
    this.open({ rows, at: Date.now() }, now);
    if (!now) this.#gone = before;
    this.sent ||= !isSame;
    return isSame;
  }

  /** Nothing once a failure has been told. */
  async save(update: AnyRecord): Promise<Verdict | undefined> {
    const { kind, draft } = this;
    const { sent } = draft;
    const isKnown = !(this.#outdated || sent) || (await this.#readAgain());
    // Requests speak for the record that is open: this one would go into the next candidate's.
    if (this.#record.isLeft) return void this.#record.tell();
    if (!isKnown) return undefined;
    // The new record has arrived after all, and nothing was changed since.
    const isSame = sent?.id === '0' && JSON.stringify(sent.update) === JSON.stringify(update);
    if (isSame && storedBy(kind, sent, this.#rows)) {
      draft.sent = undefined;
      return { done: true };
    }
    draft.sent = { id: this.id, update, before: this.#rows };
    this.keep();
    this.sent = true;
    const offline = () => {
      draft.sent = undefined;
      networkError();
    };
    const judge = kind.verdict ?? byMessage;
    // Of a record that HR has left meanwhile, nothing more is heard here.
    const refused = (late: unknown) => {
      const reason = refusalBy(judge)(late);
      if (!reason) draft.drop();
      return reason;
    };
    const whole = kind.id ? { [kind.id.send]: sentId(kind, this.#row), ...update } : update;
    const { reply, error } = await attempt((failed) => kind.save(whole, { offline, failed, refused }));
    const verdict = reply && judge(reply.DataList?.[0]);
    const outcome = error ? await this.#lookFor(error) : verdict;
    if (outcome) draft.sent = undefined;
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
    const added = id === '0' && draft.sent ? storedBy(kind, draft.sent, rows) : undefined;
    this.#row = added ?? recordIn(kind, rows, id) ?? this.#row;
    this.#rows = rows;
    return true;
  }

  async #lookFor(error: RequestError): Promise<Verdict | undefined> {
    const { kind, draft } = this;
    const rows = await loadRows(kind, withoutAlerts);
    if (rows && draft.sent && storedBy(kind, draft.sent, rows)) return { done: true };
    if (rows) draft.sent = undefined;
    ajaxErrorCall(error);
    return undefined;
  }
}
