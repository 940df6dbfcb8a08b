// The files that load behind the first screen, in this order, with the pages and popups that each registers.
// The login is no row here: its file comes with the page.
import type { ScreenFile } from '../app/template-loader';

export const screenFiles: readonly ScreenFile[] = [
  { screens: ['home'], load: () => import('../features/home/home') },
  { screens: ['acceptRejectPopupView'], load: () => import('../features/offer-decision/offer-decision') },
  { screens: ['dashboard'], load: () => import('../features/dashboard/dashboard') },
  { screens: ['companyInfo'], load: () => import('../features/company-info/company-info') },
  { screens: ['connect'], load: () => import('../features/chat/connect') },
  { screens: ['chatLayout'], load: () => import('../features/chat/chat') },
  { screens: ['recentChatLayout'], load: () => import('../features/chat/recent-chats') },
  { screens: ['documentUpload'], load: () => import('../features/documents/documents') },
  { screens: ['trainingDetails'], load: () => import('../features/joining-details/joining-details') },
  { screens: ['showStatusScreenLayout'], load: () => import('../features/status/status') },
  { screens: ['myprofile'], load: () => import('../features/my-profile/my-profile') },
  { screens: ['aboutMe', 'cp_aboutMe'], load: () => import('../features/kit-about-me/kit-about-me') },
  { screens: ['myBankDetailsLayout'], load: () => import('../features/kit-bank/kit-bank') },
  {
    screens: ['employmentHistory', 'cp_employmentHistory'],
    load: () => import('../features/kit-employment/kit-employment'),
  },
  {
    screens: ['identityProofs', 'cp_identityProofs'],
    load: () => import('../features/kit-identity/kit-identity'),
  },
  { screens: ['setQuickPinLayout', 'devLayout'], load: () => import('../features/login/set-quick-pin') },
  { screens: ['jobDescriptionLayout'], load: () => import('../features/job-description/job-description') },
  { screens: ['employerDashboard'], load: () => import('../features/employer-dashboard/employer-dashboard') },
  { screens: ['addtoCandidateList'], load: () => import('../features/candidates/roster') },
  { screens: ['candidateProfile'], load: () => import('../features/candidate-profile/candidate-profile') },

  { screens: ['fileUploadOptionsView'], load: () => import('../shell/popups/file-upload-options') },
  { screens: ['showRemarks'], load: () => import('../shell/popups/show-remarks') },
  { screens: ['showImage'], load: () => import('../shell/popups/show-image') },
  { screens: ['upgradeApp'], load: () => import('../shell/popups/upgrade-app') },
  {
    screens: ['games', 'survey', 'resources', 'chatbot', 'chooseOptionLayout', 'devLayout'],
    load: () => import('../shell/placeholders'),
  },
];
