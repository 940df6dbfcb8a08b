// Selects whose choices follow from another answer: country, state, city; bank, branch; qualification, stream.
import type { View } from '../screen/view';
import { type Choice, emptySelect, fillSelect } from './controls';
import type { FormSource } from './form-source';

export interface Lookup {
  /** The field whose choices are looked up, and the answers that they follow from; names of the request. */
  field: string;
  from: readonly string[];
  /** Nothing once a failure has been told, or when the form has been closed. */
  choices(view: View, ...answers: string[]): Promise<readonly Choice[] | undefined>;
  /** What an empty list says. */
  first?: string;
}

/** The look-ups of one form on the screen. */
export class LookupChain {
  #failed = new Set<Lookup>();

  /** `loaded` holds the answers that the form does not show. */
  constructor(
    private readonly view: View,
    private readonly lookups: readonly Lookup[],
    private readonly form: FormSource,
    private readonly loaded: Record<string, unknown>,
  ) {}

  /** After the form has been filled: of every list only the choice is left, until the new one arrives. */
  start(): void {
    for (const lookup of this.lookups) {
      const select = this.#select(lookup.field);
      if (select) fillSelect(select, [], lookup.first);
      void this.#run(lookup);
    }
  }

  /** What hangs on a changed answer is reset at once, also where the form does not show it. */
  changed(name: string): void {
    for (const lookup of this.lookups) {
      if (!lookup.from.includes(name)) continue;
      const select = this.#select(lookup.field);
      if (select) emptySelect(select, lookup.first);
      else delete this.loaded[this.#loadedName(lookup.field)];
      this.changed(lookup.field);
      void this.#run(lookup);
    }
  }

  /** A list that could not be fetched is asked for again when its select is opened. */
  retry(name: string): void {
    for (const lookup of this.#failed) if (lookup.field === name) void this.#run(lookup);
  }

  async #run(lookup: Lookup): Promise<void> {
    const select = this.#select(lookup.field);
    const answers = this.#answers(lookup);
    this.#failed.delete(lookup);
    if (!select || !answers.every((answer) => Number(answer || 0) !== 0)) return;
    const choices = await lookup.choices(this.view, ...answers);
    if (answers.join() !== this.#answers(lookup).join()) return;
    if (choices) fillSelect(select, choices, lookup.first);
    else this.#failed.add(lookup);
  }

  #answers({ from }: Lookup): string[] {
    return from.map((name) => String(this.form.get(name) ?? this.loaded[this.#loadedName(name)] ?? ''));
  }

  #loadedName(name: string): string {
    return this.form.field(name)?.read ?? name;
  }

  #select(name: string): HTMLSelectElement | undefined {
    const control = this.form.control(name);
    return control instanceof HTMLSelectElement ? control : undefined;
  }
}
