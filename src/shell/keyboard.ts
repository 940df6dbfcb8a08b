// Global keyboard behaviour, for both on-screen and physical keyboards.
import { findAll } from '../screen/dom';

const inSight = window.visualViewport;

/** On some phones the keyboard covers the page instead of resizing it, and scrolls the page behind it. */
function measure(): void {
  if (!inSight) return;
  const page = document.documentElement;
  const { height, offsetTop, scale } = inSight;
  // When the user has zoomed in, the difference is not caused by a keyboard.
  const covered = scale === 1 ? Math.max(0, page.clientHeight - height - offsetTop) : 0;
  page.style.setProperty('--keyboard', `${covered}px`);
}
inSight?.addEventListener('scroll', measure);

/**
 * After the keyboard has opened, keeps the submit button of a short form visible, or the focused field of a long one.
 */
inSight?.addEventListener('resize', () => {
  measure();
  const field = document.activeElement;
  const form = field?.closest('form');
  if (!form) return;
  const shown = form.offsetHeight <= inSight.height ? form.querySelector('.button') : field;
  shown?.scrollIntoView({ block: 'nearest' });
});

/** Enter and Space open the picker of a read-only field, as they would click a button. */
document.addEventListener('keydown', (event) => {
  const { target, key } = event;
  if (!(target instanceof HTMLInputElement) || !target.readOnly || !['Enter', ' '].includes(key)) return;
  event.preventDefault();
  target.click();
});

const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** The arrow keys move between tabs. If the tab's panel is already in the page, it also opens. */
document.addEventListener('keydown', (event) => {
  const { target, key, altKey } = event;
  const step = steps[key];
  const from = target instanceof Element && target.closest<HTMLElement>('[role="tab"]');
  // Alt with an arrow key is the browser's shortcut for back and forward.
  if (!from || !step || altKey) return;
  const tabs = findAll('[role="tab"]:not(:disabled)', from.closest('[role="tablist"]') ?? document);
  const ahead = document.documentElement.dir === 'rtl' ? -step : step;
  const next = tabs[(tabs.indexOf(from) + ahead + tabs.length) % tabs.length];
  event.preventDefault();
  next?.focus();
  if (next?.hasAttribute('aria-controls')) next.click();
});
