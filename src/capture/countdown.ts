// The countdown of a question. It calculates the time left from the clock, because timers stop while a phone
// is asleep.

export interface CountdownOptions {
  seconds: number;
  /** Called every second with the time left: "4 : 59". */
  onTick?(text: string): void;
  onEnd(): void;
}

/** Shows the full time at once. Returns a function that stops the countdown. */
export function startCountdown({ seconds, onTick, onEnd }: CountdownOptions): () => void {
  const end = Date.now() + seconds * 1000;
  onTick?.(timeLeft(seconds));
  const timer = setInterval(() => {
    const left = Math.round((end - Date.now()) / 1000);
    if (left > 0) return onTick?.(timeLeft(left));
    clearInterval(timer);
    onEnd();
  }, 1000);
  return () => clearInterval(timer);
}

function timeLeft(seconds: number): string {
  return `${Math.floor(seconds / 60)} : ${String(seconds % 60).padStart(2, '0')}`;
}
