// Helpers for finding and changing elements by id or hook class.

export type Root = ParentNode;

/** Finds the first match; the caller chooses its type. */
export function find<E extends HTMLElement = HTMLElement>(
  selector: string,
  root: Root = document,
): E | undefined {
  return root.querySelector<E>(selector) ?? undefined;
}

export function findAll<E extends HTMLElement = HTMLElement>(selector: string, root: Root = document): E[] {
  return [...root.querySelectorAll<E>(selector)];
}

/** Shows or hides every element that matches. */
export function setVisible(selector: string, visible: boolean, root: Root = document): void {
  for (const element of findAll(selector, root)) element.hidden = !visible;
}

export function isVisible(element: HTMLElement | undefined): boolean {
  return !!element?.isConnected && !element.closest('[hidden]');
}

export function inputValue(selector: string, root: Root = document): string {
  return find<HTMLInputElement>(selector, root)?.value ?? '';
}

/** The element and what surrounds it on its page or popup, from the inside out. */
export function placeOf(element: HTMLElement): readonly HTMLElement[] {
  const place = [element];
  const page = element.closest('#bodyRegion, #popupRegion, #popupRegionSecond');
  for (let at = element.parentElement; page && at && at !== page; at = at.parentElement) place.push(at);
  return place;
}

/** Focuses the element or, if it is gone, hidden or disabled by now, the nearest one that still surrounds its place. */
export function focusPlace(place: readonly HTMLElement[]): boolean {
  return place.some((element) => {
    // Makes a container focusable.
    if (element.tabIndex < 0) element.tabIndex = -1;
    element.focus({ preventScroll: true });
    return element === document.activeElement;
  });
}

/** If the change removes the element that has the focus, its successor gets it, or else what is near its place. */
export function keepingFocus(root: Element, change: () => void): void {
  const { activeElement } = document;
  const place =
    activeElement instanceof HTMLElement && root.contains(activeElement) && placeOf(activeElement);
  change();
  if (!place || document.activeElement !== document.body) return;
  focusPlace(place.map((element) => (!element.isConnected && successorOf(element, root)) || element));
}

/** The element with the same id or, for want of an id, the only control with the same attributes. */
function successorOf(element: HTMLElement, root: Element): HTMLElement | undefined {
  if (element.id) return find(`#${CSS.escape(element.id)}`, root);
  if (!element.matches('button, a, input')) return undefined;
  const tag = element.cloneNode();
  const same = findAll(element.localName, root).filter((other) => other.cloneNode().isEqualNode(tag));
  return same.length === 1 ? same[0] : undefined;
}

/** For code that measures or focuses: both force a layout, which would delay the next frame on a slow phone. */
export function afterFrame(run: () => void): void {
  requestAnimationFrame(() => setTimeout(run));
}

/** For new content. An animation would still be running when the content itself scrolls something into view. */
export function scrollToTop(): void {
  scrollTo({ top: 0, behavior: 'instant' });
}
