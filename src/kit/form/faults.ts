// What keeps a form from being saved, in the order in which it is told. The answers that are missing come before.
import type { Check } from '../checks';
import { isBlank } from '../controls/controls';
import { dateFault, daysIn } from '../controls/date-control';
import { typedFault } from '../controls/typed';
import type { Form } from './form';

export interface Fault {
  /** The control beside which it is told. */
  control?: HTMLElement;
  text: string;
}

/** What came like this and has not been changed is no fault: it may be masked, or nobody can mend it here. */
export function faultsOf<Update extends object>(
  form: Form,
  update: Update,
  checks: readonly Check<Update>[] = [],
): Fault[] {
  const names = form.names();
  const broken = checks.flatMap(({ says, about, broken }) => {
    const place = broken(update, names, form);
    if (!place || !(about ?? [place]).some((name) => isOpen(form, name))) return [];
    const control = form.control(place) ?? form.controlAt(place);
    return { control, text: form.wordsFor(says, control) };
  });
  return [...unreadable(form), ...broken];
}

/** Whether the answer is somebody's to mend: it has been changed, or is still to be given. */
function isOpen(form: Form, name: string): boolean {
  const control = form.control(name) ?? form.controlAt(name);
  return !!control && form.isOpen(control) && (form.isChanged(control) || isBlank(control));
}

/** What cannot be read, or does not fit. */
function unreadable(form: Form): Fault[] {
  return form.specs.flatMap((spec) => {
    const control = form.controlAt(spec.id);
    if (!control || !form.isOpen(control) || !form.isChanged(control)) return [];
    const text =
      spec.kind === 'date' ? dateFault(control.value, daysIn(spec.years)) : typedFault(control.value, spec);
    return text ? { control, text } : [];
  });
}
