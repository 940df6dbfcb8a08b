// Where the service's own servers are: a base for each environment and kind of service, which the path of an operation
// follows. Rules with their exceptions instead of lists, as the login screen loads this file.
import { deployment } from './deployment';

const { hosts } = deployment;

export const classicEnvironments = [
  ...'newux dev qa encryption preprod clientuat uat apistaging demo portal portalsg uae uaet'.split(' '),
  ...'tarvbuat divudid tarvuqa tarv liveV4 liverec'.split(' '),
  deployment.clientEnvironment,
];

const classicPaths = {
  _baseurl: '',
  _server_new: '/2015/route',
  _server: '/Recruitment/Route/OnBoarding',
  _candidateportal_server: '/Recruitment/Route/CandidatePortal',
  _recruit_server: '/Recruitment/Route/Recruit',
  _attachment_download: '/',
  _server_time: '/Recruitment/Route/InterviewAssessment',
  // Callers append their query fields to the two file handlers.
  _file_upload_path: '/Recruitment/Handler/FileHandler.ashx?',
  _candidateportal_file_upload_path: '/Recruitment/Handler/CandidateFileHandler.ashx?',
};

export const microEnvironments = ['liverec_mdev', 'liverec_mqa', 'liverec_uat', 'liverec_live'];

const microPaths = { _server: '/onboarding', _baseurl: '/' };

/** Where an environment leaves the rule of a suffix; `null` where it has no such service. */
const exceptions: Record<string, string | null> = {
  newux_server_new: '/mobile/route',
  newux_recruit_server: null,
  newux_server_time: null,
  newux_file_upload_path: '/mobile/Handlers/FileHandler.ashx?',
  tarvuqa_server_new: '/2015_V2/route',
  tarvuqa_server: '/Recruitment_V2/Route/OnBoarding',
  tarvuqa_candidateportal_server: '/Recruitment_V2/CandidatePortal',
  tarvuqa_recruit_server: '/Recruitment_V2/Route/Recruit',
  tarvuqa_server_time: '/Recruitment_V2/Route/InterviewAssessment',
  tarvuqa_file_upload_path: '/Recruitment_V2/Handler/FileHandler.ashx?',
  tarvuqa_candidateportal_file_upload_path: '/Recruitment_V2/Handler/CandidateFileHandler.ashx?',
  tarv_server_new: '/2015_V2/route',
  tarv_server: '/Recruitment/Route/Onboarding',
  tarv_candidateportal_server: '/Recruitment/CandidatePortal',
  liveV4_server_new: '/mobilev4/route',
  liverec_server_new: '/mobilev20/route',
  liverec_baseurl: '/',
};

const singleAddresses = {
  app_analytics_urls: '/velklogger/api/v1/EventLogs/Collect',
  PUSH_NOTIFICATIONS: '/api/v1/notifications',
  LIVE_CHAT_SERVER: '/',
  VIDEO_SERVER: '/index.html',
  ocr: '/',
  // No request uses the rest.
  CHAT_SERVER: '',
  live_file_upload_path: '/beta2014/Handler/FileHandler.ashx?',
  liverec_mdev_server_new: '',
  liverec_mdev_candidateportal_server: '/Recruitment/Route/CandidatePortal',
};

const baseUrls: Record<string, string> = {};

function addBases(environments: string[], paths: Record<string, string>): void {
  for (const environment of environments) {
    for (const [suffix, rule] of Object.entries(paths)) {
      const key = environment + suffix;
      const path = exceptions[key] === undefined ? rule : exceptions[key];
      if (path !== null) baseUrls[key] = (hosts[key] ?? hosts[environment] ?? '') + path;
    }
  }
}

addBases(classicEnvironments, classicPaths);
addBases(microEnvironments, microPaths);
addBases([''], singleAddresses);

const aadhaarHost = hosts.aadhaar ?? '';
const aadhaarReturnPage = `${hosts.demo ?? ''}/preonboarding/index.html`;

export const urls = {
  baseUrls: baseUrls as Record<string, string> & typeof singleAddresses,
  aadhaarConfig: {
    init_url: `${aadhaarHost}/kua/_init`,
    fetch_ekyc: `${aadhaarHost}/kua/_kyc`,
    redirect_success_url: `${aadhaarReturnPage}#otpsuccess`,
    redirect_failure_url: `${aadhaarReturnPage}#otpfail`,
    saCode: deployment.saCode,
    salt: deployment.salt,
  },
};

/** Joins as the servers expect it: `serviceAddress(settings.server_name, '_server', '/GetOfferLetter')`. */
export function serviceAddress(environment: string, suffix: string, path: string): string {
  return (baseUrls[environment + suffix] ?? '') + path;
}
