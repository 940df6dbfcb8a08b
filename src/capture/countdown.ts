// The countdown of a question.
import { startStopwatch } from '../lib/stopwatch';

export interface CountdownOptions {
  seconds: number;
  /** Called every second with the time left: "4 : 59". */
  onTick?(text: string): void;
  onEnd(): void;
}

/** Shows the full time at once. Returns a function that stops the countdown. */
export function startCountdown({ seconds, onTick, onEnd }: CountdownOptions): () => void {
  const elapsed = startStopwatch();
  onTick?.(timeLeft(seconds));
  const timer = setInterval(() => {
    const left = Math.round(seconds - elapsed() / 1000);
    if (left > 0) return onTick?.(timeLeft(left));
    clearInterval(timer);
    onEnd();
  }, 1000);
  return () => clearInterval(timer);
}

function timeLeft(seconds: number): string {
  return `${Math.floor(seconds / 60)} : ${String(seconds % 60).padStart(2, '0')}`;
}
