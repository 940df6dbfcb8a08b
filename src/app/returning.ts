// Refreshes screens when the user returns to the application, from another tab or application or after a phone's sleep.
import type { View } from '../screen/view';
import { vent } from './events';

document.addEventListener('visibilitychange', () => {
  if (!document.hidden) refreshScreens();
});

/** Also runs when the user opens the current screen again from the menu. */
export function refreshScreens(): void {
  vent.trigger('app:returned');
}

/** For screens whose data may have changed meanwhile. */
export function onReturn(view: View, refresh: () => unknown): void {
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
