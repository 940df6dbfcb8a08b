// Maps the address's fragment to the controller's route callbacks.
import { settings } from '../config/settings';
import { HashHistory } from '../screen/history';
import { App } from './app';
import { showAlert } from './notices';
import { beforeRoute } from './pages';
import { currentPerson, isApplicant, isEmployer, isLoggedIn, openedRecord, reopenRecord } from './person';
import type { Role } from './session';
import { withScreen } from './template-loader';

export interface RouteRow {
  pattern: string;
  /** The controller's function that shows the screen. */
  callback: string;
  /** The page that the callback loads. Not set for the start-up dispatcher, which chooses one itself. */
  page?: string;
  /** Whether the page can be opened without a login. */
  open?: boolean;
  /** Limits the page to one role. */
  only?: Role;
}

/** What "back" and "forward" do before they change the screen. */
export interface StepRules {
  /** Returns true if it has closed a popup or the menu instead. */
  closeTopmost(): boolean;
  /** Runs when a logged-in user goes back beyond the first screen of the session. */
  askToLeave(): void;
}

export function createRouter(rows: readonly RouteRow[], rules: StepRules): HashHistory {
  const blocks = (leavesSession: boolean) => {
    if (rules.closeTopmost()) return true;
    const asks = leavesSession && isLoggedIn() && !isApplicant();
    if (asks) rules.askToLeave();
    return asks;
  };
  const router = new HashHistory({ owner: currentPerson, record: openedRecord, blocks });
  if (settings.userAgent === 'Mozilla Firefox') {
    showAlert('userAgentNotSupported', { closebutton: false });
    return router;
  }
  for (const row of rows) {
    router.add({ pattern: row.pattern, run: (...parts) => follow(router, row, parts) });
  }
  return router;
}

function follow(router: HashHistory, row: RouteRow, parts: (string | null)[]): void {
  const { fragment } = router;
  const run = () => {
    if (router.fragment !== fragment) return;
    beforeRoute();
    // After the last page has closed, which may still store something for its own record.
    reopenRecord(router.record);
    App.controller[row.callback]?.(...parts);
  };
  if (!row.page) return run();
  // After a reload, or with "back" after a logout, nobody is logged in.
  if (!row.open && !isLoggedIn()) return startAgain();
  // Applicants have a session too, but no access to the candidates' screens.
  if (!row.open && isApplicant()) return router.stay();
  if (row.only && (row.only === 'employer') !== isEmployer()) return router.stay();
  withScreen(row.page, run, () => {
    if (router.fragment !== fragment) return;
    // At start-up there is no screen to stay on.
    if (App.regions.body?.current) router.stay();
    else startAgain();
  });
}

/** Lets the start-up dispatcher choose the screen. */
export function startAgain(): void {
  navigate('', { replace: true });
}

export function navigate(fragment: string, options: { replace?: boolean } = {}): void {
  App.routers.mainRouter?.navigate(fragment, { ...options, trigger: true });
}
