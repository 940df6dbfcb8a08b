/*
 * Checks where the focus goes when a change replaces the focused button.
 */
import { expect, test } from 'vitest';
import { keepingFocus } from './dom';

test.each([
  ['with the same attributes', '<b></b><button class="a">New</button>', 'New'],
  ['around it, if it is gone', '<button class="b">Other</button>', 'DIV'],
  ['around it, if there are several', '<button class="a">1</button><button class="a">2</button>', 'DIV'],
])('the focus moves from a replaced element to the one %s', (_, markup, focused) => {
  // The surrounding `div` is a fallback only because it lies within `#bodyRegion`, where the
  // search for ancestors ends.
  document.body.innerHTML = '<main id="bodyRegion"><div></div></main>';
  const page = document.querySelector('div') as HTMLElement;
  page.innerHTML = '<button class="a">Old</button>';
  page.querySelector('button')?.focus();
  keepingFocus(page, () => {
    page.innerHTML = markup;
  });
  const { activeElement } = document;
  // The `div` needs its own label, since its `textContent` would be that of its buttons.
  expect(activeElement === page ? 'DIV' : activeElement?.textContent).toBe(focused);
});
