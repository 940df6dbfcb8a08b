// Nobody answers what they have not read. Users tap twice, out of habit or because the line is slow, and would press
// whatever has appeared in the same place: accept an offer, close an unread alert, or skip a question.

/** How long nothing answers what has just appeared, in milliseconds. */
const duration = 500;

/** The latest protection of each place. */
const protections = new WeakMap<Element, object>();

/** Call it for what has appeared, such as a popup or a new question. */
export function protectUnread(place: HTMLElement): void {
  const protection = {};
  protections.set(place, protection);
  // Its style ignores taps.
  place.classList.add('unread');
  const end = () => protections.get(place) === protection && markRead(place);
  // A slow phone takes a moment to draw it.
  requestAnimationFrame(() => setTimeout(end, duration));
}

const markRead = (place: Element) => place.classList.remove('unread');

export const isUnread = (place: Element): boolean => place.classList.contains('unread');

/** Ignores the keys that press buttons and send forms. */
export function ignoreEarlyKeys(event: KeyboardEvent): void {
  const { target, key, repeat } = event;
  const place = target instanceof Element && target.closest<HTMLElement>('.unread');
  if (!place) return;
  const isText = target.matches('input, textarea');
  if (key !== 'Enter' && (key !== ' ' || isText)) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  // The key is still held down.
  if (repeat) protectUnread(place);
}

/** Whoever writes in a popup has seen it. */
export function readByWriting({ target }: Event): void {
  const place = target instanceof Element && target.closest('.unread');
  if (place) markRead(place);
}

let last: PointerEvent | undefined;
/** Not the event's own time: a busy phone handles both taps late, one right after the other. */
let handledAt = 0;

export function rememberTap(event: PointerEvent): void {
  last = event;
  handledAt = performance.now();
}

/** Covers the place of the last tap for a moment. Call it when a popup closes, or if something else moves there. */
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
