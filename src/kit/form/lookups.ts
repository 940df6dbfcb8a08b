// Selects whose options depend on another answer: country, state, city; bank, branch; qualification, stream.
import { translateText } from '../../app/translation';
import { isId } from '../../lib/ids';
import type { View } from '../../screen/view';
import { type CallOptions, inBackground } from '../../service/wire/frames';
import { showError } from '../../shell/field-error';
import type { Lookup } from '../choices';
import { fillSelect } from '../controls/controls';
import type { Form } from './form';

interface FieldLookup extends Lookup {
  field: string;
}

/** The first option is "Select". */
const isEmptyList = ({ options }: HTMLSelectElement): boolean => options.length < 2;

export class Lookups {
  readonly #lookups: readonly FieldLookup[];
  #failed = new Set<FieldLookup>();
  /** The answers for which the service has no options. Known at once when the form is filled again. */
  #empty = new Map<FieldLookup, string>();
  /** The latest request of each list that has no answer yet. */
  #loading = new Map<FieldLookup, Promise<void>>();
  /** What has been typed in selects before their lists arrived. Browsers would ignore it. */
  #typed = new Map<FieldLookup, string>();

  constructor(
    private readonly view: View,
    private readonly form: Form,
  ) {
    view.el.addEventListener('keydown', this.#rememberKey);
    this.#lookups = form.kind.fields.flatMap(({ send, choices }) =>
      choices && 'dependsOn' in choices ? [{ ...choices, field: send }] : [],
    );
  }

  /** Runs after the form has been filled. Until its list arrives, a select has only the current choice. */
  start(): void {
    this.#reload(this.#lookups);
  }

  /**
   * Resets the answers that depend on a changed one, even if the form does not show them, unless they were changed
   * together, as when an address is copied.
   */
  changed(names: readonly string[]): void {
    const dependents = this.#dependentsOf(names);
    for (const { field } of dependents) if (!names.includes(field)) this.form.clear(field);
    this.#reload(dependents);
  }

  #rememberKey = ({ target, key, ctrlKey, metaKey }: KeyboardEvent): void => {
    const lookup = this.#lookups.find(({ field }) => this.#select(field) === target);
    const isText = key.length === 1 && !ctrlKey && !metaKey;
    if (!lookup || !isText || !this.#loading.size || !isEmptyList(target as HTMLSelectElement)) return;
    this.#typed.set(lookup, (this.#typed.get(lookup) ?? '') + key.toLowerCase());
  };

  #chooseTyped(lookup: FieldLookup, select: HTMLSelectElement): void {
    const typed = this.#typed.get(lookup);
    const choice =
      typed && [...select.options].slice(1).find(({ label }) => label.toLowerCase().startsWith(typed));
    if (!choice) return;
    select.value = choice.value;
    select.dispatchEvent(new Event('change', { bubbles: true }));
  }

  /** Runs when a select is opened: loads its list again if that has failed. The user has been told the first time. */
  retry(name: string): void {
    for (const lookup of this.#failed) if (lookup.field === name) this.#load(lookup, inBackground);
  }

  /** Resolves once the lists of these selects are there. Undefined if they are already. */
  loadingFor(selects: readonly (HTMLElement | undefined)[]): Promise<unknown> | undefined {
    const loading = [...this.#loading].filter(([{ field }]) => selects.includes(this.#select(field)));
    // The next list may depend on what was typed before this one arrived.
    const next = () => this.loadingFor(selects);
    return loading.length ? Promise.all(loading.map(([, list]) => list)).then(next) : undefined;
  }

  /** Includes those that depend on other dependents. */
  #dependentsOf(names: readonly string[]): FieldLookup[] {
    const direct = this.#lookups.filter(({ dependsOn }) => dependsOn.some((name) => names.includes(name)));
    const others = direct.length ? this.#dependentsOf(direct.map(({ field }) => field)) : [];
    return [...new Set([...direct, ...others])];
  }

  #reload(lookups: readonly FieldLookup[]): void {
    this.form.showNeeded();
    for (const lookup of lookups) {
      const select = this.#select(lookup.field);
      if (select) fillSelect(select, []);
      this.#forgetFailure(lookup);
    }
    for (const lookup of lookups) this.#load(lookup);
    this.#skipUnanswerable();
  }

  #load(lookup: FieldLookup, call?: CallOptions): void {
    const loading = this.#run(lookup, call).finally(() => {
      if (this.#loading.get(lookup) === loading) this.#loading.delete(lookup);
      if (!this.#loading.size) this.#typed.clear();
    });
    this.#loading.set(lookup, loading);
  }

  async #run(lookup: FieldLookup, call?: CallOptions): Promise<void> {
    const select = this.#select(lookup.field);
    const answers = this.#answers(lookup);
    if (!select || !answers.every(isId)) return;
    fillSelect(select, [], 'Loading the list …');
    // A loader would take the focus from people who are typing "Kerala": only the first letter would count.
    const choices = await lookup.load({ view: this.view, loader: false, ...call }, ...answers);
    if (answers.join() !== this.#answers(lookup).join()) return;
    if (!choices) {
      fillSelect(select, []);
      this.#failed.add(lookup);
      return showError(select, translateText('The list could not be loaded.'));
    }
    this.#forgetFailure(lookup);
    fillSelect(select, choices);
    if (isEmptyList(select)) this.#empty.set(lookup, answers.join());
    else this.#empty.delete(lookup);
    this.#skipUnanswerable();
    this.#chooseTyped(lookup, select);
  }

  #forgetFailure(lookup: FieldLookup): void {
    const select = this.#failed.delete(lookup) && this.#select(lookup.field);
    if (select) showError(select, '');
  }

  #skipUnanswerable(): void {
    for (const { field } of this.#lookups) this.form.skip(field, this.#isUnanswerable(field));
  }

  /** Whether there is nothing to choose for a field, or for one that it depends on. */
  #isUnanswerable(name: string): boolean {
    if (isId(this.form.get(name))) return false;
    const control = this.form.control(name);
    if (!control || !this.form.specOf(control)?.editable) return true;
    const lookup = this.#lookups.find(({ field }) => field === name);
    if (!lookup) return control.disabled;
    const isEmpty = this.#empty.get(lookup) === this.#answers(lookup).join();
    return isEmpty || lookup.dependsOn.some((above) => this.#isUnanswerable(above));
  }

  #answers({ dependsOn }: Lookup): string[] {
    return dependsOn.map((name) => String(this.form.get(name)));
  }

  #select(name: string): HTMLSelectElement | undefined {
    const control = this.form.control(name);
    return control instanceof HTMLSelectElement ? control : undefined;
  }
}
