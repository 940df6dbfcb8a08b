// Reads and writes form controls of any type.
import { translateKnown, translateText } from '../../app/translation';
import type { Choice } from '../choices';

export type Control = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;

const nothingChosen = '0';

const isTick = (control: Control): control is HTMLInputElement =>
  control instanceof HTMLInputElement && control.type === 'checkbox';

export function readControl(control: Control): string | boolean {
  return isTick(control) ? control.checked : control.value;
}

export function writeControl(control: Control, value: string | boolean, text?: string): void {
  if (isTick(control)) control.checked = value === true;
  else if (control instanceof HTMLSelectElement) choose(control, String(value) || nothingChosen, text);
  else control.value = String(value);
}

export function isBlank(control: Control): boolean {
  if (isTick(control)) return !control.checked;
  if (control instanceof HTMLSelectElement) return !Number(control.value || 0) && /^0*$/.test(control.value);
  return !control.value.trim();
}

/** Rules and records compare the option's text, so it stays untranslated; users see the label. */
function option(text: string, value: string): HTMLOptionElement {
  const created = document.createElement('option');
  const label = translateKnown(text);
  created.textContent = text;
  // The browser's translation replaces the option's content.
  Object.defineProperty(created, 'text', { value: created.text });
  if (label !== text) created.label = label;
  created.value = value;
  return created;
}

/** Adds a choice that the list lacks, so that saving does not lose it. A number says nothing about it. */
function choose(select: HTMLSelectElement, value: string, text = value.replace(/^\d+$/, '')): void {
  if (![...select.options].some((option) => option.value === value)) {
    select.add(option(text || translateText('On file'), value));
  }
  select.value = value;
}

/** Replaces the options but keeps the current choice, even if the list lacks it. */
export function fillSelect(select: HTMLSelectElement, choices: readonly Choice[], first = 'Select'): void {
  const { value, selectedOptions } = select;
  const text = selectedOptions[0]?.text;
  select.replaceChildren(
    option(translateText(first), nothingChosen),
    ...choices.map((choice) => option(choice.text, choice.value)),
  );
  choose(select, value || nothingChosen, text);
}

export function emptySelect(select: HTMLSelectElement, first = 'Select'): void {
  select.replaceChildren(option(translateText(first), nothingChosen));
}
