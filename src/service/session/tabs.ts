// One browser, one person: of several tabs, the one where somebody logged in last holds the session's lock. The
// browser frees it when that tab closes. Phones have one page; on plain http there are no locks, and no tab is told.
import { currentPerson, isLoggedIn } from '../../app/person';
import { settings } from '../../config/settings';

const session = 'session';

/** `lost` runs when somebody has logged in in another tab. */
export function holdSession(lost: () => void): void {
  if (!settings.webApp) return;
  const person = currentPerson();
  const forever = () => new Promise<never>(() => {});
  navigator.locks?.request(session, { steal: true }, forever).catch(() => {
    if (person === currentPerson() && isLoggedIn()) lost();
  });
}

/** Runs at once, or when the tab whose session it still is has been closed. */
export function onceNoTabHoldsSession(run: () => void): void {
  if (settings.webApp && navigator.locks) void navigator.locks.request(session, run);
  else run();
}
