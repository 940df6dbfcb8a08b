/*
 * Checks the stage rules at their boundaries: which button HR sees, and when documents can be
 * uploaded.
 */
import { expect, test } from 'vitest';
import { stageRules } from './stage';

test.each([
  ['69', 'forward'],
  [70, 'disabled forward'],
  ['139', 'disabled forward'],
  ['140', 'print'],
  ['', 'disabled forward'],
  [undefined, 'disabled forward'],
])('at stage %s HR sees %s', (stage, button) => {
  const { forwardVisible, forwardEnabled, printVisible } = stageRules(stage);
  const forward = forwardVisible && (forwardEnabled ? 'forward' : 'disabled forward');
  // At '139' the list is ['disabled forward', false], and the filter drops false, so exactly one
  // button must remain.
  expect([forward, printVisible && 'print'].filter(Boolean)).toEqual([button]);
});

test('documents can be uploaded at one stage only', () => {
  expect([109, '110', 111].map((stage) => stageRules(stage).documentsOpen)).toEqual([false, true, false]);
});
