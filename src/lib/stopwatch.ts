// Measures time on devices whose clock may be set meanwhile, and whose timers stop while they sleep.

/** Returns a function that tells how many milliseconds have passed. */
export function startStopwatch(): () => number {
  const [time, timer] = [Date.now(), performance.now()];
  return () => Math.max(Date.now() - time, performance.now() - timer);
}
