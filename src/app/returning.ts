// Somebody comes back to the application: from another tab or application, or with a phone that has slept.
import type { View } from '../screen/view';

/** For a screen of which something may have changed meanwhile. */
export function onReturn(view: View, look: () => unknown): void {
  const returned = () => void (document.hidden || look());
  document.addEventListener('visibilitychange', returned);
  view.onceClosed(() => document.removeEventListener('visibilitychange', returned));
}
