// Makes the application available on the global object, for the console and the browser tests only.
import { App, app } from '../app/app';
import { session, sessionVars } from '../app/session';
import { constants } from '../config/constants';
import { messages } from '../config/messages';
import { settings } from '../config/settings';
import { urls } from '../config/urls';
import { communication } from '../service/wire/communication';

export function shareGlobals(): void {
  const records = { session, sessionVars, settings, messages, urls, constants, communication };
  /** See `console/README.md`. */
  const loadConsole = () => import('../console');
  Object.assign(globalThis, { App: Object.assign(App, records, { loadConsole }), app });
}
