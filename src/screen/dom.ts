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

/** For code that measures or focuses: both force a layout, which would delay the next frame on a slow phone. */
export function afterFrame(run: () => void): void {
  requestAnimationFrame(() => setTimeout(run));
}

/** For new content. An animation would still be running when the content itself scrolls something into view. */
export function scrollToTop(): void {
  scrollTo({ top: 0, behavior: 'instant' });
}

/** Ignores taps for a moment, since the second half of a double tap was meant for what was here before. */
export function ignoreSecondTap(place: HTMLElement): void {
  place.style.pointerEvents = 'none';
  setTimeout(() => {
    place.style.pointerEvents = '';
  }, 500);
}
