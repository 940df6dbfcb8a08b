/*
 * Simulates returns to the page under fake timers and checks how many refreshes follow, and that
 * closing the view ends them.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { View } from '../screen/view';
import { onReturn } from './returning';

afterEach(() => vi.useRealTimers());

test('a return refreshes a screen once, and several returns after a pause', () => {
  vi.useFakeTimers();
  const view = new View();
  const refresh = vi.fn();
  onReturn(view, refresh);
  const comeBack = () => {
    document.dispatchEvent(new Event('visibilitychange'));
    dispatchEvent(new Event('focus'));
  };
  // The first refresh comes at 100 ms, so the next may come at 3100: at 2700 the count is still 1,
  // at 3200 it is 2.
  const counts = [200, 0, 0, 2500, 500, 10_000].map((pause) => {
    comeBack();
    vi.advanceTimersByTime(pause);
    return refresh.mock.calls.length;
  });
  expect(counts).toEqual([1, 1, 1, 1, 2, 3]);
  view.close();
  comeBack();
  vi.runAllTimers();
  expect(refresh).toHaveBeenCalledTimes(3);
});
