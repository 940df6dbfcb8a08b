// What has been typed into a form since it was filled: kept as a draft, and put back when the form is opened again.
import { type Control, readControl, writeControl } from '../controls/controls';
import type { AnyRecord } from '../field';
import type { Draft, DraftSlot } from './drafts';
import type { Form } from './form';
import { type PendingSave, textOf } from './lost-reply';

/** By the control's id: its value, and the text of a choice. */
export type Typed = Map<string, { value: string | boolean; text?: string }>;

/** Where the answers stand that are kept. */
export interface Answers {
  read(): Typed;
  write(typed: Typed): void;
}

export class FormDraft {
  #initial: Typed = new Map();
  /** The last save of a new record, until its outcome is known. */
  pendingSave?: PendingSave;

  constructor(
    private readonly answers: Answers,
    private readonly place: DraftSlot,
  ) {}

  /** What stands in the form now. */
  read(): Typed {
    return this.answers.read();
  }

  /** From here on, only what differs from these values has been typed. */
  startFrom(stored = this.read()): void {
    this.#initial = stored;
  }

  /** Whether there is anything to keep. */
  keep(recordId: string, row?: AnyRecord, recordCount?: number): boolean {
    const typed: Typed = new Map(
      [...this.read()].filter(([id, { value }]) => this.#initial.get(id)?.value !== value),
    );
    if (this.pendingSave) this.pendingSave.typed ??= textOf(typed);
    this.place.keep({ recordId, row, typed, recordCount, pendingSave: this.pendingSave });
    return typed.size > 0;
  }

  find(): Draft | undefined {
    return this.place.find();
  }

  /** Puts a draft back that belongs to the record in the form; whether there is one. */
  restore(belongs: (draft: Draft) => boolean): boolean {
    const draft = this.find();
    if (!draft || !belongs(draft)) return false;
    this.pendingSave = draft.pendingSave;
    this.answers.write(draft.typed);
    return true;
  }

  drop(): void {
    this.place.drop();
  }
}

/** Without locked answers: their lock may show them in full. */
export function formAnswers(form: Form): Answers {
  const open = () => form.controls().filter((control) => !form.isLocked(control));
  // What the section draws itself has no control.
  const own = form.specs.flatMap(({ id, kind, field }) =>
    kind === 'custom' && field && !field.formOnly ? { id, name: field.send } : [],
  );
  return {
    read: () =>
      new Map([
        ...open().map((control) => [control.id, answerOf(control)] as const),
        ...own.map(({ id, name }) => [id, { value: form.get(name) }] as const),
      ]),
    write(typed) {
      for (const control of open()) {
        const answer = typed.get(control.id);
        if (answer) writeControl(control, answer.value, answer.text);
      }
      for (const { id, name } of own) {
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
