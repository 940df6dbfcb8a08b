/*
 * Fires ten 'online' events, one second apart on a fake clock, and expects four refreshes, so
 * several events share one.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { vent } from '../app/events';
import { settings } from '../config/settings';
import { watchNetwork } from './network';

afterEach(() => vi.useRealTimers());

test('a connection that comes and goes refreshes the screen every few seconds at most', () => {
  vi.useFakeTimers();
  // Makes watchNetwork listen on the window, where dispatchEvent fires.
  settings.webApp = true;
  watchNetwork();
  const refresh = vi.fn();
  vent.on('app:returned', refresh);
  for (let second = 0; second < 10; second++) {
    dispatchEvent(new Event('online'));
    vi.advanceTimersByTime(1000);
  }
  expect(refresh).toHaveBeenCalledTimes(4);
});
