// For those who hear the page: what others see happen without a change of the focus.
import { find } from '../screen/dom';

/** Long enough to be read out; who reads the page later must not come upon it. */
const stays = 5000;
let forgetting: ReturnType<typeof setTimeout> | undefined;

/** Only a place that is there before its text is read out: the frame has one. */
export function announce(text: string): void {
  const place = find('#spoken');
  if (!place || place.textContent === text) return;
  place.textContent = text;
  clearTimeout(forgetting);
  if (text) forgetting = setTimeout(announce, stays, '');
}
