// Others work at the same time: on a second device, or in HR. So what a screen has loaded is loaded again, in the
// background, whenever the user returns to it: from another window, tab or application, or after a phone's sleep.
import type { View } from '../screen/view';
import { vent } from './events';

/** The least time between two refreshes, in milliseconds. */
const interval = 3000;
/** Browsers report a return twice: the page is visible again, and its window has the focus. */
const together = 100;

let refreshedAt = -interval;
let next: ReturnType<typeof setTimeout> | undefined;

/** Several calls in a row cause one refresh, for example on a line that comes and goes. */
export function refreshSoon(): void {
  if (document.hidden) return;
  const wait = Math.max(together, refreshedAt + interval - performance.now());
  next ??= setTimeout(refreshScreens, wait);
}

document.addEventListener('visibilitychange', refreshSoon);
addEventListener('focus', refreshSoon);

/** `isAsked`: the user has opened the current screen again from the menu. */
export function refreshScreens(isAsked = false): void {
  clearTimeout(next);
  next = undefined;
  // The user has left again, and will return.
  if (document.hidden) return;
  refreshedAt = performance.now();
  vent.trigger('app:returned', isAsked);
}

/** For screens whose data may have changed meanwhile. Those with a `Loaded` call its `keepUpToDate` instead. */
export function onReturn(view: View, refresh: (isAsked: boolean) => unknown): void {
  view.onceClosed(vent.on('app:returned', refresh));
}

/** For a text that depends on the time, because pages may stay open for days. */
export function redrawWhenChanged(view: View, read: () => unknown): void {
  let shown = read();
  const timer = setInterval(() => {
    const now = read();
    if (now === shown) return;
    shown = now;
    view.render();
  }, 1000);
  view.onceClosed(() => clearInterval(timer));
}
