// What is wrong with one answer, beside the control that holds it.
import { translateText } from '../app/translation';

/** Puts the text into the field's `.field-error`; an empty one takes it away. */
export function showError(control: HTMLElement, text: string): void {
  if (text) control.setAttribute('aria-invalid', 'true');
  else control.removeAttribute('aria-invalid');
  const place = control.closest('.field')?.querySelector<HTMLElement>('.field-error');
  if (place) place.textContent = text;
}

/** In place of the browser's own limit, which cuts off the end of what is pasted. */
export function lengthFault(text: string, limit = Number.POSITIVE_INFINITY): string | undefined {
  if (text.length <= limit) return undefined;
  const words = translateText('At most # characters fit here. You have typed #.');
  return words.replace('#', String(limit)).replace('#', String(text.length));
}
