// What is wrong with one answer, beside the control that holds it.

/** Puts the text into the field's `.field-error`; an empty one takes it away. */
export function showError(control: HTMLElement, text: string): void {
  if (text) control.setAttribute('aria-invalid', 'true');
  else control.removeAttribute('aria-invalid');
  const place = control.closest('.field')?.querySelector<HTMLElement>('.field-error');
  if (place) place.textContent = text;
}
