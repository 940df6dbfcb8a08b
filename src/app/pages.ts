// Shows a page in the body region: every change of screen passes through here.
import { afterFrame } from '../screen/dom';
import type { ViewOptions } from '../screen/view';
import { App } from './app';
import { closePopup, pageLoad } from './events';
import { focusPage } from './focus';
import { leavePage } from './popups';
import { sessionVars } from './session';
import { pageClass, withScreen } from './template-loader';

/** What a page does to header and menu as it opens, by page name; the shell fills it. */
export const updates: Record<string, () => void> = {};

/** The latest page asked for: a file that arrives late does not pull the user back. */
let asked = 0;

export function loadPage(layoutName: string, _viewName = '', options: ViewOptions | null = null): void {
  const request = ++asked;
  withScreen(layoutName, () => {
    if (request === asked) openPage(layoutName, options ?? {});
  });
}

function openPage(name: string, options: ViewOptions): void {
  const Page = pageClass(name);
  if (!Page) return;
  leavePage();
  applyBodyID(name);
  sessionVars.currentPage = name;
  const page = new Page(options);
  App.pages[name] = page;
  updates[name]?.();
  App.regions.body?.show(page);
  afterFrame(focusPage);
  pageLoad();
}

export function applyBodyID(name: string): void {
  document.body.id = `${name}_Body`;
}

/** Before a route: back to the top, and what does not stay for the whole run closes: the page and its dialog. */
export function beforeRoute(): void {
  scrollTo(0, 0);
  closePopup();
  App.regions.body?.close();
}
