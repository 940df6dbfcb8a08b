// One record in a form: loaded, filled in, checked, saved. Whatever happens on the way, what was typed stays.
import '../kit.css';
import { html } from 'lit-html';
import { vent } from '../../app/events';
import { giveFocus } from '../../app/focus';
import { askWhether, showAlert } from '../../app/notices';
import { translateText } from '../../app/translation';
import type { SubjectKey } from '../../config/messages';
import { setVisible } from '../../screen/dom';
import { type Markup, View } from '../../screen/view';
import { showError } from '../../shell/field-error';
import { tryAgain } from '../../shell/try-again';
import type { Control } from '../controls/controls';
import type { FieldSpec } from '../controls/spec';
import type { AnyRecord } from '../field';
import { type DraftPlace, draftPlace } from '../form/drafts';
import { faultsOf } from '../form/faults';
import { Form } from '../form/form';
import { answersIn, FormDraft, type Typed } from '../form/form-draft';
import { Lookups } from '../form/lookups';
import { RecordInHand } from '../form/record-in-hand';
import { refuse, review } from '../form/refusal';
import { afterTap } from '../form/taps';
import type { KindInMode } from '../kind';
import type { Verdict } from '../outcome';
import { loadLists, loadRecords, type Records } from '../records';
import { draftNote, formActions } from './form-parts';
import { noFields } from './no-fields';

export interface FormOptions {
  kind: KindInMode;
  specs: readonly FieldSpec[];
  /** What a list has loaded, and the row to edit; without them the form loads the person's only record. */
  records?: Records;
  row?: AnyRecord;
  saved?(): void;
  /** `sent`: something was sent since the records were loaded. */
  cancelled?(sent: boolean): void;
  /** For a form that is a step on a road: where what is typed waits, the button's words, and what follows. */
  draftPlace?: DraftPlace;
  saveLabel?: string;
  next?(): void;
  /** In place of what is said of somebody's stored details. */
  loading?: string;
  notLoaded?: string;
  /** What is asked before the form is left by "Cancel". */
  cancelQuestion?: SubjectKey;
}

export class RecordForm extends View<FormOptions> {
  readonly #form: Form;
  readonly #draft: FormDraft;
  readonly #lookups: Lookups;
  #state: 'new' | 'loading' | 'failed' | 'ready' = 'new';
  readonly #record: RecordInHand;
  #lists?: Records['lists'];
  #saving = false;

  constructor(options: FormOptions) {
    super(options);
    this.#form = new Form(options.kind, options.specs);
    const place = options.draftPlace ?? draftPlace(options.kind.name);
    this.#draft = new FormDraft(answersIn(this.#form), place);
    this.#record = new RecordInHand(options.kind, this.#draft);
    this.#lookups = new Lookups(this, this.#form);
    this.#form.answered = (fields) => {
      this.#lookups.changed(fields);
      this.#draft.keep(this.#record.id);
    };
    if (options.records) this.#open(options.records, options.row);
  }

  override template(): Markup {
    const {
      kind,
      specs,
      saveLabel = 'Save',
      loading = 'Loading your details …',
      notLoaded = 'Your details could not be loaded, so they cannot be changed yet.',
    } = this.options;
    if (!specs.length) return noFields();
    if (this.#state === 'failed') return tryAgain(notLoaded, () => this.load());
    if (this.#state !== 'ready') return html`<p class="empty" role="status">${translateText(loading)}</p>`;
    return html`<form
      class="kit-form"
      novalidate
      @submit=${this.#submit}
      @input=${this.#typed}
      @change=${this.#changed}
      @focusin=${this.#entered}
    >
      ${draftNote(() => this.discard())}
      <div id="formItem" class="card form two-columns">
        ${this.#form.template()}
      </div>
      ${formActions(kind.hooks, saveLabel, () => this.cancel())}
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
      : await loadRecords(kind, call, this.#lists);
    if (this.closed) return;
    if (loaded) this.#open(loaded, records ? row : loaded.rows[0]);
    else this.#state = 'failed';
    this.render();
  }

  async save(): Promise<void> {
    if (this.#state !== 'ready' || this.#saving || !this.checkMandatoryFields()) return;
    const update = this.#read();
    const [fault] = this.#faults(update);
    if (fault) return refuse(fault.text, fault.control);
    const typed = this.#draft.read();
    this.#saving = true;
    // A step on somebody's own road is nobody else's.
    const isShared = !this.options.draftPlace;
    if (isShared && this.#record.mayBeOutdated && !(await this.#record.isCurrent())) return this.#showNewer();
    const verdict = await this.#record.save(this.#form.toWire(update));
    this.#saving = false;
    if (verdict) this.#tell(verdict, typed);
  }

  /** What was typed stands in the record as it is now. */
  #showNewer(): void {
    this.#saving = false;
    if (!this.closed) this.render();
    showAlert({
      text: translateText(
        'Somebody else has changed this since you opened it. Please look at it, and save again.',
      ),
    });
  }

  /** The first mandatory field without an answer is told, and nothing is sent. */
  checkMandatoryFields(): boolean {
    const missing = this.#form.firstMissing();
    if (missing) refuse(this.#form.wordsFor(missing.says, missing.control), missing.control);
    return !missing;
  }

  cancel(): void {
    askWhether(this.options.cancelQuestion ?? 'cancelInfo', () => {
      this.#draft.drop();
      this.options.cancelled?.(this.#record.sent);
    });
  }

  /** Back to the record as it was loaded. */
  discard(): void {
    this.#draft.drop();
    this.render();
  }

  /** Where somebody begins who has opened the form. */
  enter(): void {
    giveFocus(this.#form.controls().find((control) => !control.disabled));
  }

  #open(records: Records, row?: AnyRecord): void {
    this.#record.open(records, row);
    this.#lists = records.lists;
    this.#state = records.lists ? 'ready' : 'failed';
  }

  #fill(): void {
    this.#form.root = this.el;
    this.#form.offer(this.#lists);
    this.#form.open(this.#record.row);
    this.#draft.begin();
    const isTyped = this.#draft.restore(this.#record.id, ({ recordId }) => this.#record.owns(recordId));
    setVisible('.draft-note', isTyped, this.el);
    this.#arrange();
    this.#lookups.start();
  }

  #arrange(): void {
    this.options.kind.arrange?.(this.#form, this.#record.row);
    this.#form.drawBesides();
  }

  #read(): AnyRecord {
    const update = this.#form.read();
    return this.options.kind.amend?.(update, this.#record.row) ?? update;
  }

  #faults(update: AnyRecord) {
    return faultsOf(this.#form, update, this.options.kind.checks, this.#record.others);
  }

  #tell({ done, reason }: Verdict, typed: Typed): void {
    if (!done) {
      showAlert(reason ? { text: reason } : 'saveInformationFail', {}, 'error');
      return;
    }
    this.#draft.drop();
    showAlert(reason ? { text: reason } : 'saveInformation', { callBack: this.options.next }, 'success');
    vent.trigger('kit:changed');
    if (this.closed) return;
    this.#draft.begin(typed);
    setVisible('.draft-note', false, this.el);
    this.options.saved?.();
  }

  #submit(event: Event): void {
    event.preventDefault();
    void this.save();
  }

  #typed({ target }: Event): void {
    showError(target as Control, '');
    this.#draft.keep(this.#record.id);
  }

  #changed({ target }: Event): void {
    const control = target as Control;
    const spec = this.#form.specOf(control);
    if (!spec) return;
    const name = spec.field?.send ?? spec.id;
    this.#lookups.changed([name]);
    this.options.kind.changed?.(name, this.#form, this.#record.row);
    this.#arrange();
    this.#draft.keep(this.#record.id);
    afterTap(() => {
      const faults = this.#faults(this.#read());
      review(this.#form.controls(), faults, control, this.#form.firstMissing()?.control);
    });
  }

  #entered({ target }: Event): void {
    const control = target as Control;
    const name = this.#form.specOf(control)?.field?.send;
    if (name) this.#lookups.retry(name);
    // The browser's own scrolling stops halfway when the next field is entered before it is over.
    afterTap(() => control.scrollIntoView({ block: 'nearest', behavior: 'instant' }));
  }
}
