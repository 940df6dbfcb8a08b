// Translates a page as browsers do: replaces each text with another one in `<font>` elements, now and after each change.
import type { Page } from 'playwright-core';

export const translatePage = async (page: Page): Promise<void> => (await beginTranslation(page))();

/** Translations take a while. This one replaces the page's present texts when the returned function is called. */
export async function beginTranslation(page: Page): Promise<() => Promise<void>> {
  const finish = await page.evaluateHandle(translate);
  return () => finish.evaluate((replaceTexts) => replaceTexts());
}

/** Runs in the page. Its "translations" end with a character that nobody sees, and that only code notices. */
function translate(): () => void {
  const ending = '\u200b';
  const replace = (text: Text, data = text.data) => {
    // Texts without anything between them are translated as one.
    while (text.nextSibling instanceof Text) {
      data += text.nextSibling.data;
      text.nextSibling.remove();
    }
    const [outer, inner] = [document.createElement('font'), document.createElement('font')];
    inner.append(data + ending);
    outer.append(inner);
    text.replaceWith(outer);
  };
  const findTexts = () => {
    const all = document.createTreeWalker(document, NodeFilter.SHOW_TEXT);
    const texts: Text[] = [];
    while (all.nextNode()) texts.push(all.currentNode as Text);
    return texts.filter((text) => {
      const isTranslated = text.data.endsWith(ending) || !text.data.trim();
      return !isTranslated && !text.parentElement?.closest('script, style, textarea, svg');
    });
  };
  const present = findTexts().map((text) => [text, text.data] as const);
  return () => {
    for (const [text, data] of present) replace(text, data);
    new MutationObserver(() => findTexts().forEach((text) => void replace(text))).observe(document, {
      childList: true,
      characterData: true,
      subtree: true,
    });
  };
}
