// Selects whose options depend on another answer: country, state, city; bank, branch; qualification, stream.
import type { View } from '../../screen/view';
import type { Lookup } from '../choices';
import { fillSelect } from '../controls/controls';
import type { Form } from './form';

interface FieldLookup extends Lookup {
  field: string;
}

export class Lookups {
  readonly #lookups: readonly FieldLookup[];
  #failed = new Set<FieldLookup>();

  constructor(
    private readonly view: View,
    private readonly form: Form,
  ) {
    this.#lookups = form.kind.fields.flatMap(({ send, choices }) =>
      choices && 'dependsOn' in choices ? [{ ...choices, field: send }] : [],
    );
  }

  /** Runs after the form has been filled. Until its list arrives, a select has only the current choice. */
  start(): void {
    for (const lookup of this.#lookups) {
      const select = this.#select(lookup.field);
      if (select) fillSelect(select, []);
      void this.#run(lookup);
    }
  }

  /**
   * Resets the answers that depend on a changed one, even if the form does not show them, unless they were changed
   * together, as when an address is copied.
   */
  changed(names: readonly string[]): void {
    const touched = new Set(names);
    for (const lookup of this.#lookups) {
      const { field, dependsOn } = lookup;
      if (!dependsOn.some((name) => touched.has(name))) continue;
      if (!names.includes(field)) this.form.clear(field);
      touched.add(field);
      const select = this.#select(field);
      if (select) fillSelect(select, []);
      void this.#run(lookup);
    }
  }

  /** Runs when a select is opened: loads its list again if that has failed. */
  retry(name: string): void {
    for (const lookup of this.#failed) if (lookup.field === name) void this.#run(lookup);
  }

  async #run(lookup: FieldLookup): Promise<void> {
    const select = this.#select(lookup.field);
    const answers = this.#answers(lookup);
    this.#failed.delete(lookup);
    if (!select || !answers.every((answer) => Number(answer || 0) !== 0)) return;
    const choices = await lookup.load({ view: this.view }, ...answers);
    if (answers.join() !== this.#answers(lookup).join()) return;
    if (choices) fillSelect(select, choices);
    else this.#failed.add(lookup);
  }

  #answers({ dependsOn }: Lookup): string[] {
    return dependsOn.map((name) => String(this.form.get(name)));
  }

  #select(name: string): HTMLSelectElement | undefined {
    const control = this.form.control(name);
    return control instanceof HTMLSelectElement ? control : undefined;
  }
}
