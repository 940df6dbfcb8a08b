// Every page in one table: its address, the callback that shows it, its header, its menu and its way back.
// A new screen is a new row here, and a row for its file in `start/screen-files.ts`.
import { loadPage } from '../app/pages';
import type { RouteRow } from '../app/router';
import type { ViewOptions } from '../screen/view';
import {
  askExit,
  askLogout,
  type BackRule,
  leaveCandidateForm,
  leaveChat,
  leaveDashboard,
  leaveDocuments,
  leaveStageStatus,
  minimise,
  to,
} from './back-rules';

export interface PageRow extends RouteRow {
  /** Without a title the header keeps what it says, or the page writes it. */
  title?: string;
  /** What the browser's tab says in its place. */
  tab?: string;
  /** False hides the header. */
  header?: boolean;
  /** False hides the header's back button. */
  backButton?: boolean;
  /** "none", or "column": no bar on a phone, where the screen needs the room. */
  menu?: 'none' | 'column';
  /** The pages of the menu that it belongs to: a role's menu has one of them, and marks it. */
  under?: readonly string[];
  /** Steps back in the history when there is no rule. */
  back?: BackRule;
  /** The page's options, from the parts of its address. */
  options?: (...parts: (string | null)[]) => ViewOptions;
}

const page = (
  pattern: string,
  callback: string,
  name: string,
  title?: string,
  more: Partial<PageRow> = {},
): PageRow => ({ pattern, callback, page: name, title, ...more });

/** HR's own screens. */
const hrPage: typeof page = (pattern, callback, name, title, more) =>
  page(pattern, callback, name, title, { ...more, only: 'HR' });

/** What is shown of the person who is logged in, and not of one whose record HR looks at. */
const ownPage: typeof page = (pattern, callback, name, title, more) =>
  page(pattern, callback, name, title, { ...more, only: 'candidates' });

/** A form keeps its own buttons at the bottom of a phone. */
const form: Partial<PageRow> = { menu: 'column' };
/** A section of the kit, which HR opens from the list of candidates. */
const section: Partial<PageRow> = { ...form, under: ['myprofile', 'addtoCandidateList'] };
const ofCandidate: Partial<PageRow> = { under: ['addtoCandidateList'] };
const applicant: Partial<PageRow> = { open: true, menu: 'none' };

export const routes: readonly PageRow[] = [
  { pattern: '', callback: 'index' },
  page('user_login(/:type)(/:subscriptioname)(/:id)', 'showUserLogin', 'userLogin', undefined, {
    ...applicant,
    tab: 'Login',
    header: false,
    back: askExit,
    options: (type, subscriptioname, id) => ({ type, subscriptioname, id }),
  }),
  page('setQp', 'showSetQp', 'setQuickPinLayout', undefined, {
    ...applicant,
    tab: 'Set Quick PIN',
    header: false,
    back: to('user_login'),
  }),

  // The candidate's offer and first weeks
  ownPage('home', 'showHome', 'home', 'Home', { backButton: false, back: askLogout }),
  ownPage('offer', 'showOffer', 'offer', 'Offer Details'),
  ownPage('dashboard', 'showDashboard', 'dashboard', 'Home', { backButton: false, back: leaveDashboard }),
  ownPage('connect', 'showConnect', 'connect', 'Connect'),
  ownPage('company_info', 'showCompanyInfo', 'companyInfo', 'Company Info'),
  page('document_upload', 'showDocumentUpload', 'documentUpload', 'Documents', {
    ...ofCandidate,
    back: leaveDocuments,
  }),
  ownPage('trainingDetails', 'showTrainingDetails', 'trainingDetails', 'Joining Details'),
  ownPage('appointment', 'showAppointment', 'appointmentAcceptanceLayout', 'Acceptance', { menu: 'column' }),
  ownPage('showStatus', 'showStatusScreen', 'showStatusScreenLayout', 'Welcome', {
    backButton: false,
    menu: 'column',
    back: minimise,
  }),
  page('chat(/:userid)(/:name)', 'showChat', 'chatLayout', undefined, {
    tab: 'Chat',
    menu: 'column',
    under: ['connect'],
    back: leaveChat,
    options: (userId, userName) => ({ userId, userName }),
  }),
  page('recentChat', 'showRecentChat', 'recentChatLayout', 'Recent Chats', { under: ['connect'] }),

  // The joining kit
  ownPage('myprofile', 'showMyProfile', 'myprofile', 'My Profile'),
  page('aboutMe', 'showAboutMe', 'aboutMe', 'About Me', section),
  hrPage(
    'compensationBenefits',
    'showCompensationBenefits',
    'compensationBenefits',
    'Compensation & Benefits',
    ofCandidate,
  ),
  page('employmentHistory', 'showEmploymentHistory', 'employmentHistory', 'Employment History', section),
  page('family', 'showFamily', 'family', 'Family', section),
  page('identityProofs', 'showIdentityProofs', 'identityProofs', 'Identity Proofs', section),
  page('myCoordinates', 'showMyCoordinates', 'myCoordinates', 'My Coordinates', section),
  page(
    'skillsQualifications',
    'showSkillsQualifications',
    'skillsQualifications',
    'skills Qualifications',
    section,
  ),
  page('bankdetails', 'showBankDetails', 'myBankDetailsLayout', 'My Bank Details', section),
  hrPage('cp_aboutMe', 'cp_showAboutMe', 'cp_aboutMe', 'About Me', section),
  hrPage(
    'cp_employmentHistory',
    'cp_showEmploymentHistory',
    'cp_employmentHistory',
    'Employment History',
    section,
  ),
  hrPage('cp_family', 'cp_showFamily', 'cp_family', 'Family', section),
  hrPage('cp_identityProofs', 'cp_showIdentityProofs', 'cp_identityProofs', 'Identity Proofs', section),
  hrPage('cp_myCoordinates', 'cp_showMyCoordinates', 'cp_myCoordinates', 'My Coordinates', section),
  hrPage(
    'cp_skillsQualifications',
    'cp_showSkillsQualifications',
    'cp_skillsQualifications',
    'skills Qualifications',
    section,
  ),
  hrPage('cp_documents', 'showDocuments', 'cp_documents', 'Documents Upload', ofCandidate),

  // HR
  hrPage('employerDashboard', 'showEmployerDashboard', 'employerDashboard', 'Employer Dashboard', {
    back: askLogout,
  }),
  hrPage('statistics', 'showStatistics', 'statistics', 'Statistics'),
  hrPage('sendNotification/:stageid', 'sendNotificationScreen', 'sendNotification', 'Send Notification', {
    ...form,
    under: ['statistics'],
    options: (stageID) => ({ stageID }),
  }),
  hrPage('addCandidateOptions', 'showAddCandidateOptions', 'addCandidateOptions', 'Add new candidate', {
    back: to('employerDashboard'),
  }),
  hrPage('candidateUpload', 'showCandidateUpload', 'candidateUpload', 'Add Application via ', {
    under: ['addCandidateOptions'],
  }),
  hrPage('candidateDetails', 'showCandidateDetails', 'candidateDetails', 'Candidate Details', {
    ...form,
    under: ['addCandidateOptions'],
    back: leaveCandidateForm,
  }),
  hrPage('candidateList', 'showCandidateList', 'candidateList', 'Candidate List'),
  hrPage('addtoCandidateList', 'showAddtoCandidateList', 'addtoCandidateList', 'Candidate List', {
    back: to('employerDashboard'),
  }),
  hrPage('candidateProfile', 'showCandidateProfile', 'candidateProfile', 'Candidate Profile', {
    ...ofCandidate,
    back: to('addtoCandidateList'),
  }),
  hrPage('documentVerification', 'showDocumentVerification', 'documentVerification', 'Document Verification'),
  hrPage('documentScanner', 'showDocumentScanner', 'documentScanner', 'Document Scanner'),
  hrPage('generateEmpCode', 'showGenerateEmpCode', 'generateEmpCode', 'Generate Emp Code', section),
  hrPage('appointmentLetter', 'showAppointmentLetter', 'appointmentLetter', 'Appointment Letter', section),

  hrPage('register', 'showRegistration', 'registrationLayout', 'Registration', form),

  // Applicants, who have no login yet
  page(
    'jobDescription(/:companycode)(/:reqid)',
    'showJobDescription',
    'jobDescriptionLayout',
    'Job Description',
    {
      ...applicant,
      back: to('user_login'),
      options: (company, requisition) => ({ company, requisition }),
    },
  ),
  page(
    'candidateVerification',
    'showCandidateVerification',
    'candidateVerificationLayout',
    'Candidate Application',
    applicant,
  ),
  page(
    'candidateApplication',
    'showCandidateApplication',
    'candidateApplicationLayout',
    'Candidate Application',
    applicant,
  ),
  page(
    'candidateStageStatus',
    'showCandidateStageStatus',
    'candidateStageStatusLayout',
    'Application Status',
    { ...applicant, back: leaveStageStatus },
  ),

  // Places kept for later
  page('games', 'showGames', 'games', 'Games', { open: true }),
  page('survey', 'showSurvey', 'survey', 'Survey', { open: true, back: to('dashboard') }),
  page('resources', 'showResources', 'resources', 'Resources', { open: true }),
  page('chatbot', 'showChatBot', 'chatbot', 'Chat Bot', { open: true }),
  page('chooseEkycOption', 'showChooseEkycOption', 'chooseOptionLayout', 'Video ID KYC', { open: true }),
  page('loadDev', 'showDev', 'devLayout', 'Dev layout', { open: true }),
];

export function pageRow(name: string | undefined): PageRow | undefined {
  return routes.find((row) => row.page && row.page === name);
}

/** The controller's operations that show a page, by the names that the routes give them. */
export const routeCallbacks: Record<string, (...parts: (string | null)[]) => void> = {};

for (const { page: name, callback, options } of routes) {
  if (name) routeCallbacks[callback] = (...parts) => loadPage(name, '', options?.(...parts) ?? null);
}
