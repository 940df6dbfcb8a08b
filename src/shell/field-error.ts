// Shows an error next to the field that it belongs to.
import { translateText } from '../app/translation';

/** Shows the text in the field's `.field-error`, or removes the error if the text is empty. */
export function showError(control: HTMLElement, text: string): void {
  if (text) control.setAttribute('aria-invalid', 'true');
  else control.removeAttribute('aria-invalid');
  const element = control.closest('.field')?.querySelector<HTMLElement>('.field-error');
  if (element) element.textContent = text;
}

/** Replaces `maxlength`, which silently truncates pasted text. */
export function lengthError(text: string, limit = Number.POSITIVE_INFINITY): string | undefined {
  if (text.length <= limit) return undefined;
  const message = translateText('At most # characters fit here. You have typed #.');
  return message.replace('#', String(limit)).replace('#', String(text.length));
}
