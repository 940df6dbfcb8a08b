// Manages the focus when a popup opens or closes, and when the page changes.
import { findAll, focusPlace, isVisible, placeOf } from '../screen/dom';
import { type Popup, popups, type Surface } from './popup-layers';

const page: Surface = {};
/** The page or popup that has the focus, or the loader that blocks it. */
let active: Surface = page;

/** Focuses the element, or once the popup above it has been closed. */
export function moveFocus(element: HTMLElement | undefined, options?: FocusOptions): void {
  if (!element) return;
  const surface = popups.find(({ view }) => view.el.contains(element)) ?? page;
  if (surface === active) element.focus(options);
  else surface.place = placeOf(element);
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

function focusInto({ view, isAskedFor }: Popup): void {
  // If the popup has opened by itself, a key might press a button by accident.
  const selector = isAskedFor ? `button:not(:disabled), ${textFields}, a[href]` : textFields;
  const controls = view.findAll(selector).filter(isVisible);
  const target = controls.find((control) => control.hasAttribute('autofocus')) ?? controls[0];
  if (target) return target.focus({ preventScroll: true });
  // Screen readers then read the popup.
  const popup = view.find('.popup_outer') ?? view.el;
  popup.tabIndex = -1;
  popup.focus({ preventScroll: true });
}

/** Moves the focus to the popup, or without one back to the page. `place` is where it was before the popups changed. */
export function activate(popup: Popup | undefined, place: readonly HTMLElement[]): void {
  const next = popup ?? page;
  const isLost = document.activeElement === document.body;
  if (next !== active || !isLost) active.place = place;
  if (next === active && !isLost) return;
  active = next;
  const { place: last = [] } = next;
  next.place = undefined;
  if (popup?.kind === 'loader') {
    // Hides a phone's keyboard.
    if (place[0]?.matches(`${textFields}, [contenteditable]`)) place[0].blur();
  } else if (last[0] !== document.activeElement && !focusPlace(last)) {
    if (popup) focusInto(popup);
    else focusPage();
  }
}

/** A tap next to a popup, or on one that still ignores taps, would take the focus from it. */
export function keepFocus(event: MouseEvent): void {
  const { target } = event;
  const isBeside = target instanceof Element && target.matches('#popupRegion, #popupRegionSecond');
  if (isBeside) event.preventDefault();
}
