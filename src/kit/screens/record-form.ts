// The form of one record: its fields, their options, and the validation.
import { html } from 'lit-html';
import { moveFocus } from '../../app/focus';
import { translateText } from '../../app/translation';
import type { Markup } from '../../screen/view';
import { showError } from '../../shell/field-error';
import type { Control } from '../controls/controls';
import type { AnyRecord } from '../field';
import { type Fault, faultsOf, firstFault } from '../form/faults';
import { Form } from '../form/form';
import { formAnswers } from '../form/form-draft';
import { Lookups } from '../form/lookups';
import { updateFieldErrors } from '../form/show-fault';
import { afterTap } from '../form/taps';
import { loadLists, loadRecords, type Records } from '../records';
import { EditForm } from './edit-form';
import { noFields } from './no-fields';

export class RecordForm extends EditForm {
  readonly #form = new Form(this.options.kind, this.options.specs);
  readonly #lookups = new Lookups(this, this.#form);
  protected readonly answers = formAnswers(this.#form);
  #lists?: Records['lists'];

  constructor(options: EditForm['options']) {
    super(options);
    this.#form.onChange = (fields) => {
      this.#lookups.changed(fields);
      this.record.keep();
    };
    if (options.records) this.#open(options.records, options.row);
  }

  override template(): Markup {
    return this.options.specs.length ? super.template() : noFields();
  }

  protected fields(): Markup {
    return html`<div id="formItem" class="card form two-columns">${this.#form.template()}</div>`;
  }

  /** Nothing can be saved before the lists and the record are loaded. */
  async load(): Promise<void> {
    const { kind, records, row, specs } = this.options;
    if (!specs.length) return;
    this.state = 'loading';
    this.render();
    const call = { view: this };
    const loaded = records
      ? Object.assign(records, { lists: await loadLists(kind, call) })
      : await loadRecords(kind, call, this.#lists);
    if (this.closed) return;
    if (loaded) this.#open(loaded, records ? row : loaded.rows[0]);
    else this.state = 'failed';
    this.render();
  }

  focusFirstField(): void {
    moveFocus(this.#form.controls().find((control) => !control.disabled));
  }

  #open(records: Records, row?: AnyRecord): void {
    this.record.open(records, row);
    this.#lists = records.lists;
    this.state = records.lists ? 'ready' : 'failed';
  }

  protected fill(): void {
    this.#form.root = this.el;
    this.#form.fillSelects(this.#lists);
    this.#form.open(this.record.row);
  }

  protected override afterFill(): void {
    this.#arrange();
    this.#lookups.start();
  }

  #arrange(): void {
    this.options.kind.arrange?.(this.#form, this.record.row);
    this.#form.drawExtras();
  }

  protected override beforeSave(): Promise<boolean> | undefined {
    return this.options.kind.beforeSave?.();
  }

  protected override dropDraft(): void {
    super.dropDraft();
    this.options.kind.discarded?.(this.#form);
  }

  /** The draft covers what somebody else has stored, so show that beside the fields. */
  protected override showNewer(): void {
    super.showNewer();
    afterTap(() => {
      for (const { send } of this.record.conflicts) {
        const control = this.#form.control(send);
        const stored = control && this.#form.storedText(control);
        if (stored)
          showError(
            control,
            translateText('Now on file: #').replace('#', () => stored),
          );
      }
    });
  }

  protected read(): AnyRecord {
    const update = this.#form.read();
    return this.options.kind.amend?.(update, this.record.row) ?? update;
  }

  protected override toRequest(update: AnyRecord): AnyRecord {
    return this.#form.toRequest(update);
  }

  protected firstFault(): Fault | undefined {
    return firstFault(this.#form, this.read(), this.options.kind.checks);
  }

  protected onFieldChange(control: Control): void {
    const spec = this.#form.specOf(control);
    if (!spec) return;
    const name = spec.field?.send ?? spec.id;
    this.#lookups.changed([name]);
    this.options.kind.changed?.(name, this.#form, this.record.row);
    this.#arrange();
    this.record.keep();
    afterTap(() => {
      const faults = faultsOf(this.#form, this.read(), this.options.kind.checks);
      updateFieldErrors(this.#form.controls(), faults, control, this.#form.firstMissing()?.control);
    });
  }

  protected override onFocusIn(control: Control): void {
    const name = this.#form.specOf(control)?.field?.send;
    if (name) this.#lookups.retry(name);
    // Smooth scrolling stops halfway if the user moves on to the next field before it is over.
    afterTap(() => control.scrollIntoView({ block: 'nearest', behavior: 'instant' }));
  }
}
