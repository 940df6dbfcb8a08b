// Blocks the page, and the first layer, while a popup or the loader covers them.
import { find } from '../screen/dom';
import { first, isBusy, isOpen, second, shownIn } from './popup-layers';

const pageParts = ['#bodyHeightRegion', '#menuRegion'];

/** Runs after every change of the popups. */
export function coverPage(): void {
  const hasAlert = !!shownIn(second)?.isInUse;
  const covered = !!shownIn(first)?.isInUse || hasAlert;
  // Comes first, because it measures: after the other changes, a slow phone would have to recalculate all styles twice.
  lockScroll(covered);
  for (const layer of [first, second]) {
    const shown = isOpen(layer);
    find(layer.mask)?.classList.toggle('mask_active_h', shown);
    for (const selector of [layer.element, layer.mask]) find(selector)?.toggleAttribute('hidden', !shown);
  }
  for (const selector of pageParts) find(selector)?.toggleAttribute('inert', covered);
  find(first.element)?.toggleAttribute('inert', hasAlert);
}

/** Prevents scrolling. The padding replaces the scroll bar, so that nothing moves. */
function lockScroll(locked: boolean): void {
  const page = document.documentElement;
  if (page.classList.contains('popup-open') === locked) return;
  page.style.paddingInlineEnd = locked ? `${innerWidth - page.clientWidth}px` : '';
  page.classList.toggle('popup-open', locked);
}

/**
 * Blocks taps and keys under the loader, except "Escape" and the browser's own shortcuts. Making the page inert for
 * every request would be too slow on cheap phones, which would recalculate all styles twice.
 */
export function blockInputWhileBusy(event: Event): void {
  if (!event.isTrusted || !isBusy()) return;
  if (event instanceof KeyboardEvent) {
    const { key, ctrlKey, metaKey, altKey } = event;
    if (ctrlKey || metaKey || altKey || /^(Escape|F\d+)$/.test(key)) return;
  }
  const { target } = event;
  const below = [...pageParts, first.element].join();
  if (target !== document.body && !(target instanceof Element && target.closest(below))) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}
