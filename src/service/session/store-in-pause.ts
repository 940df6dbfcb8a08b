// Stores what people type in their next pause, because encrypting it at every key would be slow on cheap phones.
const pause = 500;

const waiting = new Set<() => void>();
let timer: ReturnType<typeof setTimeout> | undefined;
let lastCall = 0;

/** Forms call this many times at every key, so it does not restart the timer. */
export function storeInPause(store: () => void): void {
  waiting.add(store);
  lastCall = performance.now();
  timer ??= setTimeout(storeUnlessTyping, pause);
}

function storeUnlessTyping(): void {
  const rest = lastCall + pause - performance.now();
  if (rest > 0) timer = setTimeout(storeUnlessTyping, rest);
  else storeNow();
}

export function storeNow(): void {
  clearTimeout(timer);
  timer = undefined;
  const due = [...waiting];
  waiting.clear();
  for (const store of due) store();
}

/** A hidden page may be killed at any time. */
export function storeWhenHidden(): void {
  document.addEventListener('visibilitychange', () => document.hidden && storeNow());
}
