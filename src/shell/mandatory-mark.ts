// The asterisk of a mandatory field or document, with a text for screen readers.
import { html, type TemplateResult } from 'lit-html';
import { translateText } from '../app/translation';

export function mandatoryMark(): TemplateResult {
  const word = translateText('Mandatory');
  return html`<span class="required" title=${word}><span aria-hidden="true">*</span><span class="visually-hidden">${word}</span></span>`;
}
