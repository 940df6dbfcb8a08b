// The fields of one record on the screen, and their answers. They are described by the server's configuration or by the
// section's own table, depending on the mode. Fields are identified by their name in the request.
import { nothing, render } from 'lit-html';
import { translateText } from '../../app/translation';
import { messages, type SubjectKey } from '../../config/messages';
import type { KitField } from '../../contracts/kit';
import { isId } from '../../lib/ids';
import type { FormField } from '../../lib/validators';
import { find, findAll, type Root } from '../../screen/dom';
import type { Markup } from '../../screen/view';
import { showError } from '../../shell/field-error';
import { initialChoices, type Lists } from '../choices';
import { checkIfFormFieldsExists, isSectionShown } from '../configuration';
import { type Control, fillSelect, isBlank, readControl, writeControl } from '../controls/controls';
import { noteOn, parseInput } from '../controls/input-formats';
import { drawField } from '../controls/renderers';
import { type FieldSpec, specsOfFields, specsOfRows } from '../controls/spec';
import { formatDate, parseDate, toIsoDate } from '../dates';
import { type AnyRecord, type Field, kindOf } from '../field';
import type { KindInMode } from '../kind';
import { isMasked } from './compare';
import type { Answer, Answers, OpenForm, Value } from './open-form';
import { emptyValueOf, isMissing, shownValue } from './values';

/** `rows` are those of one section in the configuration; fixed forms have none. */
export function specsOf({ mode, fields }: KindInMode, rows: readonly KitField[] = []): FieldSpec[] {
  if (mode !== 'configured') return specsOfFields(fields);
  if (!checkIfFormFieldsExists(rows)) return [];
  return specsOfRows(rows, fields).filter(({ field }) => !field?.needs || isSectionShown(field.needs));
}

export class Form implements OpenForm {
  /** The element that contains the form; set by the view that draws it. */
  root: Root = document.createDocumentFragment();
  /** Called with the fields that a rule of the section has changed. */
  onChange: (fields: readonly string[]) => void = () => {};
  #lists: Lists = () => [];
  #row: AnyRecord = {};
  /** The record with what rules have set in fields without a control. Unchanged answers are sent back from here. */
  #loaded: AnyRecord = {};
  /** Whether there is no record yet. */
  isNew = true;
  /** The answers as they were filled in. Unchanged ones are sent back exactly as they were loaded. */
  #initial = new Map<Control, Value>();
  #locked = new Set<Control>();
  #revealed = new Set<Control>();

  constructor(
    readonly kind: Pick<KindInMode, 'name' | 'mode' | 'fields' | 'messages'>,
    readonly specs: readonly FieldSpec[],
  ) {}

  template(): Markup[] {
    return this.specs.map((spec) => drawField(spec));
  }

  /** Fills the selects whose options do not depend on other answers. */
  fillSelects(lists: Lists = () => []): void {
    this.#lists = lists;
    for (const { send, choices: from, mandatory } of this.kind.fields) {
      const select = this.control(send);
      const choices = initialChoices(lists, from);
      if (!choices || !(select instanceof HTMLSelectElement)) continue;
      fillSelect(select, choices);
      // A list without entries must not keep the record from being saved.
      if (lists.isComplete && !choices.length && mandatory !== 'always') this.skip(send, true);
    }
  }

  /** A country may be hidden by the company, but a changed one empties the state, on which the city depends. */
  showNeeded(): void {
    for (const { id, field, onlyUntilStored } of this.specs) {
      const control = onlyUntilStored && this.controlAt(id);
      if (field && control && isBlank(control)) this.show(field.send, true);
    }
  }

  /** Fills the form with a record, or empties it. */
  open(row: AnyRecord = {}): void {
    this.#row = row;
    this.#loaded = { ...row };
    this.isNew = !Object.keys(row).length;
    this.#locked.clear();
    this.#revealed.clear();
    this.#initial.clear();
    for (const spec of this.specs) {
      if (spec.field) this.#write(spec.field, row);
      else this.#showOnly(spec, row);
    }
    for (const spec of this.specs) {
      const control = this.controlAt(spec.id);
      if (!control) continue;
      this.#initial.set(control, readControl(control));
      if (spec.onlyUntilStored && spec.field) this.show(spec.field.send, isBlank(control));
      if (!spec.locked || isBlank(control)) continue;
      this.#locked.add(control);
      control.disabled = true;
    }
  }

  controls(): Control[] {
    return findAll('[data-type]:is(input, select, textarea)', this.root) as HTMLElement[] as Control[];
  }

  control(name: string): Control | undefined {
    const control = this.#findControl(name);
    return control && this.isShown(control) ? control : undefined;
  }

  /** Finds a control by its id, even if the request has no such field. */
  controlAt(id: string): Control | undefined {
    return find<Control>(`[data-type]#${CSS.escape(id)}`, this.root);
  }

  specOf({ id }: Control): FieldSpec | undefined {
    return this.specs.find((spec) => spec.id === id);
  }

  field(name: string): Field | undefined {
    return this.kind.fields.find(({ send, value }) => send === name && value === undefined);
  }

  isLocked(control: Control): boolean {
    return this.#locked.has(control);
  }

  /** Whether the form only has the mask of a number. Saving that would replace the number itself. */
  needsUnlocking(control: Control): boolean {
    const { locked } = this.specOf(control)?.field ?? {};
    return locked === 'ifConfigured' && this.isLocked(control) && !this.#revealed.has(control);
  }

  isEditable(control: Control): boolean {
    return !control.disabled && this.isShown(control);
  }

  isChanged(control: Control): boolean {
    return readControl(control) !== this.#initial.get(control);
  }

  /** The stored answer as text. */
  storedText(control: Control): string {
    const value = this.#initial.get(control) ?? '';
    if (typeof value === 'boolean') return translateText(value ? 'Yes' : 'No');
    if (!(control instanceof HTMLSelectElement)) return value;
    if (!isId(value)) return '';
    // The select may have the options of another country by now.
    const { text = '' } = this.specOf(control)?.field ?? {};
    return this.#row[text] || [...control.options].find((option) => option.value === value)?.text || '';
  }

  get(name: string): Value {
    const field = this.field(name);
    if (!field) return '';
    const control = this.#findControl(name);
    if (!control || !this.isChanged(control)) return this.#stored(field);
    const value = readControl(control);
    // Only the server can change a locked answer, by revealing it. It is sent back as the server wrote it.
    if (typeof value === 'boolean' || this.isLocked(control)) return value;
    const date = kindOf(field) === 'date' && parseDate(value);
    if (date) return formatDate(date);
    const spec = this.specOf(control);
    return (spec ? parseInput(value, spec, this.countryOf(field)) : value) || emptyValueOf(field);
  }

  /**
   * What the user has typed, even if it is invalid, and what rules have set. A changed answer brings those that it
   * depends on, because a city means nothing in another country.
   */
  changes(): Answers {
    const changes: Answers = new Map();
    const add = (name: string) => {
      const field = this.field(name);
      if (!field || changes.has(name)) return;
      changes.set(name, this.#answerOf(field));
      if (field.choices && 'dependsOn' in field.choices) field.choices.dependsOn.forEach(add);
    };
    const changed = this.kind.fields.filter((field) => this.#hasChanged(field));
    // A box such as "same as" is not saved, only what it has changed.
    if (changed.some(({ formOnly, kind }) => !formOnly || kind !== 'tick'))
      for (const { send } of changed) add(send);
    return changes;
  }

  #hasChanged(field: Field): boolean {
    const control = this.#findControl(field.send);
    // The lock may be showing the answer in full.
    if (control) return this.isChanged(control) && !this.isLocked(control);
    return shownValue(field, this.#loaded) !== shownValue(field, this.#row);
  }

  #answerOf(field: Field): Answer {
    const control = this.#findControl(field.send);
    if (!control)
      return { value: shownValue(field, this.#loaded), text: field.text && this.#loaded[field.text] };
    const isSelect = control instanceof HTMLSelectElement;
    return { value: this.get(field.send), text: isSelect ? control.selectedOptions[0]?.text : control.value };
  }

  /** Repeats changes after `open`, perhaps in a newer version of the record. */
  restore(changes: Answers): void {
    for (const [name, { value, text }] of changes) {
      const [field, control] = [this.field(name), this.#findControl(name)];
      if (!control && field) {
        this.#loaded[field.read ?? name] = value;
        if (field.text) this.#loaded[field.text] = text;
      } else if (control && !this.isLocked(control)) {
        const isTyped = typeof value === 'string' && !(control instanceof HTMLSelectElement);
        writeControl(control, isTyped ? (text ?? value) : value, text);
      }
    }
  }

  /** A question that the form does not ask must not be sent as "no". */
  #stored(field: Field): Value {
    const { send, read = send, hiddenValue } = field;
    const control = this.#findControl(send);
    const isAsked = !!control || !isMissing(this.#loaded[read]);
    if (!isAsked && hiddenValue !== undefined) return hiddenValue;
    const value = shownValue(field, this.#loaded);
    // The form does not ask for this number, so it cannot be entered again. Free text may look like a mask.
    const isMask = !control && !!field.content && isMasked(String(value));
    return (!isMask && value) || emptyValueOf(field);
  }

  chosen(name: string): AnyRecord | undefined {
    const choices = this.field(name)?.choices;
    if (!choices || !('value' in choices)) return undefined;
    return this.#lists(choices).find((row) => String(row[choices.value]) === this.get(name));
  }

  /** The name or code of the country that a phone number belongs to. */
  countryOf(field?: Field): string | undefined {
    const { country } = field ?? {};
    return typeof country === 'string' ? this.chosen(country)?.Description : country?.(this);
  }

  set(name: string, value: Value, text?: string): void {
    const field = this.field(name);
    if (!field) return;
    const { read = name } = field;
    this.#apply({ [read]: value, ...(field.text && text !== undefined && { [field.text]: text }) }, [field]);
  }

  fill(answers: AnyRecord): void {
    this.#apply(
      answers,
      this.kind.fields.filter(({ send, read = send, value }) => value === undefined && read in answers),
    );
  }

  /** Empties the answer, whether the form shows the field or not. */
  clear(name: string): void {
    const field = this.field(name);
    if (!field) return;
    if (this.#findControl(name)) this.#write(field, {});
    else delete this.#loaded[field.read ?? name];
  }

  show(name: string, shown: boolean): void {
    this.#fieldElement(name)?.toggleAttribute('hidden', !shown);
  }

  skip(name: string, needless: boolean): void {
    const spec = this.specs.find(({ field }) => field?.send === name);
    const control = spec && this.controlAt(spec.id);
    if (!control) return;
    control.disabled = needless || !spec.editable || this.isLocked(control);
    if (needless) showError(control, '');
  }

  reveal(name: string, text?: string): void {
    const control = this.control(name);
    if (!control) return;
    writeControl(control, text ?? this.#initial.get(control) ?? '');
    if (text === undefined) this.#revealed.delete(control);
    else this.#revealed.add(control);
    showError(control, '');
  }

  /** The request, with dates still as dd/mm/yyyy. */
  read<Update extends object>(): Update {
    const entries = this.kind.fields
      .filter(({ formOnly }) => !formOnly)
      .map(({ send, value }) => [
        send,
        value === undefined ? this.get(send) : typeof value === 'string' ? value : value(),
      ]);
    return Object.fromEntries(entries);
  }

  /** Configured forms send dates as yyyy-mm-dd. */
  toRequest<Update extends object>(update: Update): Update {
    if (this.kind.mode !== 'configured') return update;
    const dates = new Set(
      this.kind.fields.filter((field) => kindOf(field) === 'date').map(({ send }) => send),
    );
    const entries = Object.entries(update).map(([name, value]) => [
      name,
      dates.has(name) ? toIsoDate(String(value)) : value,
    ]);
    return Object.fromEntries(entries) as Update;
  }

  /** The text of a message for this field. */
  messageFor(message: SubjectKey, place?: HTMLElement): string {
    const spec = this.specs.find(({ id }) => id === (place?.dataset.field ?? place?.id));
    const own = spec && this.kind.messages?.[message];
    return own ? own(translateText(spec.label)) : translateText(messages.subject[message]);
  }

  /** A photo may be on file with its address only. */
  isBlank({ id, field }: FieldSpec): boolean {
    const control = this.controlAt(id);
    if (control) return isBlank(control);
    return !field || !(this.get(field.send) || (field.text && this.#loaded[field.text]));
  }

  /** The people's names that the user has typed, for `lettersFirst`. */
  changedNames(): FormField[] {
    return this.specs.flatMap(({ id, inputHints }) => {
      const control = inputHints.isName ? this.controlAt(id) : undefined;
      if (!control || !this.isEditable(control) || !this.isChanged(control)) return [];
      return [{ id, value: control.value, dataset: control.dataset }];
    });
  }

  drawExtras(): void {
    for (const { id, field } of this.specs) {
      const place = field?.extra && find(`[data-field="${CSS.escape(id)}"] > .beside`, this.root);
      if (place) render(field?.extra?.(this, this.#loaded) ?? nothing, place);
    }
  }

  /** Shows what to know about the answers that are being typed. */
  showNotes(): void {
    for (const place of findAll('.stored-as', this.root)) {
      const spec = this.specs.find(({ id }) => id === place.parentElement?.dataset.field);
      const control = spec && this.controlAt(spec.id);
      if (!control) continue;
      const isTyped = this.isChanged(control);
      render(isTyped ? noteOn(control.value, spec, this.countryOf(spec.field)) : '', place);
    }
  }

  #apply(answers: AnyRecord, fields: readonly Field[]): void {
    const open = fields.filter(({ send }) => {
      const control = this.control(send);
      return !control || !this.isLocked(control);
    });
    for (const field of open) {
      const { read = field.send, text } = field;
      this.#write(field, answers);
      const place = this.#fieldElement(field.send);
      if (place) showError(place, '');
      if (this.#findControl(field.send)) continue;
      this.#loaded[read] = answers[read];
      if (text && text in answers) this.#loaded[text] = answers[text];
    }
    this.onChange(open.map(({ send }) => send));
  }

  #write(field: Field, row: AnyRecord): void {
    const control = this.#findControl(field.send);
    if (control) writeControl(control, shownValue(field, row), field.text && String(row[field.text] ?? ''));
  }

  /** Fields that only the company's configuration knows are not in the request, so nothing can be entered there. */
  #showOnly({ id, kind }: FieldSpec, row: AnyRecord): void {
    const control = this.controlAt(id);
    if (!control) return;
    control.disabled = true;
    // A select has no options, and its record only an id.
    if (kind === 'ddl') return;
    const shownAs = kind === 'chk' ? 'tick' : kind === 'date' ? 'date' : 'text';
    writeControl(control, shownValue({ send: id, kind: shownAs }, row));
  }

  #findControl(name: string): Control | undefined {
    const spec = this.specs.find(({ field }) => field?.send === name);
    return spec && this.controlAt(spec.id);
  }

  #fieldElement(name: string): HTMLElement | undefined {
    const spec = this.specs.find(({ field }) => field?.send === name);
    return spec && find(`[data-field="${CSS.escape(spec.id)}"]`, this.root);
  }

  isShown(element: HTMLElement): boolean {
    return !element.closest<HTMLElement>('[data-field]')?.hidden;
  }
}
