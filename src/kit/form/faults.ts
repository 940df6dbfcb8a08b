// What keeps a form from being saved, in the order in which it is reported.
import { translateText } from '../../app/translation';
import type { SubjectKey } from '../../config/messages';
import { isId } from '../../lib/ids';
import { find } from '../../screen/dom';
import type { Check } from '../checks';
import { type Control, isBlank } from '../controls/controls';
import { dateFault, dateRange } from '../controls/date-control';
import { inputFault } from '../controls/input-formats';
import { isMasked } from './compare';
import type { Form } from './form';

export interface Fault {
  control?: HTMLElement;
  text: string;
  /** Nobody is told about a missing answer before the first attempt to save. */
  isMissing?: boolean;
}

/** Missing answers come first. */
export const faultsOf = <Update extends object>(
  form: Form,
  update: Update,
  checks?: readonly Check<Update>[],
): Fault[] => [
  ...missingAnswers(form),
  ...hiddenNumbers(form),
  ...inputFaults(form),
  ...brokenRules(form, update, checks),
];

/**
 * In the order of the screen. What cannot be answered is never missing, text areas and fields of the form alone, such as
 * "same as", only if the section's own table makes them mandatory. A new record needs one answer at least.
 */
function missingAnswers(form: Form): Fault[] {
  const fault = (control: HTMLElement | undefined, message: SubjectKey): Fault => ({
    control,
    text: form.messageFor(message, control),
    isMissing: true,
  });
  const faults = form.specs.flatMap((spec) => {
    const { id, kind, mandatory, missingMessage = 'MandatoryField', field } = spec;
    const isAsked = field && (field.mandatory || !(kind === 'textarea' || field.formOnly));
    if (!mandatory || !isAsked || field.mandatory === 'marked' || field.isDemanded?.(form) === false)
      return [];
    const control = form.controlAt(id) ?? find(`[data-field="${CSS.escape(id)}"]`, form.root);
    if (!control || !form.isShown(control) || (control as Control).disabled) return [];
    return form.isBlank(spec) ? fault(control, missingMessage) : [];
  });
  const isEmpty = form.specs.every((spec) => !spec.field || spec.field.formOnly || form.isBlank(spec));
  if (faults.length || !form.isNew || !isEmpty) return faults;
  return [
    fault(
      form.controls().find((control) => form.isEditable(control)),
      'fillData',
    ),
  ];
}

/** Unchanged answers are not faults, because they may not be correctable here. But a mask must never be saved. */
function brokenRules<Update extends object>(
  form: Form,
  update: Update,
  checks: readonly Check<Update>[] = [],
): Fault[] {
  const names = form.changedNames();
  return checks.flatMap(({ message, fields, findFault }) => {
    const place = findFault(update, names, form);
    if (!place || !(fields ?? [place]).some((name) => canBeCorrected(form, name))) return [];
    const control = form.control(place) ?? form.controlAt(place);
    // The rule misses an answer that nobody can give here.
    if (!(control && form.isEditable(control)) && !isId(form.get(place))) return [];
    const text =
      typeof message === 'string' ? form.messageFor(message, control) : translateText(message.text);
    return { control, text };
  });
}

function hiddenNumbers(form: Form): Fault[] {
  return form.controls().flatMap((control) => {
    if (form.needsUnlocking(control)) return { control, text: translateText(unlock) };
    return isMaskOnFile(form, control) ? { control, text: translateText(enterAgain) } : [];
  });
}

const unlock =
  'This number is hidden. To save your changes, press the lock beside it and enter the full number.';
const enterAgain = 'This is not shown in full. To save your changes, enter it again.';

/** Free text may contain the characters of a mask. */
function isMaskOnFile(form: Form, control: Control): boolean {
  const { kind, inputHints } = form.specOf(control) ?? {};
  const isNumber = kind === 'number' || !!inputHints?.format;
  return isNumber && form.isEditable(control) && !form.isChanged(control) && isMasked(control.value);
}

/** Whether the user has changed the answer or has yet to give it. */
function canBeCorrected(form: Form, name: string): boolean {
  const control = form.control(name) ?? form.controlAt(name);
  return !!control && form.isEditable(control) && (isBlank(control) || form.isChanged(control));
}

/** Answers that are invalid or too long. */
function inputFaults(form: Form): Fault[] {
  return form.specs.flatMap((spec) => {
    const control = form.controlAt(spec.id);
    if (!control || !form.isEditable(control) || !form.isChanged(control)) return [];
    const text =
      spec.kind === 'date'
        ? dateFault(control.value, dateRange(spec.years))
        : inputFault(control.value, spec, form.countryOf(spec.field));
    return text ? { control, text } : [];
  });
}
