// Some popups open by themselves, for example for a call or a failed upload. A key or tap that was meant for something
// else must not answer them. This module tells them from those that the user has asked for, by a press or a request.

/** The longest pause between two keys of somebody who is typing, in milliseconds. */
const typingPause = 1500;
/** The same while an input method waits for the user to choose a word. */
const choicePause = 5000;

let typingUntil = 0;
let isHandling = false;
let handled: ReturnType<typeof setTimeout> | undefined;

/** Call this for events that may open a popup on purpose. Until the event has been handled, all popups are asked for. */
export function rememberPress(): void {
  isHandling = true;
  clearTimeout(handled);
  handled = setTimeout(() => {
    isHandling = false;
  });
}

/** Phones report many letters only as "input". */
export function rememberTyping(event: Event): void {
  const { key = '', isComposing } = event as KeyboardEvent;
  if (!isComposing && ['Enter', 'Escape'].includes(key)) return rememberPress();
  typingUntil = performance.now() + (isComposing ? choicePause : typingPause);
}

/** The time at which somebody who is typing will have paused. */
export const typingEnd = (): number => typingUntil;
export const isTyping = (): boolean => performance.now() < typingUntil;

/** For somebody who waits for a request, or turns to a popup. They may start to type again. */
export function endTyping(): void {
  typingUntil = 0;
}

export function requestFinished(): void {
  if (!isTyping()) rememberPress();
}

/** While a request is running, popups show its result, unless the user has begun to type again. */
export const isAskedFor = (isBusy: boolean): boolean => isHandling || (isBusy && !isTyping());
