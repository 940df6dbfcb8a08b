/*
 * Checks with fake timers that the countdown follows the clock and not the number of ticks.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startCountdown } from './countdown';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('the countdown includes the time that a phone was asleep', () => {
  const texts: string[] = [];
  const onEnd = vi.fn();
  startCountdown({ seconds: 300, onTick: (text) => texts.push(text), onEnd });
  vi.advanceTimersByTime(1000);
  // Moves the clock without running timers, as sleep does: 292 of 300 seconds are then gone at the
  // second tick.
  vi.setSystemTime(Date.now() + 290_000);
  vi.advanceTimersByTime(1000);
  expect(texts).toEqual(['5 : 00', '4 : 59', '0 : 08']);
  vi.advanceTimersByTime(8000);
  expect(onEnd).toHaveBeenCalledOnce();
});
