// The build inserts this script into the start page, after the static login screen. It loads the application, remembers
// what is typed and tapped meanwhile, and shows a message if loading fails. It must not import anything.
const login = document.querySelector<HTMLElement>('.login');
const script = document.querySelector<HTMLLinkElement>('link[rel="modulepreload"]')?.href ?? '';
const stylesheet = document.querySelector('style')?.dataset.file ?? '';

// Applicants who follow the link to a job need no login.
if (login) login.hidden = /qrcoderequisition|jobDescription/i.test(location.hash);

/** `start/first-screen.ts` reads these attributes. "Enter" in a field also clicks a button. */
login?.addEventListener('input', () => {
  login.dataset.typed = String(performance.now());
});
login?.addEventListener('click', ({ target }) => {
  const button = (target as Element).closest('button');
  if (button) login.dataset.tapped = String([...login.querySelectorAll('input, button')].indexOf(button));
});

/** Keeps the login form's values, except the password, across a reload, which a new release may require. */
const fields = () =>
  document.querySelectorAll<HTMLInputElement>('.login input:not([autocomplete="current-password"])');
function restoreFields(): void {
  try {
    const typed = JSON.parse(sessionStorage.typed);
    sessionStorage.removeItem('typed');
    for (const field of fields()) field.value ||= typed[field.id] ?? '';
  } catch {
    // Nothing was typed, or the browser blocks its storage.
  }
}
function keepFields(): void {
  try {
    sessionStorage.typed = JSON.stringify(
      Object.fromEntries([...fields()].map(({ id, value }) => [id, value])),
    );
  } catch {}
}
addEventListener('pagehide', keepFields);
// A phone may kill the page without further notice while its user reads the one-time password.
document.addEventListener('visibilitychange', keepFields);

/** The page itself contains only the styles of the login. */
const loadStyles = () =>
  new Promise((resolve, reject) => {
    const styles = document.createElement('link');
    styles.onload = resolve;
    styles.onerror = reject;
    styles.rel = 'stylesheet';
    styles.href = stylesheet;
    document.head.append(styles);
  });
const load = () => loadStyles().then(() => import(/* @vite-ignore */ script));

// Safari never requests a script again that once failed to load, not even after a reload, unless `fetch` does.
addEventListener(
  'error',
  ({ target }) => {
    if (target instanceof HTMLLinkElement && target.rel === 'modulepreload')
      fetch(target.href).catch(() => {});
  },
  true,
);

/** Longer than the scripts take on a slow connection, in milliseconds. */
const loadTimeout = 15_000;

/** Retries once without a message, in case the connection was lost for a moment. */
function loadApplication(): void {
  restoreFields();
  const late = setTimeout(offerRetry, loadTimeout, 'The application is taking a long time to load.');
  load()
    .catch(() => new Promise((resolve) => setTimeout(resolve, 1000)).then(() => fetch(script)).then(load))
    .then(removeNotice, () => offerRetry())
    .finally(() => clearTimeout(late));
}

const removeNotice = () => document.querySelector('.not-loaded')?.remove();

function offerRetry(reason = 'The application could not be loaded.'): void {
  removeNotice();
  const notice = document.createElement('div');
  notice.className = 'not-loaded';
  notice.role = 'alert';
  notice.innerHTML = `<p>${reason} Please check your internet connection.</p><button class="button">Try again</button>`;
  notice.querySelector('button')?.addEventListener('click', async () => {
    notice.remove();
    // After a new release, only a reload finds its scripts. Offline, a reload would leave an empty page.
    const signal = AbortSignal.timeout(loadTimeout);
    const page = await fetch(location.href, { cache: 'no-store', signal }).catch(() => undefined);
    if (page?.ok) location.reload();
    else offerRetry();
  });
  document.body.append(notice);
}

// Waits for the first frame, which even reading the storage would delay.
if (document.hidden) loadApplication();
else requestAnimationFrame(() => setTimeout(loadApplication));

export {};
