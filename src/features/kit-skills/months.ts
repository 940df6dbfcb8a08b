// The options for months. Fixed forms have the full names.
import { constants } from '../../config/constants';
import { type Choice, choicesOf } from '../../kit/choices';

/**
 * The texts must be separated by a comma and exactly one space. Values count from 1 and are
 * strings: 'Full Time, Part Time' gives '1' for Full Time and '2' for Part Time.
 */
export const numberedChoices = (texts: string): Choice[] =>
  texts.split(', ').map((text, index) => ({ value: String(index + 1), text }));

export const monthNames = numberedChoices(
  'January, February, March, April, May, June, July, August, September, October, November, December',
);

export const month = {
  choices: choicesOf(constants.months, 'id', 'val'),
  modes: { fixed: { choices: monthNames } },
};
