// Small helpers for elements that screens look up by id or hook class.

export type Root = ParentNode;

/** The first element that matches, typed as the caller expects it. */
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

/** Whatever measures or focuses has the browser lay out the page at once: on a slow phone a tap shows later for it. */
export function afterFrame(run: () => void): void {
  requestAnimationFrame(() => setTimeout(run));
}

/** The second tap of a nervous thumb was meant for what stood in this place before. */
export function ignoreSecondTap(place: HTMLElement): void {
  place.style.pointerEvents = 'none';
  setTimeout(() => {
    place.style.pointerEvents = '';
  }, 500);
}
