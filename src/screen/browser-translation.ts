// Keeps pages up to date while the browser translates them. It replaces each text with a `<font>` element, but lit-html
// expects its own text nodes. Import this before lit-html, which looks for `litHtmlPolyfillSupport` when it loads.
//
// It relies on how lit-html works inside. After an update, `tests/translation.journey.ts` shows whether it still does.

/**
 * lit-html sets this property to change a text. The new text gets its own node, because the browser may still be
 * translating the old one, and would put its translation in place of the node.
 */
function replaceText(this: ChildNode, text: string): void {
  this.replaceWith(text);
}

// From here on, setting `data` replaces the text node, for all code on the page, including libraries.
const inherited = Object.getOwnPropertyDescriptor(CharacterData.prototype, 'data');
Object.defineProperty(Text.prototype, 'data', { ...inherited, set: replaceText });
Object.defineProperty(HTMLFontElement.prototype, 'data', { set: replaceText });

interface Template {
  createElement(markup: unknown, options: unknown): HTMLTemplateElement;
}

/**
 * Inserts a comment between each value and the text after it. Otherwise the browser would translate both as one text,
 * and lit-html would lose the node that marks the value's end.
 */
function separateValues(template: Template): void {
  const create = template.createElement;
  template.createElement = (markup, options) =>
    create(String(markup).replace(/<\?lit\$\d+\$>(?=[^<])/g, '$&<!---->'), options);
}

Object.assign(globalThis, {
  litHtmlPolyfillSupport: separateValues,
  litHtmlPolyfillSupportDevMode: separateValues,
});
