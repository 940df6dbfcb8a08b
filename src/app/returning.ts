// Somebody comes back to the application: from another tab or application, or with a phone that has slept.
import type { View } from '../screen/view';
import { vent } from './events';

document.addEventListener('visibilitychange', () => {
  if (!document.hidden) refreshScreens();
});

/** Also for who taps the way to the screen that is open. */
export function refreshScreens(): void {
  vent.trigger('app:returned');
}

/** For a screen of which something may have changed meanwhile. */
export function onReturn(view: View, look: () => unknown): void {
  view.onceClosed(vent.on('app:returned', look));
}
