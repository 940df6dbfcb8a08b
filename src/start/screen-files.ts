// Your new screen is a row in `onDemand`, with the pages and popups that its file registers. Only where people land
// when they log in belongs into `candidates` or `HR`: those files are fetched, in their order, while they do so.
import type { ScreenFile, ScreenFiles } from '../app/template-loader';

/** For both roles. No screen waits for the controller, in which operations are looked up by name. */
const everybody: readonly ScreenFile[] = [
  { screens: ['menu'], load: () => import('../shell/menu') },
  { screens: [], load: () => import('./controller') },
];

export const screenFiles: ScreenFiles = {
  candidates: [
    { screens: ['home'], load: () => import('../features/home/home') },
    { screens: ['dashboard'], load: () => import('../features/dashboard/dashboard') },
    { screens: ['documentUpload'], load: () => import('../features/documents/documents') },
    { screens: ['showStatusScreenLayout'], load: () => import('../features/status/status') },
    { screens: ['acceptRejectPopupView'], load: () => import('../features/offer-decision/offer-decision') },
    ...everybody,
  ],

  HR: [
    {
      screens: ['employerDashboard'],
      load: () => import('../features/employer-dashboard/employer-dashboard'),
    },
    ...everybody,
  ],

  onDemand: [
    { screens: ['setQuickPinLayout', 'devLayout'], load: () => import('../features/login/set-quick-pin') },
    {
      screens: ['jobDescriptionLayout'],
      load: () => import('../features/job-description/job-description'),
    },
    {
      screens: ['candidateVerificationLayout'],
      load: () => import('../features/recruitment/verification'),
    },
    {
      screens: ['candidateApplicationLayout'],
      load: () => import('../features/recruitment/application'),
    },
    {
      screens: ['candidateStageStatusLayout'],
      load: () => import('../features/recruitment/stage-status'),
    },
    { screens: ['companyInfo'], load: () => import('../features/company-info/company-info') },
    { screens: ['offer'], load: () => import('../features/offer-details/offer-details') },
    { screens: ['appointmentAcceptanceLayout'], load: () => import('../features/acceptance/acceptance') },
    { screens: ['trainingDetails'], load: () => import('../features/joining-details/joining-details') },

    { screens: ['myprofile'], load: () => import('../features/my-profile/my-profile') },
    { screens: ['aboutMe', 'cp_aboutMe'], load: () => import('../features/kit-about-me/kit-about-me') },
    {
      screens: ['myCoordinates', 'cp_myCoordinates'],
      load: () => import('../features/kit-coordinates/kit-coordinates'),
    },
    { screens: ['myBankDetailsLayout'], load: () => import('../features/kit-bank/kit-bank') },
    {
      screens: ['employmentHistory', 'cp_employmentHistory'],
      load: () => import('../features/kit-employment/kit-employment'),
    },
    { screens: ['family', 'cp_family'], load: () => import('../features/kit-family/kit-family') },
    {
      screens: ['skillsQualifications', 'cp_skillsQualifications'],
      load: () => import('../features/kit-skills/kit-skills'),
    },
    {
      screens: ['identityProofs', 'cp_identityProofs'],
      load: () => import('../features/kit-identity/kit-identity'),
    },

    { screens: ['candidateProfile'], load: () => import('../features/candidate-profile/candidate-profile') },
    { screens: ['cp_documents'], load: () => import('../features/documents/fixed-documents') },
    { screens: ['appointmentLetter'], load: () => import('../features/hr-papers/appointment-letter') },
    { screens: ['generateEmpCode'], load: () => import('../features/hr-papers/employee-code') },
    { screens: ['compensationBenefits'], load: () => import('../features/hr-papers/salary') },
    { screens: ['addtoCandidateList'], load: () => import('../features/candidates/roster') },
    { screens: ['sendNotification'], load: () => import('../features/candidates/stage-list') },
    { screens: ['addCandidateOptions'], load: () => import('../features/new-candidate/options') },
    {
      screens: ['candidateDetails', 'registrationLayout'],
      load: () => import('../features/new-candidate/new-candidate'),
    },
    { screens: ['candidateList'], load: () => import('../features/candidates/submitted') },
    { screens: ['documentVerification'], load: () => import('../features/verification/verification') },
    { screens: ['candidateUpload'], load: () => import('../features/new-candidate/candidate-upload') },
    { screens: ['statistics'], load: () => import('../features/statistics/statistics') },

    { screens: ['connect'], load: () => import('../features/chat/connect') },
    { screens: ['chatLayout'], load: () => import('../features/chat/chat') },
    { screens: ['recentChatLayout'], load: () => import('../features/chat/recent-chats') },
    { screens: ['showFiles'], load: () => import('../capture/checklist/stored-files') },
    { screens: ['fileUploadOptionsView'], load: () => import('../shell/popups/file-upload-options') },
    { screens: ['showRemarks'], load: () => import('../shell/popups/show-remarks') },
    { screens: ['showImage'], load: () => import('../shell/popups/show-image') },
    { screens: ['upgradeApp'], load: () => import('../shell/popups/upgrade-app') },
    {
      screens: [
        'games',
        'survey',
        'resources',
        'chatbot',
        'documentScanner',
        'chooseOptionLayout',
        'devLayout',
      ],
      load: () => import('../shell/placeholders'),
    },

    // Nothing leads to these: see the README beside them.
    {
      screens: ['earlier/documentUpload', 'older/documentUpload', 'older/fileUploadOptionsView'],
      load: () => import('../superseded/documents'),
    },
    {
      screens: ['earlier/userLogin', 'readAadhaarOtpView'],
      load: () => import('../superseded/login/aadhaar-login'),
    },
    { screens: ['earlier/employerDashboard'], load: () => import('../superseded/chat-user') },
    { screens: ['viewTransaction'], load: () => import('../superseded/self-service/view-transaction') },
    { screens: ['employeeConnect', 'sendWish'], load: () => import('../superseded/self-service/wishes') },
    { screens: ['forgotPassword'], load: () => import('../superseded/forgot-password') },
  ],
};
