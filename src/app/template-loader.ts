// Loads the screens' files: those that a role needs first during its login, the others when they are opened. A file
// that has failed to load is imported again the next time its screen is opened.
import { App, app } from './app';
import { currentPerson, currentRole } from './person';
import { showLoader, usePopupSource } from './popups';
import type { Role } from './session';

type Fetch = () => Promise<unknown>;

export interface ScreenFiles {
  /** The screens to load during a role's login. */
  first: Readonly<Record<Role, readonly string[]>>;
  /** The files of all pages and popups, except the login. */
  screens: Readonly<Record<string, Fetch>>;
}

let files: ScreenFiles = { first: { candidate: [], employer: [] }, screens: {} };
/** The table of files is loaded later too, because the login does not need it. */
let fetchTable: Fetch = async () => {};
let showMissing: () => unknown = () => {};
const loading = new Map<Fetch, Promise<boolean>>();

/** `showMissingFile` tells the user why a screen cannot open. */
export function useScreenFiles(fetchFiles: () => Promise<ScreenFiles>, showMissingFile: () => unknown): void {
  fetchTable = async () => {
    files = await fetchFiles();
  };
  showMissing = showMissingFile;
  usePopupSource(withScreen);
}

/** Returns false if the table could not be loaded, without which no screen can open. */
export const loadScreenTable = (): Promise<boolean> => fetchOnce(fetchTable);

/** Loads the screens that a role needs first. */
export async function loadScreens(role: Role): Promise<void> {
  await loadScreenTable();
  await Promise.all(files.first[role].map(fetchScreen));
}

/**
 * Runs a function of `start/operations.ts` for lower layers, which cannot import it. They are loaded with the role's
 * screens. Returns false if it has no such function, or could not be loaded.
 */
export async function callOperation(name: string, ...values: unknown[]): Promise<boolean> {
  const person = currentPerson();
  if (!App.controller[name]) await loadScreens(currentRole());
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

/** The class for a page. The kit's screens depend on its mode. */
export function pageClass(name: string) {
  return app.pages[name] ?? app.kitScreens[App.kitMode][name];
}

const isRegistered = (name: string): boolean => !!(pageClass(name) ?? app.views[name]);

/** Loads the screen if necessary and runs `open`. If that fails, runs `missing` and tells the user. */
export function withScreen(name: string, open: () => void, missing: () => void = () => {}): void {
  if (isRegistered(name)) return open();
  const loader = showLoader();
  void fetchScreen(name).then(() => {
    loader.close();
    if (isRegistered(name)) return open();
    missing();
    showMissing();
  });
}

async function fetchScreen(name: string): Promise<void> {
  await loadScreenTable();
  const file = files.screens[name];
  if (file) await fetchOnce(file);
}
