// The form of one record: its fields, their options, and the validation.
import { html } from 'lit-html';
import { moveFocus } from '../../app/focus';
import { translateText } from '../../app/translation';
import type { Markup } from '../../screen/view';
import { asOneChange } from '../../service/wire/attempt';
import type { CallOptions } from '../../service/wire/frames';
import { showError } from '../../shell/field-error';
import type { Control } from '../controls/controls';
import type { AnyRecord } from '../field';
import { fitsMask } from '../form/compare';
import { type Fault, faultsOf } from '../form/faults';
import { Form } from '../form/form';
import { Lookups } from '../form/lookups';
import type { Answers } from '../form/open-form';
import { checkField } from '../form/show-fault';
import { afterTap } from '../form/taps';
import { loadLists, loadRecords, type Records } from '../records';
import { EditForm } from './edit-form';
import { noFields } from './no-fields';

/**
 * Supplies what `EditForm` needs to load, fill, check and send one record. `Form` holds the
 * controls and their answers, `Lookups` loads the lists that depend on other answers, and `kind`
 * adds rules of its own.
 */
export class RecordForm extends EditForm {
  /**
   * The initialisers run only after `super(options)` has returned, and in this order, because
   * `#lookups` is given `#form`.
   */
  readonly #form = new Form(this.options.kind, this.options.specs);
  readonly #lookups = new Lookups(this, this.#form);
  #lists?: Records['lists'];

  constructor(options: EditForm['options']) {
    super(options);
    this.#form.onChange = (fields) => {
      this.#lookups.changed(fields);
      this.keep();
    };
    // Records passed in by the caller are opened without a request. If their lists are missing,
    // the form starts as failed and offers to load again.
    const { records, row } = options;
    if (!records) return;
    this.record.open(records, row);
    this.#lists = records.lists;
    this.state = records.lists ? 'ready' : 'failed';
  }

  override template(): Markup {
    return this.options.specs.length ? super.template() : noFields();
  }

  protected fields(): Markup {
    return html`<div id="formItem" class="card form two-columns">${this.#form.template()}</div>`;
  }

  override async load(): Promise<void> {
    if (this.options.specs.length) await super.load();
  }

  /** Nothing can be saved before the lists and the record are loaded. */
  protected async fetch(call: CallOptions): Promise<boolean> {
    // With given records only the lists are loaded, and they are written into the same object, so
    // whoever shares it has them too. Otherwise the first row is taken, and lists that were loaded
    // before are handed on.
    const { kind, records, row } = this.options;
    const loaded = records
      ? Object.assign(records, { lists: await loadLists(kind, call) })
      : await loadRecords(kind, call, this.#lists);
    // The form may have been closed while the request was running.
    if (!loaded || this.closed) return false;
    this.#lists = loaded.lists;
    this.record.open(loaded, records ? row : loaded.rows[0]);
    return !!loaded.lists;
  }

  focusFirstField(): void {
    moveFocus(this.#form.controls().find((control) => !control.disabled));
  }

  protected fill(): void {
    // The order matters: selects need their options before they can take a value, the draft goes
    // on top of the stored row, and the lookups start from the answers that result.
    this.#form.root = this.el;
    this.#form.fillSelects(this.#lists);
    this.#form.open(this.record.row);
    this.#form.restore(this.record.typed);
    this.#arrange();
    this.#lookups.start();
  }

  protected changes(): Answers {
    return this.#form.changes();
  }

  #arrange(): void {
    // Runs after filling and after each change of a field, so `arrange` must bear being repeated.
    this.options.kind.arrange?.(this.#form, this.record.row);
    this.#form.drawExtras();
    this.#form.showNotes();
  }

  protected override onInput(control: Control): void {
    super.onInput(control);
    this.#form.showNotes();
  }

  /** Only a list that has arrived tells whether there is anything to choose: some countries have no states. */
  protected override beforeSave(): Promise<boolean> | undefined {
    const { beforeSave = () => undefined } = this.options.kind;
    // Waits only if the list of a missing answer is still loading. The kind's own check comes
    // after that, and `?? true` lets the save go on if it returns nothing.
    const missing = this.faults().filter(({ isMissing }) => isMissing);
    const lists = this.#lookups.loadingFor(missing.map(({ control }) => control));
    return lists ? asOneChange(() => lists).then(() => beforeSave() ?? true) : beforeSave();
  }

  protected override dropDraft(): void {
    super.dropDraft();
    this.options.kind.discarded?.(this.#form);
  }

  protected override isTaken(typed: Answers): boolean {
    // A typed answer is refused if its field is locked by now and the mask does not fit it, as
    // with "Tara" and "M***".
    return [...typed].some(([name, { value }]) => {
      const control = this.#form.control(name);
      return control && this.#form.isLocked(control) && !fitsMask(control.value, String(value));
    });
  }

  protected override showConflicts(fields: readonly string[]): void {
    super.showConflicts(fields);
    const controls = fields.flatMap((name) => this.#form.control(name) ?? []);
    moveFocus(controls[0]);
    afterTap(() => {
      for (const control of controls) {
        const stored = this.#form.storedText(control) || '–';
        // The replacement is a function because a string would have patterns such as `$&`
        // interpreted, and the stored text may contain them.
        showError(
          control,
          translateText('Now on file: #').replace('#', () => stored),
        );
      }
    });
  }

  protected read(): AnyRecord {
    const update = this.#form.read();
    // `amend` may return another update or nothing; in the latter case the one that was read is
    // used.
    return this.options.kind.amend?.(update, this.record.row) ?? update;
  }

  protected override toRequest(update: AnyRecord): AnyRecord {
    return this.#form.toRequest(update);
  }

  protected faults(): Fault[] {
    return faultsOf(this.#form, this.read(), this.options.kind.checks);
  }

  protected onFieldChange(control: Control): void {
    const spec = this.#form.specOf(control);
    if (!spec) return;
    const name = spec.field?.send ?? spec.id;
    // Dependent answers are reset before the kind's rule runs, so what the rule fills in is not
    // wiped out. The draft is kept after both, and the check comes last, when all answers are
    // settled.
    this.#lookups.changed([name]);
    this.options.kind.changed?.(name, this.#form, this.record.row);
    this.#arrange();
    this.keep();
    checkField(this.#form, control, () => this.read(), this.options.kind.checks);
  }

  protected override onFocusIn(control: Control): void {
    const name = this.#form.specOf(control)?.field?.send;
    // A list that failed gets another chance when the user enters its field.
    if (name) this.#lookups.retry(name);
    super.onFocusIn(control);
  }
}
