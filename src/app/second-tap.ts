// Some users double-tap buttons. If the first tap opens or closes a popup, the second one would press whatever is now
// in the same place, and for instance close an unread alert.
import { afterFrame, ignoreSecondTap } from '../screen/dom';

let last: PointerEvent | undefined;

export function rememberTap(event: PointerEvent): void {
  last = event;
}

/** Call it when a popup has been opened or closed. */
export function blockSecondTap(): void {
  const tap = last;
  if (!tap || performance.now() - tap.timeStamp > 500) return;
  afterFrame(() => {
    const under = document.elementFromPoint(tap.clientX, tap.clientY);
    const pressed = under?.closest<HTMLElement>('button, a, label, input, select, textarea');
    if (pressed) ignoreSecondTap(pressed);
  });
}
