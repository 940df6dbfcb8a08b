// A message that comes up while a button is being pressed would push it away from under the finger, and the tap would
// go into the void. What can wait, waits until the tap is over.

/** On a phone the click comes a moment after the finger is gone. */
const afterwards = 100;

let isDown = false;
let released = 0;
let waiting: (() => void)[] = [];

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
      released = Date.now();
      setTimeout(runWaiting, afterwards);
    },
    true,
  );
}

function runWaiting(): void {
  if (isDown) return;
  const due = waiting;
  waiting = [];
  for (const run of due) run();
}

export function afterTap(run: () => void): void {
  if (isDown || Date.now() - released < afterwards) waiting.push(run);
  else run();
}
