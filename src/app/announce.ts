// Announces changes to screen readers, for users who cannot see them.
import { find } from '../screen/dom';

/** Long enough to be read out. Afterwards the text is removed, so that it is not found when reading the page. */
const duration = 5000;
let clearTimer: ReturnType<typeof setTimeout> | undefined;

/** Uses an existing element, because screen readers ignore the text of a new one. */
export function announce(text: string): void {
  const place = find('#spoken');
  if (!place || place.textContent === text) return;
  place.textContent = text;
  clearTimeout(clearTimer);
  if (text) clearTimer = setTimeout(announce, duration, '');
}
