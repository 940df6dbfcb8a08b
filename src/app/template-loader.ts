// Screens come in files: those of a role while somebody logs in, all at once and in a given order, the others when
// they are opened. A screen whose file is still on its way opens when it has arrived; a file that failed is asked
// for again when a screen needs it.
import { App, app } from './app';
import { showAlert } from './notices';
import { currentPerson } from './person';
import { showLoader, usePopupSource } from './popups';
import { sessionVars } from './session';

export interface ScreenFile {
  /** The pages and popups that the file registers when it loads. */
  screens: readonly string[];
  load: () => Promise<unknown>;
}

export type Role = 'candidates' | 'HR';
export type ScreenFiles = Readonly<Record<Role | 'onDemand', readonly ScreenFile[]>>;

let files: ScreenFiles = { candidates: [], HR: [], onDemand: [] };
/** As it names every file, it is one itself: the login has no use for it. */
let table: ScreenFile = { screens: [], load: async () => {} };
const loading = new Map<ScreenFile, Promise<boolean>>();

export function useScreenFiles(fetchTable: () => Promise<ScreenFiles>): void {
  const load = async () => {
    files = await fetchTable();
  };
  table = { screens: [], load };
  usePopupSource(withScreen);
}

/** Fetches what a role needs first; what has arrived before is not asked for again. */
export async function loadScreens(role: Role): Promise<void> {
  await fetchFile(table);
  await Promise.all(files[role].map(fetchFile));
}

/**
 * Runs an operation of the controller for a lower floor, which cannot import it. The record comes with the screens of
 * the role. False when there is no such operation: no feature brings it, or the record could not be fetched.
 */
export async function operate(name: string, ...values: unknown[]): Promise<boolean> {
  const person = currentPerson();
  if (!App.controller[name]) await loadScreens(sessionVars.EmployerLoginRole ? 'HR' : 'candidates');
  const operation = App.controller[name];
  if (person === currentPerson()) operation?.(...values);
  return !!operation;
}

function fetchFile(file: ScreenFile): Promise<boolean> {
  const running = loading.get(file);
  if (running) return running;
  const request = file.load().then(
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
    showAlert('somethingwentwrong');
  });
}

async function fetchScreen(name: string): Promise<void> {
  await fetchFile(table);
  const needed = Object.values(files)
    .flat()
    .filter((file) => file.screens.includes(name));
  await Promise.all(needed.map(fetchFile));
}
