// What the cards of stored records show.
import { translateText } from '../app/translation';

/** A label and its text; lines without a text are left out. */
export type CardLine = readonly [label: string, text: string | undefined];

/** Undefined if the question was never asked. */
export const yesOrNo = (flag?: boolean | ''): string | undefined =>
  typeof flag === 'boolean' ? translateText(flag ? 'Yes' : 'No') : undefined;
