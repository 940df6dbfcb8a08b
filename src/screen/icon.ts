// Icons of one open set, put into the page as SVG so that they take the text's colour and size.
import { html, type TemplateResult } from 'lit-html';

/** Made once each: a template that comes back is copied, not read again. */
const icons = new Map<string, TemplateResult>();

/**
 * `source` is the file's text: `import house from 'lucide-static/icons/house.svg?raw'`.
 * An icon says nothing to a screen reader; the control that holds it has a name.
 */
export function icon(source: string): TemplateResult {
  let made = icons.get(source);
  if (!made) {
    const drawing = source
      .slice(source.indexOf('<svg'))
      .replace(/class="[^"]*"/, 'class="icon" aria-hidden="true"');
    made = html(Object.assign([drawing], { raw: [drawing] }));
    icons.set(source, made);
  }
  return made;
}
