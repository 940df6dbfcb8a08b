// Where a candidate lands, by offer and application stage. Each caller has a table; the first row that fits holds.
import { App } from '../../app/app';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { settings } from '../../config/settings';
import type { ApplicantInfo } from '../../contracts/session';
import { decryptLocalStorage } from '../session/storage';

export interface LandingFacts {
  /** As the service has just sent it. */
  offer: string;
  /** The browser build. */
  browser: boolean;
  /** Documents are asked for in stages, before and after the offer. */
  staged: boolean;
  stageName: string;
  stage: string;
  statusScreen: boolean;
  /** Outside the training workflow: no stage is known, or the company goes by the stage's number. */
  byStageId: boolean;
  /** Up to the pending offer. */
  earlyStage: boolean;
  /** As stored. */
  storedOffer: string;
  training: string;
  proceeded: boolean;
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

type Condition = { [Fact in keyof LandingFacts]?: LandingFacts[Fact] | RegExp };
export type LandingRules = readonly (readonly [Condition, Landing | 'by stage'])[];

const inTraining = /^true$/i;

const stageRules: LandingRules = [
  [
    { byStageId: true, earlyStage: true, training: 'false' },
    { route: 'candidateStageStatus', fromPage: 'login' },
  ],
  [{ byStageId: true }, { route: 'dashboard' }],
  [
    { stage: 'sourcing', statusScreen: true },
    { route: 'showStatus', nextScreen: 'document_upload' },
  ],
  [{ stage: 'sourcing' }, { route: 'document_upload' }],
  [
    { stage: 'onboarding', statusScreen: true, storedOffer: 'Accepted' },
    { route: 'showStatus', nextScreen: 'dashboard' },
  ],
  [
    { stage: 'onboarding', statusScreen: true },
    { route: 'showStatus', nextScreen: 'home' },
  ],
  [
    { stage: 'onboarding', training: inTraining, storedOffer: /^confirmlater$/i },
    { route: 'document_upload' },
  ],
  [{ stage: 'onboarding', training: inTraining, proceeded: true }, { route: 'document_upload' }],
  [{ stage: 'onboarding', training: inTraining }, { route: 'home' }],
  [{ stage: 'onboarding', storedOffer: 'Accepted' }, { route: 'dashboard' }],
  [{ stage: 'onboarding' }, { route: 'home' }],
  [
    { stage: 'checklistpostonboarding', training: inTraining, storedOffer: /^accepted$/i },
    { route: 'dashboard' },
  ],
  [
    { stage: 'checklistpostonboarding', training: inTraining },
    { route: 'home', redraw: true },
  ],
  [{ stage: 'checklistpostonboarding', statusScreen: true }, { route: 'showStatus' }],
  [{}, { route: 'dashboard' }],
];

/** For a staged candidate, whoever asks. */
export const stagedLanding: LandingRules = [[{}, 'by stage']];

export const loginLanding: LandingRules = [
  [{ offer: 'Accepted', browser: true }, { route: 'dashboard' }],
  [{ offer: 'Accepted', staged: true }, 'by stage'],
  [{ offer: 'Accepted' }, { route: 'dashboard' }],
  [{ offer: 'Rejected' }, {}],
  [{ offer: 'Discussed' }, { route: 'home' }],
  [{ offer: 'ConfirmLater' }, { route: 'home' }],
  [{ staged: true }, 'by stage'],
  [{}, { route: 'home' }],
];

/** When the applicant info is fetched again later in the session. */
export const refreshLanding: LandingRules = [
  [{ offer: 'Accepted', browser: true, stageName: 'OnBoarding' }, { route: 'home' }],
  [{ offer: 'Accepted', browser: true }, {}],
  [{ offer: 'Accepted', staged: true }, 'by stage'],
  [{ offer: 'Accepted' }, { route: 'dashboard' }],
  [{ offer: 'Rejected' }, {}],
  [{ offer: 'Discussed' }, { route: 'home' }],
  [{ staged: true }, 'by stage'],
  [{}, { route: 'home' }],
];

/** The refresh that home makes after a decision. */
export const homeLanding: LandingRules = [
  [{ offer: 'Accepted', browser: true }, {}],
  [{ offer: 'Accepted', staged: true }, { route: 'document_upload' }],
  [{ offer: 'Accepted' }, { route: 'dashboard' }],
  [{ offer: 'Rejected' }, {}],
  [{ offer: 'Discussed' }, { route: 'home' }],
  [{ staged: true }, { route: 'document_upload' }],
  [{}, { route: 'home' }],
];

/** The refresh that the dashboard makes. */
export const dashboardLanding: LandingRules = [
  [{ offer: 'Accepted', browser: true }, {}],
  [{ offer: 'Accepted' }, { route: 'dashboard' }],
  [{ offer: 'Rejected' }, {}],
  [{ offer: 'Discussed' }, { route: 'home' }],
  [{}, { route: 'home' }],
];

export function landing(rules: LandingRules, facts: LandingFacts): Landing {
  const result = rules.find(([condition]) => fits(condition, facts))?.[1] ?? {};
  return result === 'by stage' ? { nextScreen: 'dashboard', ...landing(stageRules, facts) } : result;
}

function fits(condition: Condition, facts: LandingFacts): boolean {
  return Object.entries(condition).every(([name, wanted]) => {
    const fact = facts[name as keyof LandingFacts];
    return wanted instanceof RegExp ? wanted.test(String(fact)) : wanted === fact;
  });
}

export function landingFacts(record: ApplicantInfo): LandingFacts {
  const training = decryptLocalStorage('IsTraining') ?? '';
  const stage = (record.applicationStageStatus ?? '').toLowerCase();
  const { stageId } = record;
  return {
    offer: record.offerStatus ?? '',
    browser: settings.webApp,
    staged: !!record.isStagingFlag,
    stageName: currentUser()?.get('stageName') ?? '',
    stage,
    statusScreen: !!record.showStatusScreen,
    byStageId: training !== 'true' && (!stage || !!record.isLandingPage),
    earlyStage: !!stageId && stageId <= 90,
    storedOffer: decryptLocalStorage('OfferStatus') ?? '',
    training,
    proceeded: decryptLocalStorage('isProceedAccepted') === 'true',
  };
}

export function land(rules: LandingRules, record: ApplicantInfo): void {
  const { route, nextScreen, fromPage, redraw } = landing(rules, landingFacts(record));
  if (nextScreen) sessionVars.nextScreen = nextScreen;
  if (fromPage) sessionVars.fromPage = fromPage;
  if (redraw && sessionVars.currentPage === 'home') return void App.controller.showHome?.();
  const shown = [App.views.home, App.views.dashboard].find((view) => view && !view.closed);
  if (route) navigate(route);
  // What stays is drawn from what is stored now.
  if (shown && !shown.closed) shown.render();
}

/** Lands a staged candidate by the stage of the application. */
export function checkStageIdAndRedirect(record: ApplicantInfo): void {
  land(stagedLanding, record);
}
