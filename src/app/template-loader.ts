// Screens come in files that load behind the first one, all at once and in a given order. A screen whose file
// is still on its way opens when it has arrived; a file that failed is asked for again when a screen needs it.
import type { SubjectKey } from '../config/messages';
import { App, app } from './app';
import { showAlert } from './notices';
import { showLoader, usePopupSource } from './popups';

export interface ScreenFile {
  /** The pages and popups that the file registers when it loads. */
  screens: readonly string[];
  load: () => Promise<unknown>;
}

let files: readonly ScreenFile[] = [];
const loading = new Map<ScreenFile, Promise<boolean>>();

/** Names the files; `loadScreens` then fetches them. */
export function useScreenFiles(table: readonly ScreenFile[]): void {
  files = table;
  usePopupSource(withScreen);
}

export function loadScreens(): void {
  for (const file of files) fetchFile(file);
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
  const refuse = (reason: SubjectKey) => {
    missing();
    showAlert(reason);
  };
  const needed = files.filter((file) => file.screens.includes(name));
  if (!needed.length) return refuse('featureComgSoon');
  const loader = showLoader();
  void Promise.all(needed.map(fetchFile)).then(() => {
    loader.close();
    if (isRegistered(name)) open();
    else refuse('somethingwentwrong');
  });
}
