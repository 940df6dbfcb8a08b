/*
 * Presses Enter in an input and counts the calls of one spy that listens on both the input and the
 * document.
 */
import { expect, test, vi } from 'vitest';
import './keyboard';

test('the page ignores keys that belong to an input method, also in Safari', () => {
  const input = document.body.appendChild(document.createElement('input'));
  const pressed = vi.fn();
  input.addEventListener('keydown', pressed);
  document.addEventListener('keydown', pressed);
  const press = (options: KeyboardEventInit) =>
    input.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, ...options }));
  press({ isComposing: true });
  press({ keyCode: 229 });
  expect(pressed).not.toHaveBeenCalled();
  press({ keyCode: 13 });
  // One ordinary press counts twice, at the input and after bubbling.
  expect(pressed).toHaveBeenCalledTimes(2);
});
