// What the card of a stored record says.
import { translateText } from '../app/translation';

/** A label and the text behind it; without a text the line is left out. */
export type CardLine = readonly [label: string, text: string | undefined];

/** Nothing for what was not asked. */
export const yesOrNo = (flag?: boolean | ''): string | undefined =>
  typeof flag === 'boolean' ? translateText(flag ? 'Yes' : 'No') : undefined;
