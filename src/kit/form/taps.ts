// A message that comes up while a button is being pressed would push it away from under the finger, and the tap would
// go into the void. What can wait, waits until the tap is over.

/** On a phone the click comes a moment after the finger is gone. */
const clickDelay = 100;

let isDown = false;
let releasedAt = 0;
let pending: (() => void)[] = [];

addEventListener(
  'pointerdown',
  () => {
    isDown = true;
  },
  true,
);

for (const end of ['pointerup', 'pointercancel']) {
  addEventListener(
    end,
    () => {
      isDown = false;
      releasedAt = Date.now();
      setTimeout(runPending, clickDelay);
    },
    true,
  );
}

function runPending(): void {
  if (isDown) return;
  const due = pending;
  pending = [];
  for (const run of due) run();
}

export function afterTap(run: () => void): void {
  if (isDown || Date.now() - releasedAt < clickDelay) pending.push(run);
  else run();
}
