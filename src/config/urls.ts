// Where the service's own servers are: a base for each environment and kind of service, which the path of an operation
// follows. Rules with their exceptions instead of lists, as the login screen loads this file.
import { deployment } from './deployment';
import { classicEnvironments, classicPaths, exceptions, microEnvironments, microPaths } from './environments';

const hosts: Record<string, string | undefined> = deployment.hosts;
const { services } = deployment;

/** "/" is the page's own server. */
const on = (host: string, path: string): string => host.replace(/\/+$/, '') + path;

/** A feature without a server has no address: it is off. */
const featureOn = (host: string, path: string): string => host && on(host, path);

const baseUrls: Record<string, string> = {};

function addBases(environments: readonly string[], paths: Record<string, string>): void {
  for (const environment of environments) {
    for (const [suffix, rule] of Object.entries(paths)) {
      const key = environment + suffix;
      const path = exceptions[key] === undefined ? rule : exceptions[key];
      if (path !== null) baseUrls[key] = on(hosts[key] ?? hosts[environment] ?? '', path);
    }
  }
}

addBases(classicEnvironments, classicPaths);
addBases(microEnvironments, microPaths);

const singleAddresses = {
  app_analytics_urls: featureOn(services.failureReports, '/velklogger/api/v1/EventLogs/Collect'),
  PUSH_NOTIFICATIONS: featureOn(services.push, '/api/v1/notifications'),
  LIVE_CHAT_SERVER: featureOn(services.chat, '/'),
  VIDEO_SERVER: featureOn(services.videoCalls, '/index.html'),
  ocr: featureOn(services.scanning, '/'),
  // No request uses the rest.
  CHAT_SERVER: '',
  live_file_upload_path: '/beta2014/Handler/FileHandler.ashx?',
  liverec_mdev_server_new: '',
  liverec_mdev_candidateportal_server: '/Recruitment/Route/CandidatePortal',
};

Object.assign(baseUrls, singleAddresses);

const aadhaarReturnPage = on(hosts.demo ?? '', '/preonboarding/index.html');

export const urls = {
  baseUrls: baseUrls as typeof baseUrls & typeof singleAddresses,
  aadhaarConfig: {
    init_url: on(services.aadhaar, '/kua/_init'),
    fetch_ekyc: on(services.aadhaar, '/kua/_kyc'),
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
