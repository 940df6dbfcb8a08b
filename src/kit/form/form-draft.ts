// The unsaved changes of a form: kept as a draft, and restored when the form is opened again.
import { type Control, readControl, writeControl } from '../controls/controls';
import type { AnyRecord } from '../field';
import type { Draft, DraftSlot } from './drafts';
import type { Form } from './form';
import { type PendingSave, textOf } from './lost-reply';

/** By the id of the control. `text` is that of a chosen option. */
export type Typed = Map<string, { value: string | boolean; text?: string }>;

/** Reads and writes the answers that a draft keeps. */
export interface Answers {
  read(): Typed;
  write(typed: Typed): void;
}

export class FormDraft {
  #initial: Typed = new Map();
  /** The last save, until its outcome is known. */
  pendingSave?: PendingSave;

  constructor(
    private readonly answers: Answers,
    private readonly slot: DraftSlot,
  ) {}

  read(): Typed {
    return this.answers.read();
  }

  /** Only what differs from these values counts as typed. */
  startFrom(stored = this.read()): void {
    this.#initial = stored;
  }

  /** Returns whether there are unsaved changes. */
  keep(recordId: string, row?: AnyRecord, recordCount?: number): boolean {
    const typed: Typed = new Map(
      [...this.read()].filter(([id, { value }]) => this.#initial.get(id)?.value !== value),
    );
    if (this.pendingSave) this.pendingSave.typed ??= textOf(typed);
    this.slot.keep({ recordId, row, typed, recordCount, pendingSave: this.pendingSave });
    return typed.size > 0;
  }

  find(): Draft | undefined {
    return this.slot.find();
  }

  /** Puts the draft into the form if it belongs to the record there. Returns whether it did. */
  restore(belongs: (draft: Draft) => boolean): boolean {
    const draft = this.find();
    if (!draft || !belongs(draft)) return false;
    this.pendingSave = draft.pendingSave;
    this.answers.write(draft.typed);
    return true;
  }

  drop(): void {
    this.slot.drop();
  }
}

/** Leaves out locked answers, which the lock may be showing in full. */
export function formAnswers(form: Form): Answers {
  const open = () => form.controls().filter((control) => !form.isLocked(control));
  // Custom fields have no control.
  const custom = form.specs.flatMap(({ id, kind, field }) =>
    kind === 'custom' && field && !field.formOnly ? { id, name: field.send } : [],
  );
  return {
    read: () =>
      new Map([
        ...open().map((control) => [control.id, answerOf(control)] as const),
        ...custom.map(({ id, name }) => [id, { value: form.get(name) }] as const),
      ]),
    write(typed) {
      for (const control of open()) {
        const answer = typed.get(control.id);
        if (answer) writeControl(control, answer.value, answer.text);
      }
      for (const { id, name } of custom) {
        const answer = typed.get(id);
        if (answer) form.set(name, answer.value);
      }
    },
  };
}

function answerOf(control: Control): { value: string | boolean; text?: string } {
  const text = control instanceof HTMLSelectElement ? control.selectedOptions[0]?.text : undefined;
  return { value: readControl(control), text };
}
