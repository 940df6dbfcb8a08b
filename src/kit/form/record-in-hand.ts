// The record that a form shows: what the server has of it, and what becomes of a save. Before anything is told or
// sent again, an answer that was lost on its way is looked for in the server's records.
import { networkError } from '../../app/notices';
import { attempt } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { withoutAlerts } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import type { AnyRecord } from '../field';
import { idOf, type KindInMode } from '../kind';
import { byMessage, type Verdict } from '../outcome';
import { loadRows, type Records } from '../records';
import type { FormDraft } from './form-draft';
import { answersOf, storedBy } from './lost-answer';

/** Nobody else gets a change in so soon after the records were read. */
const fresh = 10_000;

export class RecordInHand {
  #rows: readonly AnyRecord[] = [];
  #row?: AnyRecord;
  #readAt = 0;
  #outdated = false;
  /** Something was sent since the records were loaded, from here or by somebody else. */
  sent = false;

  constructor(
    private readonly kind: KindInMode,
    private readonly draft: Pick<FormDraft, 'sent' | 'keep'>,
  ) {}

  /** Without a row, a save adds one. */
  open({ rows, at }: Pick<Records, 'rows' | 'at'>, row?: AnyRecord): void {
    this.#rows = rows;
    this.#readAt = at;
    this.#row = row;
  }

  get row(): AnyRecord {
    return this.#row ?? {};
  }

  get others(): readonly AnyRecord[] {
    return this.#rows.filter((row) => row !== this.#row);
  }

  get id(): string {
    return idOf(this.kind, this.#row);
  }

  /** Whether something typed belongs here. What was typed for a record that is gone since becomes a new one. */
  owns(recordId: string): boolean {
    const isGone = !this.#rows.some((row) => idOf(this.kind, row) === recordId);
    return !this.kind.list || recordId === this.id || (isGone && this.id === '0');
  }

  /** HR and the candidate can be at work on one record: who saves last would undo the other's changes unseen. */
  get mayBeOutdated(): boolean {
    const isNew = !!this.kind.list && this.id === '0';
    return !isNew && !this.sent && Date.now() - this.#readAt > fresh;
  }

  /** Reads it again. False when it is no longer what the form was filled with. */
  async isCurrent(): Promise<boolean> {
    const { kind, id, row } = this;
    // A line that fails now is told by the save.
    const rows = await loadRows(kind, withoutAlerts);
    if (!rows) return true;
    const now = kind.list ? rows.find((known) => idOf(kind, known) === id) : rows[0];
    this.open({ rows, at: Date.now() }, now);
    const isSame = answersOf(kind, row) === answersOf(kind, this.row);
    this.sent ||= !isSame;
    return isSame;
  }

  /** Nothing once a failure has been told. */
  async save(update: AnyRecord): Promise<Verdict | undefined> {
    const { kind, draft } = this;
    const { sent } = draft;
    if ((this.#outdated || sent) && !(await this.#readAgain())) return undefined;
    // The new record has arrived after all, and nothing was changed since.
    const isSame = sent?.id === '0' && JSON.stringify(sent.update) === JSON.stringify(update);
    if (isSame && storedBy(kind, sent, this.#rows)) {
      draft.sent = undefined;
      return { done: true };
    }
    draft.sent = { id: this.id, update, before: this.#rows };
    draft.keep(this.id);
    this.sent = true;
    const offline = () => {
      draft.sent = undefined;
      networkError();
    };
    const whole = kind.id ? { [kind.id.send]: this.id, ...update } : update;
    const { reply, error } = await attempt((failed) => kind.save(whole, { offline, failed }));
    const verdict = reply && (kind.verdict ?? byMessage)(reply.DataList?.[0]);
    const outcome = error ? await this.#lookFor(error) : verdict;
    if (outcome) draft.sent = undefined;
    this.#outdated ||= !!outcome?.done;
    return outcome;
  }

  /** A new record may have been stored by the last save: then the next one changes it. */
  async #readAgain(): Promise<boolean> {
    const { kind, draft } = this;
    const rows = await loadRows(kind, {});
    if (!rows) return false;
    if (!kind.list) this.#row = rows[0];
    else if (draft.sent && this.id === '0') this.#row = storedBy(kind, draft.sent, rows);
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
