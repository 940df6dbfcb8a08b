// Counts the seconds of a question down, towards a point in time: a phone that sleeps stops its timers.

export interface CountdownOptions {
  seconds: number;
  /** The time left as text, every second: "4 : 59". */
  tick?(text: string): void;
  over(): void;
}

/** Returns what stops it. */
export function startCountdown({ seconds, tick, over }: CountdownOptions): () => void {
  const end = Date.now() + seconds * 1000;
  const timer = setInterval(() => {
    const left = Math.round((end - Date.now()) / 1000);
    if (left > 0) return tick?.(timeLeft(left));
    clearInterval(timer);
    over();
  }, 1000);
  return () => clearInterval(timer);
}

function timeLeft(seconds: number): string {
  return `${Math.floor(seconds / 60)} : ${String(seconds % 60).padStart(2, '0')}`;
}
