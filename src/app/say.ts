// For those who hear the page: what others see happen without a change of the focus.
import { find } from '../screen/dom';

/** Only a place that is there before its text is read out; an empty text makes it ready for the same words again. */
export function say(text: string): void {
  const place = find('#spoken');
  if (place) place.textContent = text;
}
