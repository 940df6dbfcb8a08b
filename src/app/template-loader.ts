// Screens come in files: those of a role while somebody logs in, all at once and in a given order, the others when
// they are opened. A screen whose file is still on its way opens when it has arrived; a file that failed is asked
// for again when a screen needs it.
import { App, app } from './app';
import { currentPerson } from './person';
import { showLoader, usePopupSource } from './popups';
import { sessionVars } from './session';

type Fetch = () => Promise<unknown>;
export type Role = 'candidates' | 'HR';

export interface ScreenFiles {
  /** What a role needs while it logs in. */
  first: Readonly<Record<Role, readonly string[]>>;
  /** The file of every page and popup that does not come with the login. */
  screens: Readonly<Record<string, Fetch>>;
}

let files: ScreenFiles = { first: { candidates: [], HR: [] }, screens: {} };
/** As it names every file, it is one itself: the login has no use for it. */
let fetchTable: Fetch = async () => {};
let tellMissing: () => unknown = () => {};
const loading = new Map<Fetch, Promise<boolean>>();

/** `tellMissingFile` says why a screen cannot open. */
export function useScreenFiles(fetchFiles: () => Promise<ScreenFiles>, tellMissingFile: () => unknown): void {
  fetchTable = async () => {
    files = await fetchFiles();
  };
  tellMissing = tellMissingFile;
  usePopupSource(withScreen);
}

/** False when it does not come: no screen would. */
export const loadScreenTable = (): Promise<boolean> => fetchOnce(fetchTable);

/** Fetches what a role needs first; what has arrived before is not asked for again. */
export async function loadScreens(role: Role): Promise<void> {
  await loadScreenTable();
  await Promise.all(files.first[role].map(fetchScreen));
}

/**
 * Runs an operation of the controller for a lower floor, which cannot import it. The record comes with the screens of
 * the role. False when there is no such operation: no feature brings it, or the record could not be fetched.
 */
export async function callOperation(name: string, ...values: unknown[]): Promise<boolean> {
  const person = currentPerson();
  if (!App.controller[name]) await loadScreens(sessionVars.EmployerLoginRole ? 'HR' : 'candidates');
  const operation = App.controller[name];
  if (person === currentPerson()) operation?.(...values);
  return !!operation;
}

function fetchOnce(file: Fetch): Promise<boolean> {
  const running = loading.get(file);
  if (running) return running;
  const request = file().then(
    () => true,
    (error) => {
      console.error('ERROR LOADING TEMPLATE', error);
      loading.delete(file);
      return false;
    },
  );
  loading.set(file, request);
  return request;
}

/** The class that serves a page now: the kit's screens depend on who uses it and on the company's mode. */
export function pageClass(name: string) {
  return app.pages[name] ?? app.kitScreens[App.kitMode][name];
}

const isRegistered = (name: string): boolean => !!(pageClass(name) ?? app.views[name]);

/** Runs `open` once the screen is there (at once when it already is), or `missing` after telling the user. */
export function withScreen(name: string, open: () => void, missing: () => void = () => {}): void {
  if (isRegistered(name)) return open();
  const loader = showLoader();
  void fetchScreen(name).then(() => {
    loader.close();
    if (isRegistered(name)) return open();
    missing();
    tellMissing();
  });
}

async function fetchScreen(name: string): Promise<void> {
  await loadScreenTable();
  const file = files.screens[name];
  if (file) await fetchOnce(file);
}
