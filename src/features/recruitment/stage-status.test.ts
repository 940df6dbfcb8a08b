/*
 * Checks the choice of button at the edges of its stage range, and the text for complete, partial
 * and missing experience.
 */
import { expect, test } from 'vitest';
import { buttonFor, experience } from './stage-status';

test.each([
  ['login', 90, 'logout'],
  ['login', 91, 'okay'],
  ['login', 0, 'okay'],
  ['dashboard', 90, undefined],
  ['acknowledgement', 60, 'okay'],
])('coming from %s at stage %d shows the button %s', (page, stage, button) => {
  expect(buttonFor(page, stage)).toBe(button);
});

// A minimum of 0 is a value, not a gap.
test.each([
  [{ minExperience: 0, maxExperience: 3 }, '0 - 3'],
  [{ minExperience: 5 }, '5'],
  [{}, '-'],
])('the experience %j is shown as %s', (details, text) => {
  expect(experience(details)).toBe(text);
});
