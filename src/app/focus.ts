// Manages the focus when a popup opens or closes, and when the page changes.
import { findAll, isVisible, placeOf } from '../screen/dom';
import type { View } from '../screen/view';
import { topmostLayer } from './popup-layers';

/** Focuses the element, or once the popup above it has been closed. */
export function moveFocus(element: HTMLElement | undefined, options?: FocusOptions): void {
  if (!element) return;
  const popupLayer = topmostLayer();
  if (popupLayer) popupLayer.openedFrom = placeOf(element);
  else element.focus(options);
}

/**
 * If nothing has the focus, moves it to the page's title, or to the page if it has no header. Otherwise "Tab" would
 * start at the browser's address bar.
 */
export function focusPage(): void {
  if (document.activeElement !== document.body) return;
  const target = findAll('.header_title_h, #bodyRegion').find(isVisible);
  if (!target) return;
  target.tabIndex = -1;
  moveFocus(target, { preventScroll: true });
}

export function focusInto(view: View): void {
  const controls = view
    .findAll('button:not(:disabled), input:not(:disabled), select, textarea, a[href]')
    .filter(isVisible);
  const target = controls.find((control) => control.hasAttribute('autofocus')) ?? controls[0];
  if (!target) view.el.tabIndex = -1;
  (target ?? view.el).focus({ preventScroll: true });
}
