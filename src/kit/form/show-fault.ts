// How a form reports what keeps it from being saved.
import { moveFocus } from '../../app/focus';
import { showAlert } from '../../app/notices';
import { showError } from '../../shell/field-error';
import type { Check } from '../checks';
import type { Control } from '../controls/controls';
import { type Fault, faultsOf, firstMissing } from './faults';
import type { Form } from './form';
import { afterTap } from './taps';

/** Shows the message beside the control and as an alert, and focuses the control. */
export function showFault(text: string, control?: HTMLElement): void {
  if (control) showError(control, text);
  showAlert({ text });
  // Custom fields and locked answers cannot take the focus, but what is in or beside them can.
  const place = control?.matches(':disabled') ? control.closest('.field') : control;
  moveFocus(place?.querySelector<HTMLElement>('input:not([type="file"], :disabled), button') ?? control);
}

/** Shows the fault of a field as soon as the user leaves it, and removes it when another answer corrects it. */
export function updateFieldErrors(
  controls: readonly Control[],
  faults: readonly Fault[],
  left: EventTarget | null,
  missing?: HTMLElement,
): void {
  for (const control of controls) {
    const fault = faults.find((found) => found.control === control);
    if (fault && control === left) showError(control, fault.text);
    else if (!fault && control !== missing) showError(control, '');
  }
}

/** Runs when the user has left a field of a form. */
export function checkField<Update extends object>(
  form: Form,
  left: EventTarget | null,
  read: () => Update,
  checks?: readonly Check<Update>[],
): void {
  afterTap(() => {
    const faults = faultsOf(form, read(), checks);
    updateFieldErrors(form.controls(), faults, left, firstMissing(form)?.control);
  });
}
