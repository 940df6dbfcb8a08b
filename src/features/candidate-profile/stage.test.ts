import { expect, test } from 'vitest';
import { stageRules } from './stage';

test.each([
  ['69', 'forward'],
  [70, 'greyed forward'],
  ['139', 'greyed forward'],
  ['140', 'print'],
  ['', 'greyed forward'],
  [undefined, 'greyed forward'],
])('at stage %s HR sees %s', (stage, button) => {
  const { forwardVisible, forwardEnabled, printVisible } = stageRules(stage);
  const forward = forwardVisible && (forwardEnabled ? 'forward' : 'greyed forward');
  expect([forward, printVisible && 'print'].filter(Boolean)).toEqual([button]);
});

test('documents are open at one stage only', () => {
  expect([109, '110', 111].map((stage) => stageRules(stage).documentsOpen)).toEqual([false, true, false]);
});
