// What all forms of records have in common: loading, keeping drafts, saving. What the user has typed is never lost.
import '../kit.css';
import { html } from 'lit-html';
import { vent } from '../../app/events';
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
import { type DraftSlot, draftSlot } from '../form/drafts';
import { EditedRecord } from '../form/edited-record';
import type { Fault } from '../form/faults';
import { type Answers, FormDraft, type Typed } from '../form/form-draft';
import { showFault } from '../form/show-fault';
import type { KindInMode } from '../kind';
import type { Records } from '../records';
import type { SaveResult } from '../save-result';
import { draftNote, formActions } from './form-parts';

export interface FormOptions {
  kind: KindInMode;
  specs: readonly FieldSpec[];
  /** The records of a list, and the row to edit. Without them, the form loads the person's only record. */
  records?: Records;
  row?: AnyRecord;
  saved?(): void;
  /** `needsReload`: something has been saved since the records were loaded. */
  cancelled?(needsReload: boolean): void;
  /**
   * For a form that is a step of a longer process: where its draft is kept, the text of the button, and what comes
   * next.
   */
  draftSlot?: DraftSlot;
  saveLabel?: string;
  next?(): void;
  /** Replace the texts that speak of stored details. */
  loading?: string;
  notLoaded?: string;
  /** Always asked on "Cancel", even if nothing was typed. */
  cancelQuestion?: SubjectKey;
}

export abstract class EditForm extends View<FormOptions> {
  protected state: 'new' | 'loading' | 'failed' | 'ready' = 'new';
  protected readonly draft: FormDraft;
  protected readonly record: EditedRecord;
  #saving = false;

  constructor(options: FormOptions) {
    super(options);
    const { kind, draftSlot: slot = draftSlot(kind.name) } = options;
    const answers = { read: () => this.answers.read(), write: (typed: Typed) => this.answers.write(typed) };
    this.draft = new FormDraft(answers, slot);
    this.record = new EditedRecord(kind, this.draft);
  }

  protected abstract readonly answers: Answers;
  protected abstract fields(): Markup;
  protected abstract fill(): void;
  /** Runs after the draft has been restored. */
  protected afterFill(): void {}
  abstract load(): Promise<void>;
  abstract focusFirstField(): void;

  /** Resolves to false if there is nothing to save yet, because of a failure that has been reported. */
  protected beforeSave(): Promise<boolean> | undefined {
    return undefined;
  }
  protected abstract firstFault(): Fault | undefined;
  /** The request, with dates still as dd/mm/yyyy. */
  protected abstract read(): AnyRecord;
  protected toRequest(update: AnyRecord): AnyRecord {
    return update;
  }

  protected abstract onFieldChange(control: Control): void;
  protected onInput(control: Control): void {
    showError(control, '');
    this.record.keep();
  }
  protected onFocusIn(_control: Control): void {}

  override template(): Markup {
    const {
      kind,
      saveLabel = 'Save',
      loading = 'Loading the details …',
      notLoaded = 'The details could not be loaded, so they cannot be changed yet.',
    } = this.options;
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
      ${draftNote(() => this.discard(), this.record.isDeleted)}
      ${this.fields()}
      ${formActions(kind.hooks, saveLabel, () => this.cancel())}
    </form>`;
  }

  protected override onRender(): void {
    if (this.state === 'new') void this.load();
    if (this.state !== 'ready') return;
    this.fill();
    this.draft.startFrom();
    const isTyped = this.record.restore();
    setVisible('.draft-note', isTyped || this.record.isDeleted, this.el);
    this.afterFill();
  }

  async save(): Promise<void> {
    if (this.state !== 'ready' || this.#saving) return;
    this.#saving = true;
    try {
      await this.#save();
    } finally {
      this.#saving = false;
    }
  }

  async #save(): Promise<void> {
    const ready = this.beforeSave();
    if (ready && (!(await ready) || this.closed)) return;
    const fault = this.firstFault();
    if (fault) return showFault(fault.text, fault.control);
    const update = this.read();
    const typed = this.draft.read();
    // Nobody else edits the steps of somebody's own process.
    const isShared = !this.options.draftSlot;
    if (isShared && this.record.mayBeOutdated && !(await this.record.checkForConflicts(update))) {
      return this.#reportConflict();
    }
    const result = await this.record.save(this.toRequest(update));
    if (result) this.#showResult(result, typed);
  }

  /** The user's changes are kept, on top of the record as it is now. */
  #reportConflict(): void {
    if (!this.closed) this.showNewer();
    const text = this.record.isDeleted
      ? 'Somebody else has deleted this since you opened it. Save again to restore it.'
      : 'Somebody else has changed this since you opened it. Please check it and save again.';
    showAlert({ text: translateText(text) });
  }

  protected showNewer(): void {
    this.render();
  }

  #showResult({ done, reason }: SaveResult, typed: Typed): void {
    if (!done) {
      showAlert(reason ? { text: reason } : 'saveInformationFail', {}, 'error');
      return;
    }
    this.draft.drop();
    showAlert(reason ? { text: reason } : 'saveInformation', { callBack: this.options.next }, 'success');
    vent.trigger('kit:changed');
    if (this.closed) return;
    this.draft.startFrom(typed);
    setVisible('.draft-note', false, this.el);
    for (const control of this.findAll('[aria-invalid]')) showError(control, '');
    this.options.saved?.();
  }

  cancel(): void {
    const { cancelQuestion, cancelled } = this.options;
    const leave = () => {
      this.dropDraft();
      cancelled?.(this.record.needsReload);
    };
    if (cancelQuestion || this.record.keep()) askWhether(cancelQuestion ?? 'cancelInfo', leave);
    else leave();
  }

  protected dropDraft(): void {
    this.draft.drop();
  }

  /** Goes back to the record as it was loaded. */
  discard(): void {
    this.dropDraft();
    this.record.forget();
    this.render();
  }

  #submit(event: Event): void {
    event.preventDefault();
    void this.save();
  }
}
