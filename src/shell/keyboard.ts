// What keyboards do everywhere: those on the screen, and real ones.
import { findAll } from '../screen/dom';

/**
 * A phone's keyboard takes half the screen: a short form keeps its button in sight above it, a long one the field that
 * is typed into.
 */
window.visualViewport?.addEventListener('resize', (event) => {
  const page = document.documentElement;
  const { height, offsetTop, scale } = event.target as VisualViewport;
  // Some phones lay the keyboard over the page instead of shrinking it; a page that is zoomed has none.
  const covered = scale === 1 ? Math.max(0, page.clientHeight - height - offsetTop) : 0;
  page.style.setProperty('--keyboard', `${covered}px`);
  const field = document.activeElement;
  const form = field?.closest('form');
  if (!form) return;
  const inSight = form.offsetHeight <= height ? form.querySelector('.button') : field;
  inSight?.scrollIntoView({ block: 'nearest' });
});

/** A field that only opens a picker opens it as a button would. */
document.addEventListener('keydown', (event) => {
  const { target, key } = event;
  if (!(target instanceof HTMLInputElement) || !target.readOnly || !['Enter', ' '].includes(key)) return;
  event.preventDefault();
  target.click();
});

const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** Arrow keys walk along tabs, the way they point; a tab whose panel is there already opens at once. */
document.addEventListener('keydown', (event) => {
  const { target, key, altKey } = event;
  const step = steps[key];
  const from = target instanceof Element && target.closest<HTMLElement>('[role="tab"]');
  // With "Alt" the browser steps back or forward.
  if (!from || !step || altKey) return;
  const tabs = findAll('[role="tab"]:not(:disabled)', from.closest('[role="tablist"]') ?? document);
  const ahead = document.documentElement.dir === 'rtl' ? -step : step;
  const next = tabs[(tabs.indexOf(from) + ahead + tabs.length) % tabs.length];
  event.preventDefault();
  next?.focus();
  if (next?.hasAttribute('aria-controls')) next.click();
});
