// Remembers which card of a page was opened by keyboard. When the page is shown again, that card gets the focus, so that
// nobody has to tab through the same cards after each one.
import { find, findAll } from '../screen/dom';
import { vent } from './events';
import { moveFocus } from './focus';
import { sessionVars } from './session';

/** By page, the `data-card` of the opened card. */
const opened = new Map<string, string>();
vent.on('session:reset', () => opened.clear());

/** Call this before the page closes. */
export function rememberCard(): void {
  const { activeElement } = document;
  // The menu leads to the start of a page, not back to it.
  if (activeElement?.closest('#menuRegion')) opened.clear();
  const card = activeElement?.closest<HTMLElement>('[data-card]:focus-visible')?.dataset.card;
  if (card) opened.set(sessionVars.currentPage ?? '', card);
}

/** Waits for cards that are still loading, unless the user moves the focus meanwhile. */
export function returnToCard(): void {
  const { currentPage = '' } = sessionVars;
  const wanted = opened.get(currentPage);
  const page = find('#bodyRegion');
  if (!wanted || !page) return;
  opened.delete(currentPage);
  // After a loader, the title gets the focus.
  const starts = [document.activeElement, document.body, find('.header_title_h')];
  const search = () => {
    const hasLeft = sessionVars.currentPage !== currentPage || !starts.includes(document.activeElement);
    const card = findAll('[data-card]:enabled', page).find(({ dataset }) => dataset.card === wanted);
    if (hasLeft || card) changes.disconnect();
    if (!hasLeft) moveFocus(card);
  };
  const changes = new MutationObserver(search);
  changes.observe(page, { childList: true, subtree: true });
  search();
}
