// What keyboards do everywhere: those on the screen, and real ones.
import { findAll } from '../screen/dom';

const inSight = window.visualViewport;

/** Some phones lay the keyboard over the page instead of shrinking it, and move the page under it. */
function measure(): void {
  if (!inSight) return;
  const page = document.documentElement;
  const { height, offsetTop, scale } = inSight;
  // A page that is zoomed has none.
  const covered = scale === 1 ? Math.max(0, page.clientHeight - height - offsetTop) : 0;
  page.style.setProperty('--keyboard', `${covered}px`);
}
inSight?.addEventListener('scroll', measure);

/**
 * A phone's keyboard takes half the screen: a short form keeps its button in sight above it, a long one the field that
 * is typed into.
 */
inSight?.addEventListener('resize', () => {
  measure();
  const field = document.activeElement;
  const form = field?.closest('form');
  if (!form) return;
  const shown = form.offsetHeight <= inSight.height ? form.querySelector('.button') : field;
  shown?.scrollIntoView({ block: 'nearest' });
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
