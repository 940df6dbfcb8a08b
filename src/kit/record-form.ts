// One record in a form: loaded, filled in, checked, saved. Whatever happens on the way, what was typed stays.
import { html } from 'lit-html';
import { askConfirmation, showAlert } from '../app/notices';
import { translateText } from '../app/translation';
import { messages } from '../config/messages';
import { type Markup, View } from '../screen/view';
import { tryAgain } from '../shell/try-again';
import { firstBroken } from './checks';
import { type Control, fillSelect } from './controls';
import { type DraftPlace, draftPlace, type Sent } from './drafts';
import { fillForm, readForm, type Wire } from './field-map';
import { showError } from './field-renderers';
import type { FormSource } from './form-source';
import { LookupChain } from './lookup-chain';
import { noFields } from './no-fields';
import type { Verdict } from './outcome';
import { idOf, isSame, loadRecords, type RecordKind, type Records } from './record-kind';
import { changesSince, readTyped, type Typed, writeTyped } from './typed';

export interface FormOptions<Update extends object = Wire, Row extends object = Wire> {
  kind: RecordKind<Update, Row>;
  source: FormSource;
  /** What a list has loaded, and the row to edit; without them the form loads the person's only record. */
  records?: Records<Row>;
  row?: Row;
  saved?(): void;
  cancelled(): void;
}

export class RecordForm<Update extends object = Wire, Row extends object = Wire> extends View<
  FormOptions<Update, Row>
> {
  readonly #draft: DraftPlace;
  #state: 'new' | 'loading' | 'failed' | 'ready' = 'new';
  #records?: Records<Row>;
  #row?: Row;
  /** Answers that the form does not show are sent back from here. */
  #loaded: Partial<Row> = {};
  #shown: Typed = new Map();
  #lookups?: LookupChain;
  #saving = false;
  #sent?: Sent;

  constructor(options: FormOptions<Update, Row>) {
    super(options);
    this.#draft = draftPlace(options.kind.name);
    if (options.records) this.#open(options.records, options.row);
  }

  override template(): Markup {
    const { kind, source } = this.options;
    if (!source.specs.length) return noFields();
    if (this.#state === 'failed') {
      return tryAgain(translateText('Your details could not be loaded, so they cannot be changed yet.'), () =>
        this.load(),
      );
    }
    if (this.#state !== 'ready')
      return html`<p class="empty" role="status">${translateText('Loading your details …')}</p>`;
    return html`<form
      class="kit-form"
      novalidate
      @submit=${this.#submit}
      @input=${this.#typed}
      @change=${this.#changed}
      @focusin=${this.#retryLookup}
    >
      <p class="draft-note" role="status" hidden>
        ${translateText('This is what you typed before. It is not saved yet.')}
        <button type="button" class="link-button" @click=${this.discard}>${translateText('Discard')}</button>
      </p>
      <div id="formItem" class="card form two-columns">${source.template()}</div>
      <div class="actions btn_sec_h">
        <button type="button" class="button quiet ${kind.hooks.cancel}" @click=${this.cancel}>${translateText('Cancel')}</button>
        <button type="submit" class="button ${kind.hooks.save}">${translateText('Save')}</button>
      </div>
    </form>`;
  }

  protected override onRender(): void {
    if (this.#state === 'ready') this.#fill();
    else if (this.#state === 'new' && this.options.source.specs.length) void this.load();
  }

  /** Lists and record arrive before anything can be saved. */
  async load(): Promise<void> {
    this.#state = 'loading';
    this.render();
    const records = await loadRecords(this.options.kind, this);
    if (this.closed) return;
    if (records) this.#open(records, records.rows[0]);
    else this.#state = 'failed';
    this.render();
  }

  async save(): Promise<void> {
    if (this.#state !== 'ready' || this.#saving || !this.checkMandatoryFields()) return;
    const { kind, source } = this.options;
    const date = source.unreadableDate();
    if (date) return this.#refuse(date.control, date.fault);
    const update = this.#read();
    const broken = firstBroken(kind.checks, update, source.texts());
    if (broken) return this.#refuse(this.#controlOf(broken.at), messages.subject[broken.says]);
    const shown = readTyped(this.options.source.controls());
    this.#saving = true;
    const verdict = await this.#send(update);
    this.#saving = false;
    if (verdict) this.#tell(verdict, shown);
  }

  #read(): Update {
    const { kind, source } = this.options;
    const update = readForm<Update>(source, this.#loaded);
    return kind.complete?.(update) ?? update;
  }

  /** The first mandatory field without an answer is told, and nothing is sent. */
  checkMandatoryFields(): boolean {
    const missing = this.options.source.firstMissing();
    if (missing) this.#refuse(missing, messages.subject.MandatoryField);
    return !missing;
  }

  cancel(): void {
    askConfirmation({
      title: messages.title.confirm,
      message: messages.subject.cancelInfo,
      callBack: () => {
        this.#draft.drop();
        this.options.cancelled();
      },
    });
  }

  /** Back to the record as it was loaded. */
  discard(): void {
    this.#draft.drop();
    this.render();
  }

  #open(records: Records<Row>, row?: Row): void {
    this.#records = records;
    this.#row = row;
    this.#state = 'ready';
  }

  get #id(): string {
    return idOf(this.options.kind, this.#row);
  }

  #fill(): void {
    const { kind, source } = this.options;
    source.root = this.el;
    this.#loaded = { ...this.#row };
    for (const [name, choices = []] of Object.entries(this.#records?.lists ?? {})) {
      const select = source.control(name);
      if (select instanceof HTMLSelectElement) fillSelect(select, choices);
    }
    fillForm(source, this.#loaded);
    this.#shown = readTyped(source.controls());
    this.#restore();
    kind.arrange?.(source);
    this.#lookups = new LookupChain(kind.lookups ?? [], source, this.#loaded);
    this.#lookups.start();
  }

  /** Puts in what was typed before the form was left. */
  #restore(): void {
    const { kind, source } = this.options;
    const draft = this.#draft.find();
    if (!draft || (draft.recordId !== this.#id && !kind.single)) return;
    this.#sent = draft.sent;
    writeTyped(source.controls(), draft.typed);
    this.#showNote(this.#keepDraft());
  }

  #showNote(visible: boolean): void {
    const note = this.find('.draft-note');
    if (note) note.hidden = !visible;
  }

  /** Nothing once a failure has been told. */
  async #send(update: Update): Promise<Verdict | undefined> {
    const { kind } = this.options;
    if (this.#id === '0' && this.#sent && !(await this.#adopt(this.#sent))) return undefined;
    if (this.#id === '0') {
      this.#sent = { update, known: new Set(this.#records?.rows.map((row) => idOf(kind, row))) };
      this.#keepDraft();
    }
    const reply = await kind.save(kind.idField ? { [kind.idField]: this.#id, ...update } : update);
    return reply && kind.verdict(reply.DataList?.[0]);
  }

  /** An earlier save may have reached the server without our hearing of it: the next one must not add another. */
  async #adopt({ update, known }: Sent): Promise<boolean> {
    const { kind, source } = this.options;
    const rows = await kind.load(this);
    const stored = rows?.find(
      (row) => !known.has(idOf(kind, row)) && (kind.single || isSame(source.fields, update, row)),
    );
    if (stored) this.#row = stored;
    return !!rows;
  }

  #tell({ done, reason }: Verdict, shown: Typed): void {
    if (!done) {
      this.#sent = undefined;
      showAlert(reason ? { text: reason } : 'saveInformationFail', {}, 'error');
      return;
    }
    this.#draft.drop();
    if (this.closed) return;
    this.#shown = shown;
    this.#showNote(false);
    showAlert('saveInformation', {}, 'success');
    this.options.saved?.();
  }

  #refuse(control: Control | undefined, text: string): void {
    if (control) {
      showError(control, text);
      control.focus();
    }
    showAlert({ text });
  }

  #submit(event: Event): void {
    event.preventDefault();
    void this.save();
  }

  #typed({ target }: Event): void {
    showError(target as Control, '');
    this.#keepDraft();
  }

  #changed({ target }: Event): void {
    const { kind, source } = this.options;
    const field = source.fieldOf(target as Control);
    if (field) this.#lookups?.changed(field.send);
    kind.arrange?.(source);
    this.#keepDraft();
    this.#checkHere(target as Control);
  }

  /** Says beside the field, as soon as it is left, what a save would refuse there. */
  #checkHere(control: Control): void {
    const { kind, source } = this.options;
    const date = source.unreadableDate();
    if (date?.control === control) return showError(control, date.fault);
    const [update, texts] = [this.#read(), source.texts()];
    const check = kind.checks.find(({ broken }) => this.#controlOf(broken(update, texts)) === control);
    if (check) showError(control, messages.subject[check.says]);
  }

  #retryLookup({ target }: Event): void {
    const field = this.options.source.fieldOf(target as Control);
    if (field) this.#lookups?.retry(field.send);
  }

  /** Keeps what differs from the stored record; whether anything does. */
  #keepDraft(): boolean {
    const typed = changesSince(this.#shown, readTyped(this.options.source.controls()));
    this.#draft.keep({ recordId: this.#id, typed, sent: this.#sent });
    return typed.size > 0;
  }

  /** By the field's name in the request, or by the control's own id. */
  #controlOf(name = ''): Control | undefined {
    return this.options.source.control(name) ?? this.options.source.controls().find(({ id }) => id === name);
  }
}
