// The table of all pages, with their header, menu and back rule. Fragment and callback are derived from the
// name unless the row sets them. To add a screen, add a row here; the compiler then asks for its file in
// `start/screen-files.ts`.
import { loadPage } from '../app/pages';
import { currentRole } from '../app/person';
import type { RouteRow } from '../app/router';
import type { ViewOptions } from '../screen/view';
import {
  askExit,
  askLogout,
  type BackRule,
  goTo,
  leaveCandidateForm,
  leaveChat,
  leaveDashboard,
  leaveDocuments,
  leaveStageStatus,
  mayLeaveDocuments,
  minimise,
} from './back-rules';

export interface PageRow extends RouteRow {
  /** If missing, the header is not changed, or the page sets it itself. */
  title?: string;
  /** The browser's tab title, if different. */
  tab?: string;
  header?: boolean;
  /** True by default. */
  backButton?: boolean | (() => boolean);
  /** "column" hides the bar on phones, for screens that need the space. */
  menu?: 'none' | 'column';
  /** The fragments of the pages above, one for each role. The menu highlights them. */
  parents?: readonly string[];
  /** Default: a step back in the history or, if there is none, to the page above. */
  back?: BackRule;
  /** Turns the parameters of the fragment into the page's options. */
  options?: (...parts: (string | null)[]) => ViewOptions;
}

const page = <Name extends string>(
  name: Name,
  title?: string,
  more: Partial<PageRow> = {},
): PageRow & { page: Name } => ({ pattern: name, callback: callbackName(name), title, ...more, page: name });

/** "showHome" for `home`, "cp_showFamily" for `cp_family`. */
const callbackName = (name: string): string =>
  name
    .replace(/Layout$/, '')
    .replace(/^(cp_)?(.)/, (_, ofHr = '', first: string) => `${ofHr}show${first.toUpperCase()}`);

const hrPage: typeof page = (name, title, more) => page(name, title, { ...more, only: 'employer' });

/** For candidates only, because these pages show the logged-in user. */
const ownPage: typeof page = (name, title, more) => page(name, title, { ...more, only: 'candidate' });

/** On phones, forms have their own buttons at the bottom. */
const form: Partial<PageRow> = { menu: 'column' };
/** A section of the joining kit. HR opens it from the candidate list. */
const section: Partial<PageRow> = { ...form, parents: ['myprofile', 'addtoCandidateList'] };
const candidatePage: Partial<PageRow> = { parents: ['addtoCandidateList'] };
const publicPage: Partial<PageRow> = { open: true, menu: 'none' };
const applicationPage: Partial<PageRow> = { ...publicPage, parents: ['jobDescription'] };

const pages = [
  page('userLogin', undefined, {
    ...publicPage,
    pattern: 'user_login(/:type)(/:subscriptioname)(/:id)',
    tab: 'Login',
    header: false,
    back: askExit,
    options: (type, subscriptioname, id) => ({ type, subscriptioname, id }),
  }),
  page('setQuickPinLayout', undefined, {
    ...publicPage,
    pattern: 'setQp',
    callback: 'showSetQp',
    tab: 'Set Quick PIN',
    only: 'candidate',
    header: false,
    back: goTo('user_login'),
  }),

  // The candidate's offer and first weeks
  ownPage('home', 'Home', { backButton: false, back: askLogout }),
  ownPage('offer', 'Offer Details'),
  ownPage('dashboard', 'Home', { backButton: false, back: leaveDashboard }),
  ownPage('connect', 'Connect'),
  ownPage('companyInfo', 'Company Info', { pattern: 'company_info' }),
  page('documentUpload', 'Documents', {
    ...candidatePage,
    pattern: 'document_upload',
    backButton: mayLeaveDocuments,
    back: leaveDocuments,
  }),
  ownPage('trainingDetails', 'Joining Details'),
  ownPage('appointmentAcceptanceLayout', 'Acceptance', {
    pattern: 'appointment',
    callback: 'showAppointment',
    menu: 'column',
  }),
  ownPage('showStatusScreenLayout', 'Welcome', {
    pattern: 'showStatus',
    callback: 'showStatusScreen',
    backButton: false,
    menu: 'column',
    back: minimise,
  }),
  page('chatLayout', undefined, {
    pattern: 'chat(/:userid)(/:name)',
    tab: 'Chat',
    menu: 'column',
    parents: ['connect'],
    back: leaveChat,
    options: (userId) => ({ userId }),
  }),
  page('recentChatLayout', 'Recent Chats', { pattern: 'recentChat', parents: ['connect'] }),

  // The joining kit
  ownPage('myprofile', 'My Profile', { callback: 'showMyProfile' }),
  page('aboutMe', 'About Me', section),
  hrPage('compensationBenefits', 'Compensation & Benefits', candidatePage),
  page('employmentHistory', 'Employment History', section),
  page('family', 'Family', section),
  page('identityProofs', 'Identity Proofs', section),
  page('myCoordinates', 'My Coordinates', section),
  page('skillsQualifications', 'skills Qualifications', section),
  page('myBankDetailsLayout', 'My Bank Details', {
    ...section,
    pattern: 'bankdetails',
    callback: 'showBankDetails',
  }),
  hrPage('cp_aboutMe', 'About Me', section),
  hrPage('cp_employmentHistory', 'Employment History', section),
  hrPage('cp_family', 'Family', section),
  hrPage('cp_identityProofs', 'Identity Proofs', section),
  hrPage('cp_myCoordinates', 'My Coordinates', section),
  hrPage('cp_skillsQualifications', 'skills Qualifications', section),
  hrPage('cp_documents', 'Documents Upload', { ...candidatePage, callback: 'showDocuments' }),

  // HR
  hrPage('employerDashboard', 'Employer Dashboard', { back: askLogout }),
  hrPage('statistics', 'Statistics'),
  hrPage('sendNotification', 'Send Notification', {
    ...form,
    pattern: 'sendNotification/:stageid',
    callback: 'sendNotificationScreen',
    parents: ['statistics'],
    options: (stageID) => ({ stageID }),
  }),
  hrPage('addCandidateOptions', 'Add new candidate', { back: goTo('employerDashboard') }),
  hrPage('candidateUpload', 'Add Application via ', { parents: ['addCandidateOptions'] }),
  hrPage('candidateDetails', 'Candidate Details', {
    ...form,
    parents: ['addCandidateOptions'],
    back: leaveCandidateForm,
  }),
  hrPage('candidateList', 'Candidate List'),
  hrPage('addtoCandidateList', 'Candidate List', { back: goTo('employerDashboard') }),
  hrPage('candidateProfile', 'Candidate Profile', { ...candidatePage, back: goTo('addtoCandidateList') }),
  hrPage('documentVerification', 'Document Verification'),
  hrPage('documentScanner', 'Document Scanner'),
  hrPage('generateEmpCode', 'Generate Emp Code', section),
  hrPage('appointmentLetter', 'Appointment Letter', section),
  hrPage('registrationLayout', 'Registration', { ...form, pattern: 'register' }),

  // Applicants, who do not have a login yet
  page('jobDescriptionLayout', 'Job Description', {
    ...publicPage,
    pattern: 'jobDescription(/:companycode)(/:reqid)',
    back: goTo('user_login'),
    options: (company, requisition) => ({ company, requisition }),
  }),
  page('candidateVerificationLayout', 'Candidate Application', {
    ...applicationPage,
    pattern: 'candidateVerification',
  }),
  page('candidateApplicationLayout', 'Candidate Application', {
    ...applicationPage,
    pattern: 'candidateApplication',
  }),
  page('candidateStageStatusLayout', 'Application Status', {
    ...publicPage,
    pattern: 'candidateStageStatus',
    only: 'candidate',
    back: leaveStageStatus,
  }),

  // Placeholders
  page('games', 'Games', { open: true }),
  page('survey', 'Survey', { open: true, back: goTo('dashboard') }),
  page('resources', 'Resources', { open: true }),
  page('chatbot', 'Chat Bot', { callback: 'showChatBot', open: true }),
  page('chooseOptionLayout', 'Video ID KYC', {
    pattern: 'chooseEkycOption',
    callback: 'showChooseEkycOption',
    open: true,
  }),
  page('devLayout', 'Dev layout', { pattern: 'loadDev', open: true }),
];

export type PageName = (typeof pages)[number]['page'];

export const routes: readonly PageRow[] = [{ pattern: '', callback: 'index' }, ...pages];

export function pageRow(name: string | undefined): PageRow | undefined {
  return routes.find((row) => row.page && row.page === name);
}

/** Without a parent that the user may open, the empty fragment: it leads to the home page or the login. */
export function fragmentAbove({ parents = [] }: Partial<PageRow> = {}): string {
  const role = currentRole();
  return parents.find((parent) => (pageRow(parent)?.only ?? role) === role) ?? '';
}

/** The controller's functions that show a page, by the callback names of the routes. */
export const routeCallbacks: Record<string, (...parts: (string | null)[]) => void> = {};

for (const { page: name, callback, options } of routes) {
  if (name) routeCallbacks[callback] = (...parts) => loadPage(name, '', options?.(...parts) ?? null);
}
