// Global keyboard behaviour, for both on-screen and physical keyboards.
import { findAll } from '../screen/dom';

const viewport = window.visualViewport;

/** On some phones the keyboard covers the page instead of resizing it, and scrolls the page behind it. */
function updateKeyboardHeight(): void {
  if (!viewport) return;
  const page = document.documentElement;
  const { height, offsetTop, scale } = viewport;
  // When the user has zoomed in, the difference is not caused by a keyboard.
  const covered = scale === 1 ? Math.max(0, page.clientHeight - height - offsetTop) : 0;
  page.style.setProperty('--keyboard', `${covered}px`);
}
viewport?.addEventListener('scroll', updateKeyboardHeight);

/**
 * After the keyboard has opened, keeps the submit button of a short form visible, or the focused field of a
 * long one.
 */
viewport?.addEventListener('resize', () => {
  updateKeyboardHeight();
  const field = document.activeElement;
  const form = field?.closest('form');
  if (!form) return;
  const target = form.offsetHeight <= viewport.height ? form.querySelector('.button') : field;
  target?.scrollIntoView({ block: 'nearest' });
});

/** The code of keys that an input method handles. Safari has no other sign that Enter confirms a composed word. */
const inputMethodKey = 229;

/** Such keys are not meant for the page: Enter must not send half a message, nor Escape close a popup. */
document.addEventListener(
  'keydown',
  (event) => {
    if (event.isComposing || event.keyCode === inputMethodKey) event.stopPropagation();
  },
  true,
);

/** Enter and Space open the picker of a read-only field, as they would click a button. */
document.addEventListener('keydown', (event) => {
  const { target, key } = event;
  if (!(target instanceof HTMLInputElement) || !target.readOnly || !['Enter', ' '].includes(key)) return;
  event.preventDefault();
  target.click();
});

let strayLetterAt = Number.NEGATIVE_INFINITY;

/**
 * Whoever types letters while a popup's button has the focus wants to write into a field, so the space between two words
 * must not press the button.
 */
document.addEventListener(
  'keydown',
  (event) => {
    const { target, key, timeStamp, ctrlKey, metaKey, altKey } = event;
    const isText = target instanceof Element && target.matches('input, textarea, select');
    const isInPopup = target instanceof Element && !!target.closest('.popup_outer');
    if (!isInPopup || isText || ctrlKey || metaKey || altKey) return;
    if (key.length === 1 && key !== ' ') strayLetterAt = timeStamp;
    else if ([' ', 'Enter'].includes(key) && timeStamp - strayLetterAt < 1500) event.preventDefault();
  },
  true,
);

const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** The arrow keys move between tabs. If the tab's panel is already in the page, it also opens. */
document.addEventListener('keydown', (event) => {
  const { target, key, altKey } = event;
  const step = steps[key];
  const tab = target instanceof Element && target.closest<HTMLElement>('[role="tab"]');
  // Alt with an arrow key is the browser's shortcut for back and forward.
  if (!tab || !step || altKey) return;
  const tabs = findAll('[role="tab"]:not(:disabled)', tab.closest('[role="tablist"]') ?? document);
  const offset = document.documentElement.dir === 'rtl' ? -step : step;
  const next = tabs[(tabs.indexOf(tab) + offset + tabs.length) % tabs.length];
  event.preventDefault();
  next?.focus();
  if (next?.hasAttribute('aria-controls')) next.click();
});
