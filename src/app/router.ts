// Maps the fragment of the address to the controller's route callbacks.
import { settings } from '../config/settings';
import { HashHistory } from '../screen/history';
import { App } from './app';
import { showAlert } from './notices';
import { beforeRoute } from './pages';
import { currentPerson, isLoggedIn } from './person';
import { sessionVars } from './session';
import { withScreen } from './template-loader';

export interface RouteRow {
  pattern: string;
  /** The controller's operation that shows the screen. */
  callback: string;
  /** The page that the callback loads; the start-up dispatcher chooses its own. */
  page?: string;
  /** Open to everybody; any other page needs a person who is logged in. */
  open?: boolean;
  /** For one role only, whatever the other one types into the address. */
  only?: 'HR' | 'candidates';
}

/** What the browser's buttons do before they change the screen. */
export interface StepRules {
  /** True when something stood over the page: the step was for that. */
  closeTopmost(): boolean;
  /** For somebody who is logged in and steps back beyond the first screen of the session. */
  askToLeave(): void;
}

export function createRouter(rows: readonly RouteRow[], rules: StepRules): HashHistory {
  const holds = (out: boolean) => {
    if (rules.closeTopmost()) return true;
    const asks = out && isLoggedIn() && !isApplying();
    if (asks) rules.askToLeave();
    return asks;
  };
  const router = new HashHistory({ owner: currentPerson, holds });
  if (settings.userAgent === 'Mozilla Firefox') {
    showAlert('userAgentNotSupported', { closebutton: false });
    return router;
  }
  for (const row of rows) {
    router.add({ pattern: row.pattern, run: (...parts) => follow(router, row, parts) });
  }
  return router;
}

const isApplying = (): boolean => !!sessionVars.mRecruitment?.contactVerified;

function follow(router: HashHistory, row: RouteRow, parts: (string | null)[]): void {
  const { fragment } = router;
  const run = () => {
    if (router.fragment !== fragment) return;
    beforeRoute();
    App.controller[row.callback]?.(...parts);
  };
  if (!row.page) return run();
  // A reload, or a step back after logging out, must not draw a screen for nobody.
  if (!row.open && !isLoggedIn()) return startAgain();
  // An applicant has a session, and nothing yet of what candidates do.
  if (!row.open && isApplying()) return router.stay();
  if (row.only && (row.only === 'HR') !== !!sessionVars.EmployerLoginRole) return router.stay();
  withScreen(row.page, run, () => {
    if (router.fragment !== fragment) return;
    // Where this was the first address, there is no screen to stay on.
    if (App.regions.body?.current) router.stay();
    else startAgain();
  });
}

/** Whatever address shows, the start-up dispatcher chooses the screen. */
export function startAgain(): void {
  navigate('', { replace: true });
}

export function navigate(fragment: string, options: { replace?: boolean } = {}): void {
  App.routers.mainRouter?.navigate(fragment, { ...options, trigger: true });
}
