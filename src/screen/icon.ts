// Inserts icons as SVG, so that they have the text's colour and size.
import { html, type TemplateResult } from 'lit-html';

/** Cached, because lit-html parses every new template. */
const icons = new Map<string, TemplateResult>();

/**
 * `source` is the file's text: `import house from 'lucide-static/icons/house.svg?raw'`.
 * Icons are hidden from screen readers: the control around them needs a name.
 */
export function icon(source: string): TemplateResult {
  let template = icons.get(source);
  if (!template) {
    const drawing = source
      .slice(source.indexOf('<svg'))
      .replace(/class="[^"]*"/, 'class="icon" aria-hidden="true"');
    template = html(Object.assign([drawing], { raw: [drawing] }));
    icons.set(source, template);
  }
  return template;
}
