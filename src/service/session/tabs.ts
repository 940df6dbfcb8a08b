// Allows one logged-in user per browser: the tab with the latest login holds a lock, which the browser releases when
// that tab closes. Applicants may open a tab for each job. Phones have only one page, and plain http has no locks.
import { currentPerson, isApplicant, isLoggedIn } from '../../app/person';
import { settings } from '../../config/settings';
import { ownerKey } from './identity';
import { isLatestLogin } from './latest-login';

const lockName = 'session';

let lockOwner: number | undefined;

/** `onReplaced` runs when somebody has logged in in another tab. */
export function claimSession(onReplaced: () => void): void {
  const person = currentPerson();
  // Stealing the lock from this tab would look like a login in another one.
  if (!settings.webApp || lockOwner === person) return;
  lockOwner = person;
  const forever = () => new Promise<never>(() => {});
  const isOver = () => person !== currentPerson() || !isLoggedIn();
  const onLost = () => {
    if (isOver()) return;
    // Checks again whenever another tab changes the storage.
    if (isApplicant() && isLatestLogin(ownerKey())) addEventListener('storage', onLost, { once: true });
    else onReplaced();
  };
  const request = (options: LockOptions) =>
    void navigator.locks?.request(lockName, options, forever).catch(({ name }: DOMException) => {
      // Browsers that block site data refuse locks too.
      if (name !== 'AbortError') return;
      onLost();
      // Queues for the lock again, in case the applicant closes the other tab first.
      if (!isOver()) request({});
    });
  request({ steal: true });
}

/** Runs at once, or when the tab that holds the session has been closed. */
export function whenSessionIsFree(run: () => void): void {
  if (settings.webApp && navigator.locks) void navigator.locks.request(lockName, run);
  else run();
}
