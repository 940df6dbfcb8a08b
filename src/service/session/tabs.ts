// One browser, one person: of several tabs, the one where somebody logged in last holds the session's lock. The
// browser frees it when that tab closes. An applicant may have a tab for each job. Phones have one page; on plain http
// there are no locks, and no tab is told.
import { currentPerson, isLoggedIn } from '../../app/person';
import { settings } from '../../config/settings';
import { isSameApplicant } from './saved-for-reload';

const session = 'session';

let holder: number | undefined;

/** `lost` runs when somebody has logged in in another tab. */
export function claimSession(lost: () => void): void {
  const person = currentPerson();
  // Taking the lock from oneself would look like another tab's login.
  if (!settings.webApp || holder === person) return;
  holder = person;
  const forever = () => new Promise<never>(() => {});
  const isOver = () => person !== currentPerson() || !isLoggedIn();
  const giveWay = () => {
    if (isOver()) return;
    if (isSameApplicant()) addEventListener('storage', giveWay, { once: true });
    else lost();
  };
  const hold = (options: LockOptions) =>
    void navigator.locks?.request(session, options, forever).catch(({ name }: DOMException) => {
      // A browser that blocks site data refuses the lock as well.
      if (name !== 'AbortError') return;
      giveWay();
      // For when the applicant closes the other tab first.
      if (!isOver()) hold({});
    });
  hold({ steal: true });
}

/** Runs at once, or when the tab whose session it still is has been closed. */
export function whenSessionIsFree(run: () => void): void {
  if (settings.webApp && navigator.locks) void navigator.locks.request(session, run);
  else run();
}
