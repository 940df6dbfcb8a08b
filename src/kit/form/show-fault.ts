// How a form reports what keeps it from being saved.
import { moveFocus } from '../../app/focus';
import { showAlert } from '../../app/notices';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import { showError } from '../../shell/field-error';
import type { Check } from '../checks';
import type { Control } from '../controls/controls';
import { type Fault, faultsOf } from './faults';
import type { Form } from './form';
import { afterTap } from './taps';

/** The general message speaks of the whole form. */
const besideField = (text: string): string =>
  text === translateText(messages.subject.MandatoryField) ? translateText('Please fill this in') : text;

/** Shows an error beside each field, and an alert for the first one. Returns whether there are any. */
export function showFaults(faults: readonly Fault[]): boolean {
  const [first] = faults;
  if (!first) return false;
  // A field shows only its first fault.
  for (const { control, text } of [...faults].reverse()) if (control) showError(control, besideField(text));
  const { control, text } = first;
  showAlert({ text });
  // Custom fields and locked answers cannot take the focus, but what is in or beside them can.
  const place = control?.matches(':disabled') ? control.closest('.field') : control;
  moveFocus(place?.querySelector<HTMLElement>('input:not([type="file"], :disabled), button') ?? control);
  return true;
}

/** Shows the fault of a field as soon as the user leaves it, and removes it when another answer corrects it. */
export function updateFieldErrors(
  controls: readonly Control[],
  faults: readonly Fault[],
  left: EventTarget | null,
): void {
  for (const control of controls) {
    const fault = faults.find((found) => found.control === control);
    if (!fault) showError(control, '');
    else if (control === left && !fault.isMissing) showError(control, besideField(fault.text));
  }
}

/** Runs when the user has left a field of a form. */
export function checkField<Update extends object>(
  form: Form,
  left: EventTarget | null,
  read: () => Update,
  checks?: readonly Check<Update>[],
): void {
  afterTap(() => updateFieldErrors(form.controls(), faultsOf(form, read(), checks), left));
}
