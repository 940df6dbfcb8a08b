// One record in a form: loaded, filled in, checked, saved. Whatever happens on the way, what was typed stays.
import { html } from 'lit-html';
import { vent } from '../app/events';
import { askConfirmation, showAlert } from '../app/notices';
import { translateText } from '../app/translation';
import { messages } from '../config/messages';
import { type Markup, View } from '../screen/view';
import { tryAgain } from '../shell/try-again';
import { type Control, fillSelect } from './controls';
import type { Draft } from './drafts';
import { type Fault, faultsOf } from './faults';
import { type AnyRecord, fillForm, readForm } from './field-map';
import { showError } from './field-renderers';
import { FormDraft, type Typed } from './form-draft';
import type { FormSource } from './form-source';
import { LookupChain } from './lookup-chain';
import { noFields } from './no-fields';
import type { Verdict } from './outcome';
import { idOf, loadRecords, type RecordKind, type Records } from './record-kind';
import { findStored, sentNow } from './save-once';

export interface FormOptions<Update extends object = AnyRecord, Row extends object = AnyRecord> {
  kind: RecordKind<Update, Row>;
  /**
   * The form sets the `root` of this source to its own element, so two open forms cannot share
   * one.
   */
  source: FormSource;
  /** What a list has loaded, and the row to edit; without them the form loads the person's only record. */
  records?: Records<Row>;
  row?: Row;
  saved?(): void;
  cancelled(): void;
}

export class RecordForm<Update extends object = AnyRecord, Row extends object = AnyRecord> extends View<
  FormOptions<Update, Row>
> {
  readonly #draft: FormDraft;
  /**
   * Becomes 'ready' through #open alone, either in the constructor or after load(). The form is
   * drawn and save() goes ahead in that state only.
   */
  #state: 'new' | 'loading' | 'failed' | 'ready' = 'new';
  #records?: Records<Row>;
  #row?: Row;
  /** Answers that the form does not show are sent back from here. */
  #loaded: Partial<Row> = {};
  /** What a save would send if nothing were changed. */
  #unchanged?: Update;
  #lookups?: LookupChain;
  #saving = false;

  constructor(options: FormOptions<Update, Row>) {
    super(options);
    this.#draft = new FormDraft(options.kind.name, options.source);
    // With records at hand the form starts out 'ready', so the first render fills it and load() is
    // not called.
    if (options.records) this.#open(options.records, options.row);
  }

  override template(): Markup {
    const { kind, source } = this.options;
    if (!source.specs.length) return noFields();
    if (this.#state === 'failed') {
      return tryAgain('Your details could not be loaded, so they cannot be changed yet.', () => this.load());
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
      <div id="formItem" class="card form two-columns">
        ${source.template()}
      </div>
      <div class="actions btn_sec_h">
        <button type="button" class="button quiet ${kind.hooks.cancel}" @click=${this.cancel}>${translateText('Cancel')}</button>
        <button type="submit" class="button ${kind.hooks.save}">${translateText('Save')}</button>
      </div>
    </form>`;
  }

  /**
   * Every render of a ready form fills it anew from the row and the draft; discard() relies on
   * this. While 'loading' or 'failed' nothing happens here, so the renders that load() asks for do
   * not start another load.
   */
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
    // Without any rows, rows[0] is undefined: the form opens empty, and its id is "0" if the kind
    // has an id.
    if (records) this.#open(records, records.rows[0]);
    else this.#state = 'failed';
    this.render();
  }

  /** Puts in answers as if they had been typed: an address that is the same as another one. */
  fill(answers: Partial<Row>): void {
    const { source } = this.options;
    Object.assign(this.#loaded, answers);
    // A field's name in the record is `read`, or `send` where no `read` is given. Fields that the
    // answers do not name keep what they show.
    const fields = source.fields.filter(({ send, read = send }) => read in answers);
    fillForm(source, answers, fields);
    this.#arrange();
    this.#lookups?.start();
    this.#draft.keep(this.#id);
  }

  async save(): Promise<void> {
    // Leaves early while another save is running, so a second click sends nothing. The mandatory
    // fields are checked before the rules of the kind.
    if (this.#state !== 'ready' || this.#saving || !this.checkMandatoryFields()) return;
    const update = this.#read();
    const [fault] = this.#faults(update);
    if (fault) return this.#refuse(fault);
    // Taken before the request, because the user can go on typing until the answer comes. #tell
    // passes it to the draft as the state that was saved.
    const typed = this.#draft.read();
    this.#saving = true;
    const verdict = await this.#send(update);
    this.#saving = false;
    if (verdict) this.#tell(verdict, typed);
  }

  /** The first mandatory field without an answer is told, and nothing is sent. */
  checkMandatoryFields(): boolean {
    const control = this.options.source.firstMissing();
    if (control) this.#refuse({ control, text: messages.subject.MandatoryField });
    return !control;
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

  /**
   * "0" for a new record, and an empty text for a kind without an id. #send tells a new record
   * from a stored one by this, so it changes as soon as #row does.
   */
  get #id(): string {
    return idOf(this.options.kind, this.#row);
  }

  #fill(): void {
    const { kind, source } = this.options;
    source.root = this.el;
    // A copy, because fill() writes into #loaded and must not change the row that the list holds.
    this.#loaded = { ...this.#row };
    // The selects get their options before fillForm sets values, as a select cannot show a value
    // that it has no option for.
    for (const [name, choices = []] of Object.entries(this.#records?.lists ?? {})) {
      const select = source.control(name);
      if (select instanceof HTMLSelectElement) fillSelect(select, choices);
    }
    fillForm(source, this.#loaded);
    source.lockStored();
    // Read before the draft is restored. Read later, it would contain what the user typed, and
    // #faults would compare the draft with itself.
    this.#unchanged = this.#read();
    this.#draft.begin();
    this.#showNote(this.#draft.restore(this.#id, (draft) => this.#isMine(draft)));
    this.#arrange();
    this.#lookups = new LookupChain(this, kind.lookups ?? [], source, this.#loaded);
    this.#lookups.start();
  }

  #arrange(): void {
    this.options.kind.arrange?.(this.options.source, this.#row ?? {});
  }

  /** What was typed for a record that is gone since becomes a new one. */
  #isMine({ recordId }: Draft): boolean {
    const { kind } = this.options;
    // For example, a draft for record "7" is put into the form of a new record ("0") only if no
    // row has the id "7" any more. While that row exists, the draft waits for its own form.
    const isGone = !this.#records?.rows.some((row) => idOf(kind, row) === recordId);
    return !!kind.single || recordId === this.#id || (isGone && this.#id === '0');
  }

  #showNote(visible: boolean): void {
    const note = this.find('.draft-note');
    if (note) note.hidden = !visible;
  }

  #read(): Update {
    const { kind, source } = this.options;
    const update = readForm<Update>(source, this.#loaded);
    return kind.amend?.(update) ?? update;
  }

  #faults(update: Update): Fault[] {
    const { kind, source } = this.options;
    // During the first fill #unchanged may not be set yet; the update then stands in for it and
    // counts as unchanged.
    return faultsOf(kind.checks, source, update, this.#unchanged ?? update);
  }

  /** Nothing once a failure has been told. */
  async #send(update: Update): Promise<Verdict | undefined> {
    const { kind, source } = this.options;
    // An earlier attempt to save this new record got no outcome, so it may have been stored all
    // the same. It is looked for first, since sending it again could create it twice. If the
    // search fails, nothing is sent.
    if (this.#id === '0' && this.#draft.sent) {
      const stored = await findStored(kind, source.fields, this.#draft.sent, this);
      if (!stored) return undefined;
      // If a row was found, #id is now its id: the block below is skipped, and the save goes out
      // as a change to that row.
      this.#row = stored.row;
    }
    if (this.#id === '0') {
      // Noted and kept before the request goes out. If no reply comes, the note stays in the draft
      // for the next attempt; #tell removes it once there is an outcome.
      this.#draft.sent = sentNow(kind, update, this.#records?.rows);
      this.#draft.keep(this.#id);
    }
    // The update is spread last, so an id that it brings along itself wins over #id.
    const reply = await kind.save(kind.id?.send ? { [kind.id.send]: this.#id, ...update } : update);
    return reply && kind.verdict(reply.DataList?.[0]);
  }

  #tell({ done, reason }: Verdict, typed: Typed): void {
    if (!done) {
      // A refusal is a definite answer: nothing was stored, so the next attempt need not search
      // for it.
      this.#draft.sent = undefined;
      showAlert(reason ? { text: reason } : 'saveInformationFail', {}, 'error');
      return;
    }
    this.#draft.drop();
    showAlert('saveInformation', {}, 'success');
    // Comes before the check for a closed form, because the record has changed either way and
    // cached statuses must be dropped.
    vent.trigger('kit:changed');
    if (this.closed) return;
    this.#draft.begin(typed);
    this.#showNote(false);
    this.options.saved?.();
  }

  #refuse({ control, text }: Fault): void {
    if (control) {
      showError(control, text);
      control.focus();
    }
    showAlert({ text });
  }

  #submit(event: Event): void {
    // Without this the browser would submit the form itself and leave the page.
    event.preventDefault();
    void this.save();
  }

  #typed({ target }: Event): void {
    showError(target as Control, '');
    this.#draft.keep(this.#id);
  }

  /**
   * The order matters. Look-ups, arrange and the kind's own hook can all alter fields, so the
   * draft is kept after them and the faults are judged last, on the resulting answers.
   */
  #changed({ target }: Event): void {
    const { kind, source } = this.options;
    const control = target as Control;
    const field = source.fieldOf(control);
    if (field) this.#lookups?.changed(field.send);
    this.#arrange();
    kind.changed?.(control.id, this);
    this.#draft.keep(this.#id);
    this.#review(control);
  }

  /** What a save would refuse is said as soon as the field is left, and taken back when another answer mends it. */
  #review(left: Control): void {
    const { source } = this.options;
    const faults = this.#faults(this.#read());
    // A mandatory field that is still empty may have no fault among the checks, so its message
    // must not be cleared here.
    const missing = source.firstMissing();
    for (const control of source.controls()) {
      const fault = faults.find((found) => found.control === control);
      // If a change to one field causes a fault in another, the other is not marked yet; save()
      // will tell it. If the change mends the other field, its message goes at once.
      if (fault && control === left) showError(control, fault.text);
      else if (!fault && control !== missing) showError(control, '');
    }
  }

  /**
   * Coming back to a field gives its look-up another chance, without the value having to change.
   */
  #retryLookup({ target }: Event): void {
    const field = this.options.source.fieldOf(target as Control);
    if (field) this.#lookups?.retry(field.send);
  }
}
