// Markup that a company wrote: welcome messages, company pages, job descriptions. It may look as it likes inside
// its own place, and neither act nor pass for a part of the application.
import { html, type TemplateResult } from 'lit-html';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';

const outsideAddress = /^(?:https?|mailto|tel):/i;
const harmlessStyle =
  /^(?:color|background-color|font(?:-.+)?|line-height|text-(?:align|decoration|indent).*)$/;

const rules = {
  USE_PROFILES: { html: true },
  FORBID_TAGS: 'style form fieldset label input button select option textarea output dialog'.split(' '),
  FORBID_ATTR: ['id', 'class', 'name', 'for', 'role', 'tabindex', 'popover'],
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
};

let sanitiser: Promise<(text: string) => string> | undefined;

async function loadSanitiser(): Promise<(text: string) => string> {
  const { default: createPurifier } = await import('dompurify');
  const purifier = createPurifier(window);
  purifier.addHook('afterSanitizeAttributes', tame);
  return (text) => purifier.sanitize(text, rules);
}

function tame(element: Element): void {
  const { style } = element as HTMLElement;
  for (const property of Array.from(style ?? [])) {
    if (!harmlessStyle.test(property)) style.removeProperty(property);
  }
  if (!element.hasAttribute('href')) return;
  // A fragment or a relative address would lead back into the application.
  if (!outsideAddress.test(element.getAttribute('href') ?? '')) element.removeAttribute('href');
  element.setAttribute('target', '_blank');
  element.setAttribute('rel', 'noopener noreferrer');
}

async function clean(text: string): Promise<string> {
  sanitiser ??= loadSanitiser();
  try {
    return (await sanitiser)(text);
  } catch (error) {
    console.error('ERROR: SANITISER: ', error);
    sanitiser = undefined;
    return wordsOf(text);
  }
}

/** Without the sanitiser the words alone have to do. */
function wordsOf(text: string): string {
  const paragraph = document.createElement('p');
  paragraph.textContent = new DOMParser().parseFromString(text, 'text/html').body.textContent;
  return paragraph.outerHTML;
}

export async function companyMarkup(text: string): Promise<TemplateResult> {
  return html`${unsafeHTML(await clean(text))}`;
}

export async function showMarkup(element: HTMLElement, text: string): Promise<void> {
  element.innerHTML = await clean(text);
}
