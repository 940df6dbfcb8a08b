// What has been typed into a form since it was filled: kept as a draft, and put back when the form is opened again.
import { type Control, readControl, writeControl } from '../controls/controls';
import { type Draft, type DraftPlace, draftPlace } from './drafts';
import type { Form } from './form';
import { type Sent, textOf } from './lost-answer';

/** By the control's id: its value, and the text of a choice. */
export type Typed = Map<string, { value: string | boolean; text?: string }>;

export class FormDraft {
  readonly #place: DraftPlace;
  #stored: Typed = new Map();
  /** The last save of a new record, until its outcome is known. */
  sent?: Sent;

  constructor(
    private readonly form: Form,
    place = draftPlace(form.kind.name),
  ) {
    this.#place = place;
  }

  /** What stands in the form now, but for locked answers: their lock may show them in full. */
  read(): Typed {
    const open = this.form.controls().filter((control) => !this.form.isLocked(control));
    return new Map(open.map((control) => [control.id, answerOf(control)]));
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
      if (own && !this.form.isLocked(control)) writeControl(control, own.value, own.text);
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
