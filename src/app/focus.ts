// Manages the focus when a popup opens or closes, and when the page changes.
import { findAll, isVisible, placeOf } from '../screen/dom';
import type { View } from '../screen/view';
import { topmostLayer } from './popup-layers';

/** Focuses the element, or once the popup above it has been closed. */
export function moveFocus(element: HTMLElement | undefined, options?: FocusOptions): void {
  if (!element) return;
  const popupLayer = topmostLayer();
  if (popupLayer && !popupLayer.takeFocus) popupLayer.openedFrom = placeOf(element);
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

const textFields = 'input:not(:disabled), select, textarea';

export function focusInto(view: View, selector = `button:not(:disabled), ${textFields}, a[href]`): void {
  const controls = view.findAll(selector).filter(isVisible);
  const target = controls.find((control) => control.hasAttribute('autofocus')) ?? controls[0];
  if (target) return target.focus({ preventScroll: true });
  // Screen readers then read the popup.
  const popup = view.find('.popup_outer') ?? view.el;
  popup.tabIndex = -1;
  popup.focus({ preventScroll: true });
}

/** Without its buttons, which a key might press by accident. */
export const focusPopup = (view: View): void => focusInto(view, textFields);
