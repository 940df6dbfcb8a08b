// What keeps a form from being saved, in the order in which it is told. The answers that are missing come before.
import { messages } from '../config/messages';
import type { Check } from './checks';
import type { Control } from './controls';
import type { FormSource } from './form-source';

export interface Fault {
  /** The control beside which it is told. */
  control?: Control;
  text: string;
}

/** `loaded` is the same record as it came: what it broke then, in a field that nobody can change, is no fault. */
export function faultsOf<Update extends object>(
  checks: readonly Check<Update>[],
  form: FormSource,
  update: Update,
  loaded: Update,
): Fault[] {
  const texts = form.texts();
  const broken = checks.flatMap((check) => {
    const place = check.broken(update, texts);
    if (!place) return [];
    const control = form.controlAt(place);
    const changeable = control && !control.disabled;
    if (!changeable && check.broken(loaded, []) === place) return [];
    return { control, text: messages.subject[check.says] };
  });
  return [...form.unreadableDates(), ...broken];
}
