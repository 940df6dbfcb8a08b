// Icons of one open set, put into the page as SVG so that they take the text's colour and size.
import { html, type TemplateResult } from 'lit-html';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';

/**
 * `source` is the file's text: `import house from 'lucide-static/icons/house.svg?raw'`.
 * An icon says nothing to a screen reader; the control that holds it has a name.
 */
export function icon(source: string): TemplateResult {
  const drawing = source
    .slice(source.indexOf('<svg'))
    .replace(/class="[^"]*"/, 'class="icon" aria-hidden="true"');
  return html`${unsafeHTML(drawing)}`;
}
