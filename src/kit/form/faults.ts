// What keeps a form from being saved, in the order in which it is reported.
import type { Check } from '../checks';
import { isBlank } from '../controls/controls';
import { dateFault, dateRange } from '../controls/date-control';
import { inputFault } from '../controls/input-formats';
import type { Form } from './form';

export interface Fault {
  control?: HTMLElement;
  text: string;
}

/** Missing answers come first. */
export function firstFault<Update extends object>(
  form: Form,
  update: Update,
  checks?: readonly Check<Update>[],
): Fault | undefined {
  const missing = form.firstMissing();
  if (!missing) return faultsOf(form, update, checks)[0];
  return { control: missing.control, text: form.messageFor(missing.message, missing.control) };
}

/** Unchanged answers are not faults: they may be masked, or not correctable here. */
export function faultsOf<Update extends object>(
  form: Form,
  update: Update,
  checks: readonly Check<Update>[] = [],
): Fault[] {
  const names = form.changedNames();
  const broken = checks.flatMap(({ message, fields, findFault }) => {
    const place = findFault(update, names, form);
    if (!place || !(fields ?? [place]).some((name) => canBeCorrected(form, name))) return [];
    const control = form.control(place) ?? form.controlAt(place);
    return { control, text: form.messageFor(message, control) };
  });
  return [...inputFaults(form), ...broken];
}

/** Whether the user has changed the answer or has yet to give it. */
function canBeCorrected(form: Form, name: string): boolean {
  const control = form.control(name) ?? form.controlAt(name);
  return !!control && form.isEditable(control) && (form.isChanged(control) || isBlank(control));
}

/** Answers that are invalid or too long. */
function inputFaults(form: Form): Fault[] {
  return form.specs.flatMap((spec) => {
    const control = form.controlAt(spec.id);
    if (!control || !form.isEditable(control) || !form.isChanged(control)) return [];
    const text =
      spec.kind === 'date'
        ? dateFault(control.value, dateRange(spec.years))
        : inputFault(control.value, spec);
    return text ? { control, text } : [];
  });
}
