// The record that a form is editing, and how it is saved: read it again, compare, and only then send.
import { networkError } from '../../app/notices';
import { attempt, lookUp } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { rememberRecord } from '../../service/wire/remember-record';
import type { AnyRecord } from '../field';
import { idOf, type KindInMode, recordIn, sentId } from '../kind';
import { loadRows, type Records } from '../records';
import { compare, findSaved, idsOf } from './compare';
import type { Draft, DraftSlot } from './drafts';
import type { Answers } from './open-form';

export class EditedRecord {
  readonly #opened = rememberRecord();
  #records: Pick<Records, 'rows'> = { rows: [] };
  #draft: Draft = { typed: new Map() };

  constructor(
    private readonly kind: KindInMode,
    private readonly slot: DraftSlot,
  ) {}

  /** Without a row, saving adds one. A draft goes on from the record as the user saw it. */
  open(records: Pick<Records, 'rows'>, row?: AnyRecord): void {
    const { kind } = this;
    this.#records = records;
    const draft = this.slot.find();
    const isOurs = draft && recordIn(kind, records.rows, idOf(kind, draft.seen)) === row;
    const known = (isOurs && draft.sent && draft.known) || idsOf(kind, records.rows);
    this.#draft = { seen: row ?? {}, typed: new Map(), ...(isOurs && draft), known };
  }

  /** The values to fill the form with, before the user's changes. */
  get row(): AnyRecord {
    return this.#draft.seen ?? {};
  }

  get typed(): Answers {
    return this.#draft.typed;
  }

  get others(): readonly AnyRecord[] {
    return this.#records.rows.filter((row) => idOf(this.kind, row) !== this.id);
  }

  /** "0" for a new record. */
  get id(): string {
    return idOf(this.kind, this.row);
  }

  /** Whether a save may still arrive, so that the list has to be loaded again. */
  get isUncertain(): boolean {
    return !!this.#draft.sent;
  }

  keep(typed: Answers): void {
    this.#draft = { ...this.#draft, typed };
    this.slot.keep(this.#draft);
  }

  /** Forgets the changes, and goes back to the record as it was last read. */
  drop(): void {
    this.slot.drop();
    this.open(this.#records, recordIn(this.kind, this.#records.rows, this.id));
  }

  /** Puts the user's changes on top of the record as it is now. Resolves to undefined if it could not be read. */
  async refresh(): Promise<Omit<ReturnType<typeof compare>, 'draft'> | undefined> {
    const rows = await loadRows(this.kind, {});
    if (this.#opened.isClosed) this.#opened.warn();
    if (!rows || this.#opened.isClosed) return undefined;
    // A list shows them after "Cancel".
    this.#records.rows = rows;
    const { draft, ...result } = compare(this.kind, this.#draft, rows);
    this.#draft = draft;
    this.slot.keep(draft);
    return result;
  }

  /** Resolves to undefined if nothing was saved, which has been reported. `text` is the service's own message. */
  async send(update: AnyRecord): Promise<{ text?: string } | undefined> {
    const { kind } = this;
    const sent = this.typed;
    this.#keepSent(sent);
    const offline = () => {
      this.#keepSent(undefined);
      networkError();
    };
    const doneLate = () => this.slot.drop();
    const request = kind.id ? { [kind.id.send]: sentId(kind, this.row), ...update } : update;
    const { reply, error } = await attempt((failed) => kind.save(request, { offline, failed, doneLate }));
    if (reply) return { text: kind.savedText?.(reply) };
    if (!error) return undefined;
    // Without an answer, it may still arrive: the next save looks for it again.
    const mayBeSaved = kind.mayBeSaved?.(error) ?? error.isUncertain;
    if (!mayBeSaved) this.#keepSent(undefined);
    // Browsers may have repeated the request by themselves, and the service may have refused only the repetition.
    const canTell = mayBeSaved || !kind.mayBeSaved;
    const rows = canTell ? await lookUp(error, (call) => loadRows(kind, call)) : undefined;
    if (rows && findSaved(kind, this.#draft, sent, rows)) return {};
    ajaxErrorCall(error, {}, kind.rejection ?? 'saveInformationFail');
    return undefined;
  }

  #keepSent(sent?: Answers): void {
    this.#draft = { ...this.#draft, sent };
    this.slot.keep(this.#draft);
  }
}
