// Translates a page as browsers do: replaces each text with another one in `<font>` elements, now and after each change.
import type { Page } from 'playwright-core';

export const translatePage = (page: Page): Promise<void> => page.evaluate(translate);

/** Runs in the page. Its "translations" end with a character that nobody sees, and that only code notices. */
function translate(): void {
  const ending = '\u200b';
  const replace = (text: Text) => {
    // Texts without anything between them are translated as one.
    while (text.nextSibling instanceof Text) {
      text.data += text.nextSibling.data;
      text.nextSibling.remove();
    }
    const [outer, inner] = [document.createElement('font'), document.createElement('font')];
    inner.append(text.data + ending);
    outer.append(inner);
    text.replaceWith(outer);
  };
  const translateTexts = () => {
    const all = document.createTreeWalker(document, NodeFilter.SHOW_TEXT);
    const texts: Text[] = [];
    while (all.nextNode()) texts.push(all.currentNode as Text);
    for (const text of texts) {
      const isTranslated = text.data.endsWith(ending) || !text.data.trim();
      if (!isTranslated && !text.parentElement?.closest('script, style, textarea, svg')) replace(text);
    }
  };
  translateTexts();
  new MutationObserver(translateTexts).observe(document, {
    childList: true,
    characterData: true,
    subtree: true,
  });
}
