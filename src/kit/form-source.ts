// Where a form's controls come from: the server's field configuration, or a section's own table.
import { nothing } from 'lit-html';
import type { KitField } from '../contracts/kit';
import type { FormField } from '../lib/validators';
import { find, findAll, type Root } from '../screen/dom';
import type { Markup } from '../screen/view';
import { checkIfFormFieldsExists, isSet } from './configuration';
import { type Control, isBlank, readControl, writeControl } from './controls';
import { dateFault } from './date-field';
import type { Fault } from './faults';
import type { Field, FieldMap } from './field-map';
import { drawField } from './field-renderers';
import { type FieldSpec, hookOf, specOfField, specOfRow } from './field-spec';

export abstract class FormSource {
  /** Where the form stands on the page; set by who draws it. */
  root: Root = document.createDocumentFragment();
  /** The form's dates travel as yyyy-mm-dd, not as they are shown. */
  abstract readonly isoDates: boolean;
  /** Blanks are no answer to a mandatory field. */
  protected abstract readonly trims: boolean;

  constructor(
    readonly fields: FieldMap,
    readonly specs: readonly FieldSpec[],
  ) {}

  protected abstract idOf(field: Field): string | undefined;

  template(): Markup[] {
    return this.specs.map((spec) => drawField(spec));
  }

  controls(): Control[] {
    return findAll('[data-type]', this.root) as HTMLElement[] as Control[];
  }

  /** By the field's name in the request. */
  control(name: string): Control | undefined {
    const field = this.field(name);
    const id = field && this.idOf(field);
    return id ? find<Control>(`#${CSS.escape(id)}`, this.root) : undefined;
  }

  /** Also by its own id, for a control that the request does not know. */
  controlAt(place: string): Control | undefined {
    return this.control(place) ?? this.controls().find(({ id }) => id === place);
  }

  field(name: string): Field | undefined {
    return this.fields.find(({ send }) => send === name);
  }

  /** The field behind a control; nothing for controls that the section does not know. */
  fieldOf(control: Control): Field | undefined {
    return this.fields.find((field) => this.idOf(field) === control.id);
  }

  /** Nothing for a field that the form does not show. */
  get(name: string): string | boolean | undefined {
    const control = this.control(name);
    return control && readControl(control);
  }

  set(name: string, value: string | boolean, text?: string): void {
    const control = this.control(name);
    if (control) writeControl(control, value, text);
  }

  /** In the order of the screen; text areas are never asked for, nor are fields that are skipped. */
  firstMissing(): Control | undefined {
    return findAll<HTMLInputElement>('input.reqrd, select.reqrd', this.root).find(
      (control) => !('skipped' in control.dataset) && isBlank(control, this.trims),
    );
  }

  unreadableDates(): Fault[] {
    return this.specs.flatMap((spec) => {
      const control = spec.kind === 'date' && this.#drawn(spec);
      const text = control && !control.disabled && dateFault(control.value, spec);
      return text ? [{ control, text }] : [];
    });
  }

  /** What the checks read of the text fields that can be changed. */
  texts(): FormField[] {
    return findAll<HTMLInputElement>('input[data-type]:enabled', this.root).map(({ id, value, dataset }) => ({
      id,
      value,
      dataset,
    }));
  }

  /** A field that another answer makes needless takes no input and is not asked for. */
  skip(name: string, needless: boolean): void {
    const control = this.control(name);
    if (!control) return;
    control.toggleAttribute('data-skipped', needless);
    control.disabled = needless || !this.specs.find(({ id }) => id === control.id)?.editable;
  }

  /** Stored answers that are locked stay, and go back, as they came. */
  lockStored(): void {
    for (const spec of this.specs) {
      const control = spec.locked && this.#drawn(spec);
      if (control && !isBlank(control, true)) control.disabled = true;
    }
  }

  #drawn({ id }: FieldSpec): Control | undefined {
    return find<Control>(`#${CSS.escape(id)}`, this.root);
  }
}

export class ConfiguredForm extends FormSource {
  readonly isoDates = true;
  protected readonly trims = false;

  constructor(rows: readonly KitField[], fields: FieldMap) {
    const shown = checkIfFormFieldsExists(rows) ? rows.filter(({ ViewFlag }) => isSet(ViewFlag)) : [];
    super(
      fields,
      shown.flatMap((row) => specOfRow(row, fields) ?? []),
    );
  }

  protected idOf({ id }: Field): string | undefined {
    return id;
  }
}

export class TemplateForm extends FormSource {
  readonly isoDates = false;
  protected readonly trims = true;

  constructor(fields: FieldMap) {
    super(
      fields,
      fields.flatMap((field) => specOfField(field) ?? []),
    );
  }

  protected idOf(field: Field): string {
    return hookOf(field).replace(/_h$/, '');
  }
}

/** One field of a configuration, for screens that place it themselves. */
export function createElement(row: KitField): Markup {
  const spec = specOfRow(row);
  return spec ? drawField(spec) : nothing;
}
