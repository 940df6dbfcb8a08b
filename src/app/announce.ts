// Announces changes to screen readers, for users who cannot see them.
import { find } from '../screen/dom';

/** Long enough to be read out. Afterwards the text is removed, so that it is not found when reading the page. */
const duration = 5000;
let clearTimer: ReturnType<typeof setTimeout> | undefined;
/** Not read from the page, which the browser may have translated. */
let announced = '';

/**
 * Uses an existing element, because screen readers ignore the text of a new one. They also ignore a text that stays the
 * same: `again` makes a difference that is not heard, for instance for the second of two equal messages.
 */
export function announce(text: string, { again = false } = {}): void {
  const place = find('#spoken');
  const isSame = announced === text;
  if (!place || (isSame && !again)) return;
  announced = isSame ? `${text}\u00a0` : text;
  place.textContent = announced;
  clearTimeout(clearTimer);
  if (text) clearTimer = setTimeout(announce, duration, '');
}
