// Manages the focus when a popup opens or closes, and when the page changes.
import { find, isVisible } from '../screen/dom';
import type { View } from '../screen/view';
import { topmostLayer } from './popup-layers';

/** Focuses the element, or once the popup above it has been closed. */
export function moveFocus(element: HTMLElement | undefined, options?: FocusOptions): void {
  if (!element) return;
  const popupLayer = topmostLayer();
  if (popupLayer) popupLayer.opener = element;
  else element.focus(options);
}

/** After a change of page, focuses the new one, so that "Tab" does not start at the browser's address bar. */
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
