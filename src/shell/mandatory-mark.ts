// The star of what must be answered or handed in, and the word behind it for those who hear the page.
import { html, type TemplateResult } from 'lit-html';
import { translateText } from '../app/translation';

export function mandatoryMark(): TemplateResult {
  const word = translateText('Mandatory');
  return html`<span class="required" title=${word}><span aria-hidden="true">*</span><span class="visually-hidden">${word}</span></span>`;
}
