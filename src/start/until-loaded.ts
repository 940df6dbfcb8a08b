// The build writes this into the start page, behind the login screen, which shows at once. It loads the application,
// keeps what is typed and tapped until that takes over, and says so when it does not come. It imports nothing.
const login = document.querySelector<HTMLElement>('.login');
const script = document.querySelector<HTMLLinkElement>('link[rel="modulepreload"]')?.href ?? '';

/** The application finds here which button was tapped, and when the last key was typed. "Enter" in a field taps one. */
login?.addEventListener('input', () => {
  login.dataset.typed = String(performance.now());
});
login?.addEventListener('click', ({ target }) => {
  const button = (target as Element).closest('button');
  if (button) login.dataset.tapped = String([...login.querySelectorAll('input, button')].indexOf(button));
});

/** A reload, which a new release asks for, brings back what stands in the login form, but for the password. */
const fields = () =>
  document.querySelectorAll<HTMLInputElement>('.login input:not([autocomplete="current-password"])');
function bringBack(): void {
  try {
    const typed = JSON.parse(sessionStorage.typed);
    sessionStorage.removeItem('typed');
    for (const field of fields()) field.value ||= typed[field.id] ?? '';
  } catch {
    // Nothing was typed, or the browser blocks its storage.
  }
}
addEventListener('pagehide', () => {
  try {
    sessionStorage.typed = JSON.stringify(
      Object.fromEntries([...fields()].map(({ id, value }) => [id, value])),
    );
  } catch {}
});

const load = () => import(/* @vite-ignore */ script);

/** Longer than the scripts take on a slow line, in milliseconds. */
const patience = 15_000;

/** Lines drop for a moment: the second try is nobody's business. */
function takeOver(): void {
  bringBack();
  const late = setTimeout(offerAnotherTry, patience, 'The application is taking long to load.');
  load()
    .catch(() => new Promise((resolve) => setTimeout(resolve, 1000)).then(load))
    .then(withdrawOffer, () => offerAnotherTry())
    .finally(() => clearTimeout(late));
}

const withdrawOffer = () => document.querySelector('.not-loaded')?.remove();

function offerAnotherTry(reason = 'The application could not be loaded.'): void {
  withdrawOffer();
  const notice = document.createElement('div');
  notice.className = 'not-loaded';
  notice.role = 'alert';
  notice.innerHTML = `<p>${reason} Please check your internet connection.</p><button class="button">Try again</button>`;
  notice.querySelector('button')?.addEventListener('click', async () => {
    notice.remove();
    // Only a fresh page knows the script of a new release. Without a line there would be no page at all.
    const signal = AbortSignal.timeout(patience);
    const page = await fetch(location.href, { cache: 'no-store', signal }).catch(() => undefined);
    if (page?.ok) location.reload();
    else offerAnotherTry();
  });
  document.body.append(notice);
}

// A frame comes first: even a look at the storage would hold it up.
if (document.hidden) takeOver();
else requestAnimationFrame(() => setTimeout(takeOver));

export {};
