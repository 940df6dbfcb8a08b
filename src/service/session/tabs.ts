// One browser, one person: of several tabs, the one where somebody logged in last holds the session's lock. The
// browser frees it when that tab closes. Phones have one page; on plain http there are no locks, and no tab is told.
import { currentPerson, isLoggedIn } from '../../app/person';
import { settings } from '../../config/settings';

const session = 'session';

let holder: number | undefined;

/** `lost` runs when somebody has logged in in another tab. */
export function holdSession(lost: () => void): void {
  const person = currentPerson();
  // Taking the lock from oneself would look like another tab's login.
  if (!settings.webApp || holder === person) return;
  holder = person;
  const forever = () => new Promise<never>(() => {});
  navigator.locks?.request(session, { steal: true }, forever).catch(({ name }: DOMException) => {
    // A browser that blocks site data refuses the lock as well.
    if (name === 'AbortError' && person === currentPerson() && isLoggedIn()) lost();
  });
}

/** Runs at once, or when the tab whose session it still is has been closed. */
export function onceNoTabHoldsSession(run: () => void): void {
  if (settings.webApp && navigator.locks) void navigator.locks.request(session, run);
  else run();
}
