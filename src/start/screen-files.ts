// The files of all pages and popups. The compiler checks that every page in `shell/pages.ts` has a row.
import type { Role } from '../app/session';
import { adoptEarlierTexts } from '../service/session/earlier-texts';
import type { PageName } from '../shell/pages';

// Before any screen looks for unsent texts.
adoptEarlierTexts();

/** The first screens after a login, loaded in this order while the user logs in. */
export const first: Record<Role, readonly (keyof typeof screens)[]> = {
  candidate: [
    'home',
    'dashboard',
    'documentUpload',
    'showStatusScreenLayout',
    'acceptRejectPopupView',
    'menu',
    'operations',
  ],
  employer: ['employerDashboard', 'menu', 'operations'],
};

/**
 * Each value is a function, so listing a screen here loads nothing: its file is requested when the
 * function is called. `satisfies` checks the rows without widening the type, which keeps the exact
 * keys available to `first` through `keyof typeof screens`. The second `Record` lets in keys that
 * are no page names, such as `operations`. `userLogin` is left out of the required names, so it
 * needs no row. The promises are typed `unknown`, so a caller can't rely on what a file exports.
 */
export const screens = {
  // Both roles name this row and the next in `first`, so whatever these two files import adds to
  // the loading during every login.
  menu: () => import('../shell/menu'),
  /** Not a screen, but loaded the same way. */
  operations: () => import('./operations'),

  // This row and the next four are the candidate's own entries in `first`. Renaming one here
  // without changing it there is a compile error, because that list accepts only keys of this
  // object.
  home: () => import('../features/home/home'),
  dashboard: () => import('../features/dashboard/dashboard'),
  documentUpload: () => import('../features/documents/documents'),
  showStatusScreenLayout: () => import('../features/status/status'),
  acceptRejectPopupView: () => import('../features/offer-decision/offer-decision'),
  companyInfo: () => import('../features/company-info/company-info'),
  offer: () => import('../features/offer-details/offer-details'),
  appointmentAcceptanceLayout: () => import('../features/acceptance/acceptance'),
  trainingDetails: () => import('../features/joining-details/joining-details'),

  myprofile: () => import('../features/my-profile/my-profile'),
  // Two names can lead to one file. The second `import()` of the same path gives the module that
  // is already loaded, so its top-level code runs once, whichever of the two names is asked for
  // first.
  aboutMe: () => import('../features/kit-about-me/kit-about-me'),
  cp_aboutMe: () => import('../features/kit-about-me/kit-about-me'),
  myCoordinates: () => import('../features/kit-coordinates/kit-coordinates'),
  cp_myCoordinates: () => import('../features/kit-coordinates/kit-coordinates'),
  // Has no `cp_` row beside it, unlike the kit pages around it.
  myBankDetailsLayout: () => import('../features/kit-bank/kit-bank'),
  employmentHistory: () => import('../features/kit-employment/kit-employment'),
  cp_employmentHistory: () => import('../features/kit-employment/kit-employment'),
  family: () => import('../features/kit-family/kit-family'),
  cp_family: () => import('../features/kit-family/kit-family'),
  skillsQualifications: () => import('../features/kit-skills/kit-skills'),
  cp_skillsQualifications: () => import('../features/kit-skills/kit-skills'),
  identityProofs: () => import('../features/kit-identity/kit-identity'),
  cp_identityProofs: () => import('../features/kit-identity/kit-identity'),

  // Of this group, only this page is in the employer's list in `first`. The others are not loaded
  // ahead by that list.
  employerDashboard: () => import('../features/employer-dashboard/employer-dashboard'),
  candidateProfile: () => import('../features/candidate-profile/candidate-profile'),
  // Differs from the `cp_` rows above, which share a file with the page of the same name: this one
  // has its own file, next to the one that `documentUpload` loads.
  cp_documents: () => import('../features/documents/fixed-documents'),
  appointmentLetter: () => import('../features/hr-papers/appointment-letter'),
  generateEmpCode: () => import('../features/hr-papers/employee-code'),
  compensationBenefits: () => import('../features/hr-papers/salary'),
  addtoCandidateList: () => import('../features/candidates/roster'),
  sendNotification: () => import('../features/candidates/stage-list'),
  addCandidateOptions: () => import('../features/new-candidate/options'),
  // This page and `registrationLayout` come from one file, so a change to its top-level code
  // affects both.
  candidateDetails: () => import('../features/new-candidate/new-candidate'),
  registrationLayout: () => import('../features/new-candidate/new-candidate'),
  candidateList: () => import('../features/candidates/submitted'),
  documentVerification: () => import('../features/verification/verification'),
  candidateUpload: () => import('../features/new-candidate/candidate-upload'),
  statistics: () => import('../features/statistics/statistics'),

  setQuickPinLayout: () => import('../features/login/set-quick-pin'),
  devLayout: () => import('../features/login/set-quick-pin'),
  jobDescriptionLayout: () => import('../features/job-description/job-description'),
  candidateVerificationLayout: () => import('../features/recruitment/verification'),
  candidateApplicationLayout: () => import('../features/recruitment/application'),
  candidateStageStatusLayout: () => import('../features/recruitment/stage-status'),

  connect: () => import('../features/chat/connect'),
  chatLayout: () => import('../features/chat/chat'),
  recentChatLayout: () => import('../features/chat/recent-chats'),
  showFiles: () => import('../capture/checklist/stored-files'),
  fileUploadOptionsView: () => import('../shell/popups/file-upload-options'),
  showRemarks: () => import('../shell/popups/show-remarks'),
  showImage: () => import('../shell/popups/show-image'),
  upgradeApp: () => import('../shell/popups/upgrade-app'),

  // Six names share this file. To give one of them a real screen, change the path in its row and
  // leave the other five as they are.
  games: () => import('../shell/placeholders'),
  survey: () => import('../shell/placeholders'),
  resources: () => import('../shell/placeholders'),
  chatbot: () => import('../shell/placeholders'),
  documentScanner: () => import('../shell/placeholders'),
  chooseOptionLayout: () => import('../shell/placeholders'),

  // No longer in use, see `superseded/README.md`.
  'earlier/documentUpload': () => import('../superseded/documents'),
  'older/documentUpload': () => import('../superseded/documents'),
  'older/fileUploadOptionsView': () => import('../superseded/documents'),
  'earlier/userLogin': () => import('../superseded/login/aadhaar-login'),
  // Loads the same file as `earlier/userLogin`. A prefix such as `earlier/` keeps a row apart from
  // a current page of the same name, as with `documentUpload`, since an object can hold a key only
  // once.
  readAadhaarOtpView: () => import('../superseded/login/aadhaar-login'),
  'earlier/employerDashboard': () => import('../superseded/chat-user'),
  viewTransaction: () => import('../superseded/self-service/view-transaction'),
  // Shares its file with `sendWish`, so loading either one also brings in the code of the other.
  employeeConnect: () => import('../superseded/self-service/wishes'),
  sendWish: () => import('../superseded/self-service/wishes'),
  forgotPassword: () => import('../superseded/forgot-password'),
} satisfies Record<Exclude<PageName, 'userLogin'>, () => Promise<unknown>> &
  Record<string, () => Promise<unknown>>;
