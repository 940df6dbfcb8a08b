// What has been typed into a form since it was filled: kept as a draft, and put back when the form is opened again.
import { type Control, readControl, writeControl } from '../controls/controls';
import type { Draft, DraftPlace } from './drafts';
import type { Form } from './form';
import { type Sent, textOf } from './lost-answer';

/** By the control's id: its value, and the text of a choice. */
export type Typed = Map<string, { value: string | boolean; text?: string }>;

/** Where the answers stand that are kept. */
export interface Answers {
  read(): Typed;
  write(typed: Typed): void;
}

export class FormDraft {
  #stored: Typed = new Map();
  /** The last save of a new record, until its outcome is known. */
  sent?: Sent;

  constructor(
    private readonly answers: Answers,
    private readonly place: DraftPlace,
  ) {}

  /** What stands in the form now. */
  read(): Typed {
    return this.answers.read();
  }

  /** From here on, only what differs from these values has been typed. */
  begin(stored = this.read()): void {
    this.#stored = stored;
  }

  /** Whether there is anything to keep. */
  keep(recordId: string): boolean {
    const typed: Typed = new Map(
      [...this.read()].filter(([id, { value }]) => this.#stored.get(id)?.value !== value),
    );
    if (this.sent) this.sent.typed ??= textOf(typed);
    this.place.keep({ recordId, typed, sent: this.sent });
    return typed.size > 0;
  }

  /** Puts back what belongs to this record; whether that was anything. */
  restore(recordId: string, belongs: (draft: Draft) => boolean): boolean {
    const draft = this.place.find();
    if (!draft || !belongs(draft)) return false;
    this.sent = draft.sent;
    this.answers.write(draft.typed);
    return this.keep(recordId);
  }

  drop(): void {
    this.place.drop();
  }
}

/** Without locked answers: their lock may show them in full. */
export function answersIn(form: Form): Answers {
  const open = () => form.controls().filter((control) => !form.isLocked(control));
  return {
    read: () => new Map(open().map((control) => [control.id, answerOf(control)])),
    write(typed) {
      for (const control of open()) {
        const own = typed.get(control.id);
        if (own) writeControl(control, own.value, own.text);
      }
    },
  };
}

function answerOf(control: Control): { value: string | boolean; text?: string } {
  const text = control instanceof HTMLSelectElement ? control.selectedOptions[0]?.text : undefined;
  return { value: readControl(control), text };
}
