// What has been typed into a form since it was filled: kept as a draft, and put back when the form is opened again.
import { type Control, readControl, writeControl } from './controls';
import { type Draft, type DraftPlace, draftPlace } from './drafts';
import type { FormSource } from './form-source';
import type { Sent } from './save-once';

/** By the control's id: its value, and the text of a choice. */
export type Typed = Map<string, { value: string | boolean; text?: string }>;

export class FormDraft {
  readonly #place: DraftPlace;
  #stored: Typed = new Map();
  /** The last save of a new record, until its outcome is known. */
  sent?: Sent;

  constructor(
    name: string,
    private readonly form: FormSource,
  ) {
    this.#place = draftPlace(name);
  }

  /** What stands in the form now. */
  read(): Typed {
    return new Map(this.form.controls().map((control) => [control.id, answerOf(control)]));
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
    this.#place.keep({ recordId, typed, sent: this.sent });
    return typed.size > 0;
  }

  /** Puts back what belongs to this record; whether that was anything. */
  restore(recordId: string, belongs: (draft: Draft) => boolean): boolean {
    const draft = this.#place.find();
    if (!draft || !belongs(draft)) return false;
    this.sent = draft.sent;
    for (const control of this.form.controls()) {
      const own = draft.typed.get(control.id);
      if (own) writeControl(control, own.value, own.text);
    }
    return this.keep(recordId);
  }

  drop(): void {
    this.#place.drop();
  }
}

function answerOf(control: Control): { value: string | boolean; text?: string } {
  const text = control instanceof HTMLSelectElement ? control.selectedOptions[0]?.text : undefined;
  return { value: readControl(control), text };
}
