// A phone's keyboard takes half the screen: a short form keeps its button in sight above it, a long one
// the field that is typed into.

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
