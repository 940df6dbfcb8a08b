// Some users double-tap buttons. If the first tap changes the screen, the second one would press whatever is now in the
// same place, and for instance close an unread alert, accept an offer or skip a question.

/** How long after the first tap a second one is ignored, in milliseconds. */
const duration = 500;

let last: PointerEvent | undefined;
/** Not the event's own time: a busy phone handles both taps late, one right after the other. */
let handledAt = 0;

export function rememberTap(event: PointerEvent): void {
  last = event;
  handledAt = performance.now();
}

/**
 * Call it when a popup has been opened or closed. Covers the place of the tap at once, since a slow phone draws the popup
 * later, and popups slide into their place.
 */
export function blockSecondTap(): void {
  if (!last || performance.now() - handledAt > duration) return;
  const cover = document.createElement('div');
  cover.className = 'tap-cover';
  cover.style.left = `${last.clientX}px`;
  cover.style.top = `${last.clientY}px`;
  // The focus stays where it is.
  cover.addEventListener('mousedown', (event) => event.preventDefault());
  document.body.append(cover);
  setTimeout(() => cover.remove(), duration);
}

/** For a new question or tab, which may also take a moment after the tap to appear. */
export function ignoreSecondTap(place: HTMLElement): void {
  place.style.pointerEvents = 'none';
  setTimeout(() => {
    place.style.pointerEvents = '';
  }, duration);
}
