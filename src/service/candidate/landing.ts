// Where a candidate lands, by offer and application stage. Each caller has a table; the first row that fits holds.
import { App } from '../../app/app';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { settings } from '../../config/settings';
import type { ApplicantInfo } from '../../contracts/session';
import { recoveredPicture } from '../session/saved-for-reload';
import { type Candidate, candidate, learn } from './record';

export interface LandingFacts extends Candidate {
  /** The browser build. */
  browser: boolean;
  /** Outside the training workflow: no stage is known, or the company goes by the stage's number. */
  byStageId: boolean;
  /** Up to the pending offer. */
  earlyStage: boolean;
}

export interface Landing {
  /** Without one, the screen stays. */
  route?: string;
  /** Where the status screen leads to. */
  nextScreen?: string;
  /** The application status then offers to log out instead of a way back. */
  fromPage?: 'login';
  /** Draws home anew when it already shows. */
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

/** For a staged candidate, whoever asks. */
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

/** When the applicant info is fetched again later in the session. */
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

/** The refresh that home makes after a decision. */
export const homeLanding: LandingRules = [
  [{ offerStatus: 'Accepted', browser: true }, {}],
  [{ offerStatus: 'Accepted', isStagingFlag: true }, { route: 'document_upload' }],
  [{ offerStatus: 'Accepted' }, { route: 'dashboard' }],
  [{ offerStatus: 'Rejected' }, {}],
  [{ offerStatus: 'Discussed' }, { route: 'home' }],
  [{ isStagingFlag: true }, { route: 'document_upload' }],
  [{}, { route: 'home' }],
];

/** The refresh that the dashboard makes. */
export const dashboardLanding: LandingRules = [
  [{ offerStatus: 'Accepted', browser: true }, {}],
  [{ offerStatus: 'Accepted' }, { route: 'dashboard' }],
  [{ offerStatus: 'Rejected' }, {}],
  [{ offerStatus: 'Discussed' }, { route: 'home' }],
  [{}, { route: 'home' }],
];

export function landing(rules: LandingRules, facts: LandingFacts): Landing {
  const result = rules.find(([condition]) => fits(condition, facts))?.[1] ?? {};
  return result === 'by stage' ? { nextScreen: 'dashboard', ...landing(stageRules, facts) } : result;
}

function fits(condition: Partial<LandingFacts>, facts: LandingFacts): boolean {
  return Object.entries(condition).every(([name, wanted]) => facts[name as keyof LandingFacts] === wanted);
}

export function landingFacts(): LandingFacts {
  const known = candidate();
  const { isTraining, stage, isLandingPage, stageId } = known;
  return {
    ...known,
    // The service's own word, also where the screens do without stages.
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

/** Lands a staged candidate by the stage of the application. */
export function checkStageIdAndRedirect(record: ApplicantInfo): void {
  learn({ record });
  land(stagedLanding);
}
