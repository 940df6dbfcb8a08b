// The service's environments, by the names that its operators use, with their paths. The paths differ
// slightly, so a deployment has to choose the environment that matches its servers.

export const classicEnvironments = [
  'newux',
  'dev',
  'qa',
  'encryption',
  'preprod',
  'clientuat',
  'uat',
  'apistaging',
  'demo',
  'portal',
  'portalsg',
  'uae',
  'uaet',
  'tarvbuat',
  'divudid',
  'tarvuqa',
  'tarv',
  'liveV4',
  'liverec',
  /** Reserved for one client. */
  'client',
] as const;

export const microEnvironments = ['liverec_mdev', 'liverec_mqa', 'liverec_uat', 'liverec_live'] as const;

export type ClassicEnvironment = (typeof classicEnvironments)[number];
export type MicroEnvironment = (typeof microEnvironments)[number];

export const classicPaths = {
  _baseurl: '',
  _server_new: '/2015/route',
  _server: '/Recruitment/Route/OnBoarding',
  _candidateportal_server: '/Recruitment/Route/CandidatePortal',
  _recruit_server: '/Recruitment/Route/Recruit',
  _attachment_download: '/',
  _server_time: '/Recruitment/Route/InterviewAssessment',
  // These two end in "?", because callers append the query.
  _file_upload_path: '/Recruitment/Handler/FileHandler.ashx?',
  _candidateportal_file_upload_path: '/Recruitment/Handler/CandidateFileHandler.ashx?',
};

export const microPaths = { _server: '/onboarding', _baseurl: '/' };

/** Paths that differ from the defaults above. `null` means that the environment does not have the service. */
export const pathExceptions: Record<string, string | null> = {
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

/** An environment, or one of its services that runs on another host. */
export type HostKey =
  | ClassicEnvironment
  | MicroEnvironment
  | `${ClassicEnvironment}${keyof typeof classicPaths}`
  | `${MicroEnvironment}${keyof typeof microPaths}`;

/** The environments that a company's users connect to. */
export interface ServerRow {
  server_name: ClassicEnvironment;
  /** For HR logins, if different. */
  production_server?: ClassicEnvironment;
  /** Default: `liverec_live`. */
  mrec?: MicroEnvironment | '';
  /** Enables the client bank's version of several screens. */
  tarvBuild?: boolean;
}
