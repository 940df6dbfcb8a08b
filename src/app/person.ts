// One person after another uses the same device: nothing of one is ever shown to, or sent for, the next.
import { App } from './app';
import { vent } from './events';
import { resetMenu } from './menu';
import { clearSessionRecord, sessionVars } from './session';

/** Counts on from the clock: the browser's history still knows the numbers from before a reload. */
let person = Date.now();

/** Changes with every person who logs in or out; a reply that was asked for another person is dropped. */
export function currentPerson(): number {
  return person;
}

/** False again as soon as the login screen shows. */
export function isLoggedIn(): boolean {
  return !!sessionVars.AuthToken && !sessionVars.userLogout;
}

/** Forgets the person: at the end of every logout, and before a login writes its own values. */
export function resetSession(): void {
  person += 1;
  clearSessionRecord();
  App.models = {};
  App.collections = {};
  resetMenu();
  vent.trigger('session:reset');
}
