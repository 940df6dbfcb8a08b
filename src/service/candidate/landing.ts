// Decides which screen a candidate sees first, by offer and application stage. Each caller has its own table, of which
// the first matching row applies.
import { App } from '../../app/app';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { settings } from '../../config/settings';
import type { ApplicantInfo } from '../../contracts/session';
import { recoveredPicture } from '../session/camera-note';
import { type Candidate, candidate, learn } from './record';

export interface LandingFacts extends Candidate {
  /** Whether this is the browser build. */
  browser: boolean;
  /** Outside the training workflow, if the stage is unknown or the company uses stage numbers. */
  byStageId: boolean;
  /** Up to and including the pending offer. */
  earlyStage: boolean;
}

export interface Landing {
  /** Without one, the current screen stays open. */
  route?: string;
  /** The screen that follows the status screen. */
  nextScreen?: string;
  /** Makes the application status offer a logout instead of "back". */
  fromPage?: 'login';
  /** Redraws home if it is already open. */
  redraw?: boolean;
}

export type LandingRules = readonly (readonly [Partial<LandingFacts>, Landing | 'by stage'])[];

const stageRules: LandingRules = [
  [
    { byStageId: true, earlyStage: true },
    { route: 'candidateStageStatus', fromPage: 'login' },
  ],
  [{ byStageId: true }, { route: 'dashboard' }],
  [
    { stage: 'sourcing', showStatusScreen: true },
    { route: 'showStatus', nextScreen: 'document_upload' },
  ],
  [{ stage: 'sourcing' }, { route: 'document_upload' }],
  [
    { stage: 'onboarding', showStatusScreen: true, offerStatus: 'Accepted' },
    { route: 'showStatus', nextScreen: 'dashboard' },
  ],
  [
    { stage: 'onboarding', showStatusScreen: true },
    { route: 'showStatus', nextScreen: 'home' },
  ],
  [{ stage: 'onboarding', isTraining: true, offerStatus: 'ConfirmLater' }, { route: 'document_upload' }],
  [{ stage: 'onboarding', isTraining: true, isProceedAccepted: true }, { route: 'document_upload' }],
  [{ stage: 'onboarding', isTraining: true }, { route: 'home' }],
  [{ stage: 'onboarding', offerStatus: 'Accepted' }, { route: 'dashboard' }],
  [{ stage: 'onboarding' }, { route: 'home' }],
  [{ stage: 'checklistpostonboarding', isTraining: true, offerStatus: 'Accepted' }, { route: 'dashboard' }],
  [
    { stage: 'checklistpostonboarding', isTraining: true },
    { route: 'home', redraw: true },
  ],
  [{ stage: 'checklistpostonboarding', showStatusScreen: true }, { route: 'showStatus' }],
  [{}, { route: 'dashboard' }],
];

/** For staged candidates, independent of the caller. */
export const stagedLanding: LandingRules = [[{}, 'by stage']];

export const loginLanding: LandingRules = [
  [{ offerStatus: 'Accepted', browser: true }, { route: 'dashboard' }],
  [{ offerStatus: 'Accepted', isStagingFlag: true }, 'by stage'],
  [{ offerStatus: 'Accepted' }, { route: 'dashboard' }],
  [{ offerStatus: 'Rejected' }, {}],
  [{ offerStatus: 'Discussed' }, { route: 'home' }],
  [{ offerStatus: 'ConfirmLater' }, { route: 'home' }],
  [{ isStagingFlag: true }, 'by stage'],
  [{}, { route: 'home' }],
];

/** For when the applicant info is fetched again later in the session. */
export const refreshLanding: LandingRules = [
  [{ offerStatus: 'Accepted', browser: true, stageName: 'OnBoarding' }, { route: 'home' }],
  [{ offerStatus: 'Accepted', browser: true }, {}],
  [{ offerStatus: 'Accepted', isStagingFlag: true }, 'by stage'],
  [{ offerStatus: 'Accepted' }, { route: 'dashboard' }],
  [{ offerStatus: 'Rejected' }, {}],
  [{ offerStatus: 'Discussed' }, { route: 'home' }],
  [{ isStagingFlag: true }, 'by stage'],
  [{}, { route: 'home' }],
];

/** For the dashboard's refresh. */
export const dashboardLanding: LandingRules = [
  [{ offerStatus: 'Accepted', browser: true }, {}],
  [{ offerStatus: 'Accepted' }, { route: 'dashboard' }],
  [{ offerStatus: 'Rejected' }, {}],
  [{ offerStatus: 'Discussed' }, { route: 'home' }],
  [{}, { route: 'home' }],
];

export function landing(rules: LandingRules, facts: LandingFacts): Landing {
  const result = rules.find(([condition]) => matches(condition, facts))?.[1] ?? {};
  return result === 'by stage' ? { nextScreen: 'dashboard', ...landing(stageRules, facts) } : result;
}

function matches(condition: Partial<LandingFacts>, facts: LandingFacts): boolean {
  return Object.entries(condition).every(
    ([name, expected]) => facts[name as keyof LandingFacts] === expected,
  );
}

export function landingFacts(): LandingFacts {
  const known = candidate();
  const { isTraining, stage, isLandingPage, stageId } = known;
  return {
    ...known,
    // The service's own value, even if the setting turns stages off for the screens.
    isStagingFlag: !!currentUser()?.get('isStagingFlag'),
    browser: settings.webApp,
    byStageId: !isTraining && (!stage || !!isLandingPage),
    earlyStage: !!stageId && stageId <= 90,
  };
}

export function land(rules: LandingRules): void {
  const { route, nextScreen, fromPage, redraw } = landing(rules, landingFacts());
  if (nextScreen) sessionVars.nextScreen = nextScreen;
  if (fromPage) sessionVars.fromPage = fromPage;
  if (redraw && sessionVars.currentPage === 'home') return void App.controller.showHome?.();
  const { screen } = recoveredPicture() ?? {};
  if (route) navigate(route);
  if (screen) navigate(screen);
}

/** Opens the screen that matches a staged candidate's application stage. */
export function checkStageIdAndRedirect(record: ApplicantInfo): void {
  learn({ record });
  land(stagedLanding);
}
