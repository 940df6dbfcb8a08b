// What the card of a stored record says.
import { translateText } from '../app/translation';

/** A label and the text behind it; without a text the line is left out. */
export type CardLine = readonly [label: string, text: string | undefined];

/** Nothing for what is neither. */
export function yesOrNo(flag: unknown): string | undefined {
  const text = { '1': 'Yes', true: 'Yes', '0': 'No', false: 'No' }[String(flag).toLowerCase()];
  return text && translateText(text);
}
