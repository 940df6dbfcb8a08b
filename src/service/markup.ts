// Sanitises markup written by companies: welcome messages, company pages, job descriptions. It may style its own text,
// but neither run code nor imitate the application's controls.
import '../styles/company-text.css';
import { html, type TemplateResult } from 'lit-html';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';

/**
 * Relative addresses, fragments such as "#user_login" and script addresses do not match.
 */
const externalAddress = /^(?:https?|mailto|tel):/i;
/**
 * Lets through "font-size" and "text-align", but not "position" or "inset", with which text could
 * cover the page.
 */
const allowedStyle =
  /^(?:color|background-color|font(?:-.+)?|line-height|text-(?:align|decoration|indent).*)$/;

/**
 * Ids and classes are forbidden because the application finds its own controls by them.
 */
const rules = {
  USE_PROFILES: { html: true },
  FORBID_TAGS: 'style form fieldset label input button select option textarea output dialog'.split(' '),
  FORBID_ATTR: ['id', 'class', 'name', 'for', 'role', 'tabindex', 'popover'],
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
};

/**
 * Holds the promise, so that calls during the loading share it.
 */
let sanitiser: Promise<(text: string) => string> | undefined;

async function loadSanitiser(): Promise<(text: string) => string> {
  const { default: createPurifier } = await import('dompurify');
  const purifier = createPurifier(window);
  // Runs after the attributes have been filtered, so the `target` set there is kept.
  purifier.addHook('afterSanitizeAttributes', restrict);
  return (text) => purifier.sanitize(text, rules);
}

function restrict(element: Element): void {
  const { style } = element as HTMLElement;
  // Works on a copy, as removing a property shifts the live list and would skip the next one.
  for (const property of Array.from(style ?? [])) {
    if (!allowedStyle.test(property)) style.removeProperty(property);
  }
  if (!element.hasAttribute('href')) return;
  // A fragment or a relative address would lead back into the application.
  if (!externalAddress.test(element.getAttribute('href') ?? '')) element.removeAttribute('href');
  element.setAttribute('target', '_blank');
  element.setAttribute('rel', 'noopener noreferrer');
}

async function clean(text: string): Promise<string> {
  sanitiser ??= loadSanitiser();
  try {
    // The await has to be inside the `try`, or a failed import would not reach the fallback.
    return (await sanitiser)(text);
  } catch (error) {
    console.error('ERROR: SANITISER: ', error);
    // Lets the next call try to load it again instead of reusing the rejected promise.
    sanitiser = undefined;
    return plainText(text);
  }
}

/** The fallback without the sanitiser. */
function plainText(text: string): string {
  const paragraph = document.createElement('p');
  // Only the text is taken over, and setting it as `textContent` escapes it again.
  paragraph.textContent = new DOMParser().parseFromString(text, 'text/html').body.textContent;
  return paragraph.outerHTML;
}

export async function companyMarkup(text: string): Promise<TemplateResult> {
  return html`${unsafeHTML(await clean(text))}`;
}

export async function showMarkup(element: HTMLElement, text: string): Promise<void> {
  element.innerHTML = await clean(text);
}
