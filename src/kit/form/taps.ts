// A message that appears during a tap moves the button away from under the finger, and the tap would have no effect. So
// such messages wait until the tap is over.

/** Phones fire the click a moment after the finger is lifted. */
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
