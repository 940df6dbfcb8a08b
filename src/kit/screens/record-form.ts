// One record in a form: loaded, filled in, checked, saved. Whatever happens on the way, what was typed stays.
import { html } from 'lit-html';
import { vent } from '../../app/events';
import { askConfirmation, networkError, showAlert } from '../../app/notices';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import { type Markup, View } from '../../screen/view';
import { ajaxErrorCall } from '../../service/wire/errors';
import type { RequestError } from '../../service/wire/http';
import { tryAgain } from '../../shell/try-again';
import { type Control, fillSelect } from '../controls/controls';
import { showError } from '../controls/renderers';
import type { FieldSpec } from '../controls/spec';
import type { AnyRecord } from '../field';
import type { Draft } from '../form/drafts';
import { faultsOf } from '../form/faults';
import { Form } from '../form/form';
import { FormDraft, type Typed } from '../form/form-draft';
import { Lookups } from '../form/lookups';
import { storedBy } from '../form/lost-answer';
import { idOf, type KindInMode } from '../kind';
import { byMessage, type Verdict } from '../outcome';
import { choicesFor, loadLists, loadRecords, loadRows, type Records } from '../records';
import { noFields } from './no-fields';

export interface FormOptions {
  kind: KindInMode;
  specs: readonly FieldSpec[];
  /** What a list has loaded, and the row to edit; without them the form loads the person's only record. */
  records?: Records;
  row?: AnyRecord;
  saved?(): void;
  /** `sent`: something was sent since the records were loaded. */
  cancelled(sent: boolean): void;
}

export class RecordForm extends View<FormOptions> {
  readonly #form: Form;
  readonly #draft: FormDraft;
  readonly #lookups: Lookups;
  #state: 'new' | 'loading' | 'failed' | 'ready' = 'new';
  #records?: Records;
  #row?: AnyRecord;
  #saving = false;
  #sent = false;
  /** The server has other records than those that were loaded. */
  #outdated = false;

  constructor(options: FormOptions) {
    super(options);
    this.#form = new Form(options.kind, options.specs);
    this.#draft = new FormDraft(this.#form);
    this.#lookups = new Lookups(this, this.#form);
    this.#form.answered = (fields) => this.#lookups.changed(fields);
    if (options.records) this.#open(options.records, options.row);
  }

  override template(): Markup {
    const { kind, specs } = this.options;
    if (!specs.length) return noFields();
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
        ${this.#form.template()}
      </div>
      <div class="actions btn_sec_h">
        <button type="button" class="button quiet ${kind.hooks.cancel}" @click=${this.cancel}>${translateText('Cancel')}</button>
        <button type="submit" class="button ${kind.hooks.save}">${translateText('Save')}</button>
      </div>
    </form>`;
  }

  protected override onRender(): void {
    if (this.#state === 'ready') this.#fill();
    else if (this.#state === 'new' && this.options.specs.length) void this.load();
  }

  /** Lists and record arrive before anything can be saved. */
  async load(): Promise<void> {
    const { kind, records, row } = this.options;
    this.#state = 'loading';
    this.render();
    const call = { view: this };
    const loaded = records
      ? Object.assign(records, { lists: await loadLists(kind, call) })
      : await loadRecords(kind, call, this.#records?.lists);
    if (this.closed) return;
    if (loaded) this.#open(loaded, records ? row : loaded.rows[0]);
    else this.#state = 'failed';
    this.render();
  }

  async save(): Promise<void> {
    if (this.#state !== 'ready' || this.#saving || !this.checkMandatoryFields()) return;
    const update = this.#read();
    const [fault] = this.#faults(update);
    if (fault) return this.#refuse(fault.text, fault.control);
    const typed = this.#draft.read();
    this.#saving = true;
    const verdict = await this.#send(this.#form.toWire(update));
    this.#saving = false;
    if (verdict) this.#tell(verdict, typed);
  }

  /** The first mandatory field without an answer is told, and nothing is sent. */
  checkMandatoryFields(): boolean {
    const missing = this.#form.firstMissing();
    if (missing) this.#refuse(translateText(messages.subject[missing.says]), missing.control);
    return !missing;
  }

  cancel(): void {
    askConfirmation({
      title: messages.title.confirm,
      message: messages.subject.cancelInfo,
      callBack: () => {
        this.#draft.drop();
        this.options.cancelled(this.#sent);
      },
    });
  }

  /** Back to the record as it was loaded. */
  discard(): void {
    this.#draft.drop();
    this.render();
  }

  /** Where somebody begins who has opened the form. */
  get firstControl(): Control | undefined {
    return this.#form.controls().find((control) => !control.disabled);
  }

  #open(records: Records, row?: AnyRecord): void {
    this.#records = records;
    this.#row = row;
    this.#state = records.lists ? 'ready' : 'failed';
  }

  get #id(): string {
    return idOf(this.options.kind, this.#row);
  }

  #fill(): void {
    this.#form.root = this.el;
    for (const field of this.options.kind.fields) {
      const select = this.#form.control(field.send);
      const choices = choicesFor(field, this.#records?.lists);
      if (choices && select instanceof HTMLSelectElement) fillSelect(select, choices);
    }
    this.#form.open(this.#row);
    this.#draft.begin();
    this.#showNote(this.#draft.restore(this.#id, (draft) => this.#isMine(draft)));
    this.#arrange();
    this.#lookups.start();
  }

  #arrange(): void {
    this.options.kind.arrange?.(this.#form, this.#row ?? {});
    this.#form.drawBesides();
  }

  /** What was typed for a record that is gone since becomes a new one. */
  #isMine({ recordId }: Draft): boolean {
    const { kind } = this.options;
    const isGone = !this.#records?.rows.some((row) => idOf(kind, row) === recordId);
    return !kind.list || recordId === this.#id || (isGone && this.#id === '0');
  }

  #showNote(visible: boolean): void {
    const note = this.find('.draft-note');
    if (note) note.hidden = !visible;
  }

  #read(): AnyRecord {
    const update = this.#form.read();
    return this.options.kind.amend?.(update, this.#row ?? {}) ?? update;
  }

  #faults(update: AnyRecord) {
    return faultsOf(this.#form, update, this.options.kind.checks);
  }

  /** Nothing once a failure has been told. */
  async #send(update: AnyRecord): Promise<Verdict | undefined> {
    const { kind } = this.options;
    if ((this.#outdated || this.#draft.sent) && !(await this.#readAgain())) return undefined;
    const before = this.#records?.rows ?? [];
    this.#draft.sent = { id: this.#id, update, before };
    this.#draft.keep(this.#id);
    this.#sent = true;
    let lost: RequestError | undefined;
    const reply = await kind.save(kind.id ? { [kind.id.send]: this.#id, ...update } : update, {
      offline: () => {
        this.#draft.sent = undefined;
        networkError();
      },
      failed: (error) => {
        lost = error;
      },
    });
    if (lost) return this.#lookAgain(lost);
    return reply && (kind.verdict ?? byMessage)(reply.DataList?.[0]);
  }

  /** A new record may have been stored by the last save: then the next one changes it. */
  async #readAgain(): Promise<boolean> {
    const { kind } = this.options;
    const { sent } = this.#draft;
    const rows = await loadRows(kind, {});
    if (!rows) return false;
    if (!kind.list) this.#row = rows[0];
    else if (sent && this.#id === '0') this.#row = storedBy(kind, sent, rows);
    this.#records = { ...this.#records, rows };
    return true;
  }

  /** The answer was lost on its way: the server's records tell what has happened. */
  async #lookAgain(error: RequestError): Promise<Verdict | undefined> {
    const { kind } = this.options;
    const { sent } = this.#draft;
    const rows = await loadRows(kind, { failed: () => {}, offline: () => {} });
    if (rows && sent && storedBy(kind, sent, rows)) return { done: true };
    if (rows) this.#draft.sent = undefined;
    ajaxErrorCall(error);
    return undefined;
  }

  #tell({ done, reason }: Verdict, typed: Typed): void {
    this.#draft.sent = undefined;
    if (!done) {
      showAlert(reason ? { text: reason } : 'saveInformationFail', {}, 'error');
      return;
    }
    this.#draft.drop();
    showAlert('saveInformation', {}, 'success');
    vent.trigger('kit:changed');
    if (this.closed) return;
    this.#outdated = true;
    this.#draft.begin(typed);
    this.#showNote(false);
    this.options.saved?.();
  }

  #refuse(text: string, control?: HTMLElement): void {
    if (control) {
      showError(control, text);
      // Where the section draws the answer itself, a button stands for it.
      (control.querySelector('button') ?? control).focus();
    }
    showAlert({ text });
  }

  #submit(event: Event): void {
    event.preventDefault();
    void this.save();
  }

  #typed({ target }: Event): void {
    showError(target as Control, '');
    this.#draft.keep(this.#id);
  }

  #changed({ target }: Event): void {
    const control = target as Control;
    const spec = this.#form.specOf(control);
    if (!spec) return;
    const name = spec.field?.send ?? spec.id;
    this.#lookups.changed([name]);
    this.options.kind.changed?.(name, this.#form, this.#row ?? {});
    this.#arrange();
    this.#draft.keep(this.#id);
    this.#review(control);
  }

  /** What a save would refuse is said as soon as the field is left, and taken back when another answer mends it. */
  #review(left: Control): void {
    const faults = this.#faults(this.#read());
    const missing = this.#form.firstMissing();
    for (const control of this.#form.controls()) {
      const fault = faults.find((found) => found.control === control);
      if (fault && control === left) showError(control, fault.text);
      else if (!fault && control !== missing?.control) showError(control, '');
    }
  }

  #retryLookup({ target }: Event): void {
    const name = this.#form.specOf(target as Control)?.field?.send;
    if (name) this.#lookups.retry(name);
  }
}
