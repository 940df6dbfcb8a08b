// What is put aside in case the page ends: a phone may end it while its camera is in front, and a browser's can be
// loaded again. In a browser, which may be anybody's, it stays until the tab is closed; only who has put it there can
// read it.
import { settings } from '../../config/settings';
import { getCompanyCode, getUniqueCode } from './identity';
import { seal, unseal } from './storage';

const key = 'aside';
/** Sets it apart from the values that every login clears away. */
const mark = 'aside ';

const place = (): Storage => (settings.webApp ? sessionStorage : localStorage);
const person = (): string => `${getCompanyCode()}/${getUniqueCode()}`.toLowerCase();

export function putAside(text: string): void {
  place().setItem(key, mark + seal(text, person()));
}

/** Once: it is not there any more afterwards. */
export function takeFromAside(): string {
  const stored = place().getItem(key)?.slice(mark.length);
  forgetAside();
  return stored ? unseal(stored, person()) : '';
}

export function forgetAside(): void {
  place().removeItem(key);
}

/** Of the database in which files wait that must not outlive a logout. */
export const filesAside = 'capture until logout';

/** Also when nobody has opened the screen that would send them. */
export function forgetFilesAside(): void {
  globalThis.indexedDB?.deleteDatabase(filesAside);
}
