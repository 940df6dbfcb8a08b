// How a form says what keeps it from being saved.
import { showAlert } from '../../app/notices';
import { showError } from '../../shell/field-error';
import type { Control } from '../controls/controls';
import type { Fault } from './faults';

/** Told beside the control, where the user is taken, and as an alert. */
export function showFault(text: string, control?: HTMLElement): void {
  if (control) showError(control, text);
  // Where the section draws the answer itself, the first thing in it stands for it.
  (control?.querySelector<HTMLElement>('input:not([type="file"]), button') ?? control)?.focus();
  showAlert({ text });
}

/** What a save would refuse is said as soon as the field is left, and taken back when another answer mends it. */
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
