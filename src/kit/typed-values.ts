// What stands in the controls of a form, to tell what has been typed since it was filled.
import { type Control, readControl, writeControl } from './controls';

/** By the control's id: its value, and the text of a choice. */
export type Typed = Map<string, { value: string | boolean; text?: string }>;

export function readTyped(controls: readonly Control[]): Typed {
  return new Map(
    controls.map((control) => {
      const text = control instanceof HTMLSelectElement ? control.selectedOptions[0]?.text : undefined;
      return [control.id, { value: readControl(control), text }];
    }),
  );
}

export function writeTyped(controls: readonly Control[], typed: Typed): void {
  for (const control of controls) {
    const own = typed.get(control.id);
    if (own) writeControl(control, own.value, own.text);
  }
}

export function changesSince(shown: Typed, now: Typed): Typed {
  return new Map([...now].filter(([id, { value }]) => shown.get(id)?.value !== value));
}
