// Shows a page in the body region. Every change of screen goes through here.
import { afterFrame, scrollToTop } from '../screen/dom';
import type { ViewOptions } from '../screen/view';
import { App } from './app';
import { pageLoad } from './events';
import { focusPage } from './focus';
import { rememberCard, returnToCard } from './opened-cards';
import { first } from './popup-layers';
import { leavePage } from './popups';
import { sessionVars } from './session';
import { pageClass, withScreen } from './template-loader';

/** Functions that update header and menu when a page opens, by page name. The shell adds them. */
export const updates: Record<string, () => void> = {};

/** Identifies the latest request, so that a file that loads slowly does not reopen an earlier page. */
let lastRequest = 0;

export function loadPage(layoutName: string, _viewName = '', options: ViewOptions | null = null): void {
  const request = ++lastRequest;
  withScreen(layoutName, () => {
    if (request === lastRequest) openPage(layoutName, options ?? {});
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
  afterFrame(() => {
    focusPage();
    returnToCard();
  });
  pageLoad();
}

export function applyBodyID(name: string): void {
  document.body.id = `${name}_Body`;
}

/** Runs before every route: closes the page and its dialog, and scrolls to the top. */
export function beforeRoute(): void {
  rememberCard();
  leavePage(first);
  App.regions.body?.close();
  scrollToTop();
}
