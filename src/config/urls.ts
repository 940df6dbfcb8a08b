// The base URL of each service in each environment; the path of an operation is appended. Built from rules
// rather than listed, to keep the login page small.
import { deployment } from './deployment';
import {
  classicEnvironments,
  classicPaths,
  microEnvironments,
  microPaths,
  pathExceptions,
} from './environments';

const hosts: Record<string, string | undefined> = deployment.hosts;
const { services } = deployment;

/** "/" means the server that the page came from. */
const joinUrl = (host: string, path: string): string => host.replace(/\/+$/, '') + path;

/** An empty URL means that the feature is off, because it has no server. */
const featureUrl = (host: string, path: string): string => host && joinUrl(host, path);

const baseUrls: Record<string, string> = {};

function addBaseUrls(environments: readonly string[], paths: Record<string, string>): void {
  for (const environment of environments) {
    for (const [suffix, rule] of Object.entries(paths)) {
      const key = environment + suffix;
      const path = pathExceptions[key] === undefined ? rule : pathExceptions[key];
      if (path !== null) baseUrls[key] = joinUrl(hosts[key] ?? hosts[environment] ?? '', path);
    }
  }
}

addBaseUrls(classicEnvironments, classicPaths);
addBaseUrls(microEnvironments, microPaths);

const singleAddresses = {
  app_analytics_urls: featureUrl(services.failureReports, '/velklogger/api/v1/EventLogs/Collect'),
  PUSH_NOTIFICATIONS: featureUrl(services.push, '/api/v1/notifications'),
  LIVE_CHAT_SERVER: featureUrl(services.chat, '/'),
  VIDEO_SERVER: featureUrl(services.videoCalls, '/index.html'),
  ocr: featureUrl(services.scanning, '/'),
  // The URLs below are not used.
  CHAT_SERVER: '',
  live_file_upload_path: '/beta2014/Handler/FileHandler.ashx?',
  liverec_mdev_server_new: '',
  liverec_mdev_candidateportal_server: '/Recruitment/Route/CandidatePortal',
};

Object.assign(baseUrls, singleAddresses);

const aadhaarReturnPage = joinUrl(hosts.demo ?? '', '/preonboarding/index.html');

export const urls = {
  baseUrls: baseUrls as typeof baseUrls & typeof singleAddresses,
  aadhaarConfig: {
    init_url: joinUrl(services.aadhaar, '/kua/_init'),
    fetch_ekyc: joinUrl(services.aadhaar, '/kua/_kyc'),
    redirect_success_url: `${aadhaarReturnPage}#otpsuccess`,
    redirect_failure_url: `${aadhaarReturnPage}#otpfail`,
    saCode: deployment.saCode,
    salt: deployment.salt,
  },
};

/** Example: `serviceAddress(settings.server_name, '_server', '/GetOfferLetter')`. */
export function serviceAddress(environment: string, suffix: string, path: string): string {
  return (baseUrls[environment + suffix] ?? '') + path;
}
