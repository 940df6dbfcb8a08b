// A nervous thumb taps twice. When the first tap opens or closes a popup, the second one would press whatever has come
// under the thumb, and close an alert that nobody has read.
import { afterFrame, ignoreSecondTap } from '../screen/dom';

let last: PointerEvent | undefined;

document.addEventListener('pointerdown', (event) => {
  last = event;
});

/** Called once the screen has changed. */
export function spareFromSecondTap(): void {
  const tap = last;
  if (!tap || performance.now() - tap.timeStamp > 500) return;
  afterFrame(() => {
    const under = document.elementFromPoint(tap.clientX, tap.clientY);
    const pressed = under?.closest<HTMLElement>('button, a, label, input, select, textarea');
    if (pressed) ignoreSecondTap(pressed);
  });
}
