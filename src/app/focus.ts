// Where a keyboard and a screen reader go on, when a popup opens or closes and when the page changes.
import { find, isVisible } from '../screen/dom';
import type { View } from '../screen/view';
import { topmostLayer } from './popup-layers';

/** Where the eye goes on: at once, or when the popup above it has been closed. */
export function moveFocus(element: HTMLElement | undefined, options?: FocusOptions): void {
  if (!element) return;
  const above = topmostLayer();
  if (above) above.opener = element;
  else element.focus(options);
}

/** What had the focus has gone with its screen: a keyboard goes on where the page begins, not at the browser's top. */
export function focusPage(): void {
  const page = find('#bodyRegion');
  if (!page || document.activeElement !== document.body) return;
  page.tabIndex = -1;
  moveFocus(page, { preventScroll: true });
}

export function focusInto(view: View): void {
  const controls = view
    .findAll('button:not(:disabled), input:not(:disabled), select, textarea, a[href]')
    .filter(isVisible);
  const target = controls.find((control) => control.hasAttribute('autofocus')) ?? controls[0];
  if (!target) view.el.tabIndex = -1;
  (target ?? view.el).focus({ preventScroll: true });
}
