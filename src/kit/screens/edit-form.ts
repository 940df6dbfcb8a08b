// What all forms of records have in common: loading, keeping drafts, saving. What the user has typed is never lost.
import '../kit.css';
import { html } from 'lit-html';
import { vent } from '../../app/events';
import { moveFocus } from '../../app/focus';
import { askWhether, showAlert } from '../../app/notices';
import { onReturn } from '../../app/returning';
import { translateText } from '../../app/translation';
import type { SubjectKey } from '../../config/messages';
import { setVisible } from '../../screen/dom';
import { type Markup, View } from '../../screen/view';
import { asOneChange } from '../../service/wire/attempt';
import { type CallOptions, inBackground, withoutAlerts } from '../../service/wire/frames';
import { showError } from '../../shell/field-error';
import { tryAgain } from '../../shell/try-again';
import type { Control } from '../controls/controls';
import type { FieldSpec } from '../controls/spec';
import type { AnyRecord } from '../field';
import { type DraftSlot, draftSlot } from '../form/drafts';
import { EditedRecord } from '../form/edited-record';
import type { Fault } from '../form/faults';
import type { Answers } from '../form/open-form';
import { showFaults } from '../form/show-fault';
import { afterTap } from '../form/taps';
import type { KindInMode } from '../kind';
import type { Records } from '../records';
import { draftNote, formActions } from './form-parts';

export interface FormOptions {
  kind: KindInMode;
  specs: readonly FieldSpec[];
  /** The records of a list, and the row to edit. Without them, the form loads the person's only record. */
  records?: Records;
  row?: AnyRecord;
  saved?(): void;
  /** `needsReload`: a save may have arrived since the records were loaded. */
  cancelled?(needsReload: boolean): void;
  step?: Step;
}

/** For a form that is a step of somebody's own process: nobody else edits it. */
interface Step {
  draftSlot: DraftSlot;
  saveLabel?: string;
  /** Runs once the user has read that it was saved. */
  next(): void;
  /** Replace the texts that speak of stored details. */
  loading?: string;
  notLoaded?: string;
  /** Always asked on "Cancel", even if nothing was typed. */
  cancelQuestion?: SubjectKey;
}

const deleted = 'Somebody else has deleted this since you opened it. Save again to restore it.';
const taken = 'Something else is already on file here, and it cannot be replaced.';

export abstract class EditForm extends View<FormOptions> {
  protected state: 'new' | 'loading' | 'failed' | 'ready' = 'new';
  protected readonly record: EditedRecord;
  #saving = false;

  constructor(options: FormOptions) {
    super(options);
    const { kind, records, step } = options;
    this.record = new EditedRecord(kind, step?.draftSlot ?? draftSlot(kind.name));
    // A list refreshes its own form.
    if (!records && !step) onReturn(this, () => this.#refresh());
  }

  /** Changes by others are only shown until the user begins to edit the record; the next save compares them. */
  get isInUse(): boolean {
    return this.#saving || this.record.typed.size > 0;
  }

  async #refresh(): Promise<void> {
    const { state } = this;
    if (!['ready', 'failed'].includes(state) || this.isInUse) return;
    const shown = JSON.stringify(this.record.row);
    const isLoaded = await this.fetch({ view: this, ...inBackground });
    if (!isLoaded || this.closed || this.isInUse || this.state !== state) return;
    if (state === 'ready' && JSON.stringify(this.record.row) === shown) return;
    this.state = 'ready';
    this.render();
  }

  protected abstract fields(): Markup;
  /** Shows the record, with the user's changes. */
  protected abstract fill(): void;
  protected abstract changes(): Answers;
  /** Resolves to false if it failed, which has been reported. */
  protected abstract fetch(call: CallOptions): Promise<boolean>;
  abstract focusFirstField(): void;

  /** Resolves to false if there is nothing to save yet, because of a failure that has been reported. */
  protected beforeSave(): Promise<boolean> | undefined {
    return undefined;
  }
  protected abstract faults(): Fault[];
  /** The request, with dates still as dd/mm/yyyy. */
  protected abstract read(): AnyRecord;
  protected toRequest(update: AnyRecord): AnyRecord {
    return update;
  }

  protected abstract onFieldChange(control: Control): void;
  protected onInput(control: Control): void {
    showError(control, '');
    this.keep();
  }
  protected onFocusIn(control: Control): void {
    // Smooth scrolling stops halfway if the user moves on to the next field before it is over.
    afterTap(() => control.scrollIntoView({ block: 'nearest', behavior: 'instant' }));
  }

  override template(): Markup {
    const { kind, step } = this.options;
    const {
      saveLabel = 'Save',
      loading = 'Loading the details …',
      notLoaded = 'The details could not be loaded, so they cannot be changed yet.',
    } = step ?? {};
    if (this.state === 'failed') return tryAgain(notLoaded, () => this.load());
    if (this.state !== 'ready') return html`<p class="empty" role="status">${translateText(loading)}</p>`;
    const on = (act: (control: Control) => void) => (event: Event) => act.call(this, event.target as Control);
    return html`<form
      class="kit-form"
      novalidate
      @submit=${this.#submit}
      @input=${on(this.onInput)}
      @change=${on(this.onFieldChange)}
      @focusin=${on(this.onFocusIn)}
    >
      ${draftNote(() => this.discard())}
      ${this.fields()}
      ${formActions(kind.hooks, saveLabel, () => this.cancel())}
    </form>`;
  }

  protected override onRender(): void {
    if (this.state === 'new') void this.load();
    if (this.state !== 'ready') return;
    this.fill();
    if (this.record.typed.size) this.keep();
    this.#showNote();
  }

  /** A form that is ready already stays visible meanwhile. */
  async load(): Promise<void> {
    const isShown = this.state === 'ready';
    this.state = 'loading';
    if (!isShown) this.render();
    const isLoaded = await this.fetch({ view: this, ...(isShown && withoutAlerts) });
    if (this.closed) return;
    this.state = isLoaded ? 'ready' : 'failed';
    this.render();
    if (isShown) this.#focusSave();
  }

  /** Keeps the unsaved changes as a draft. Returns whether there are any. */
  protected keep(): boolean {
    this.record.keep(this.changes());
    const hasChanges = this.record.typed.size > 0;
    if (!hasChanges) this.#showNote();
    return hasChanges;
  }

  #showNote(): void {
    setVisible('.draft-note', this.record.typed.size > 0, this.el);
  }

  async save(): Promise<void> {
    if (this.state !== 'ready' || this.#saving) return;
    this.#saving = true;
    try {
      const ready = this.beforeSave();
      if (!ready || (await ready)) await asOneChange(() => this.#save());
    } finally {
      this.#saving = false;
    }
  }

  async #save(): Promise<void> {
    if (showFaults(this.faults())) return;
    this.keep();
    if (!this.options.step) {
      const isNew = this.record.id === '0';
      const now = await this.record.refresh();
      if (this.closed) return;
      if (!now) return this.#showNote();
      if (now.isSaved) return this.#onSaved();
      const { typed } = this.record;
      if (now.isNewer || now.isDeleted) await this.refill();
      if (now.isDeleted) return void showAlert({ text: translateText(deleted) });
      const isTaken = this.isTaken(typed);
      // The other answers belong to a document whose number can no longer be entered.
      if (isTaken && isNew) this.discard();
      else if (now.conflicts?.length) return this.showConflicts(now.conflicts);
      if (isTaken) return void showAlert({ text: taken });
      if (this.state !== 'ready' || showFaults(this.faults())) return;
    }
    const saved = await this.record.send(this.toRequest(this.read()));
    if (saved) this.#onSaved(saved.text);
  }

  /** Whether one of these answers cannot be saved, because another one is stored by now and locked. */
  protected isTaken(_typed: Answers): boolean {
    return false;
  }

  /** Shows the record as it is now. */
  protected async refill(): Promise<void> {
    this.render();
    this.#focusSave();
  }

  #focusSave(): void {
    moveFocus(this.find('[type="submit"]'));
  }

  /** The user's changes cover what somebody else has stored in these fields. The next save sends them. */
  protected showConflicts(_fields: readonly string[], onFile = ''): void {
    const text = 'Somebody else has changed this since you opened it. Please check it and save again.';
    showAlert({ text: `${translateText(text)} ${onFile}`.trim() });
  }

  #onSaved(text?: string): void {
    const { saved, step } = this.options;
    this.record.drop();
    showAlert(text ? { text } : 'saveInformation', { callBack: step?.next }, 'success');
    vent.trigger('kit:changed');
    if (this.closed) return;
    this.#showNote();
    for (const control of this.findAll('[aria-invalid]')) showError(control, '');
    if (saved) saved();
    else if (!step) void this.load();
  }

  cancel(): void {
    const { cancelled, step } = this.options;
    const leave = () => {
      const { isUncertain } = this.record;
      this.dropDraft();
      cancelled?.(isUncertain);
    };
    if (step?.cancelQuestion || this.keep()) askWhether(step?.cancelQuestion ?? 'cancelInfo', leave);
    else leave();
  }

  protected dropDraft(): void {
    this.record.drop();
  }

  /** Goes back to the record as it is on file. */
  discard(): void {
    this.dropDraft();
    this.render();
  }

  #submit(event: Event): void {
    event.preventDefault();
    void this.save();
  }
}
