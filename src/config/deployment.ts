// Whose application this is: fill it in from top to bottom. `npm run build` checks this file; it stops at what cannot
// work, and lists what is still missing. `npm start`, `npm run dev` and the tests talk to the demonstration's own
// servers, whatever stands here. `docs/service.md` tells the rest.
import { demonstration, isDemonstration } from './demonstration';
import type { Deployment } from './deployment-fields';
import type { HostKey, ServerRow } from './environments';
import { findHostRule, type HostRule, type Service } from './host-rules';

// ---- 1. Everybody sets these. Without them nobody can log in. ----

/**
 * Which environment a page talks to, by its host in the browser's address bar. A row holds for the hosts below it, too;
 * the closest one counts. Pages that no row names talk to `liverec` and `liverec_live`.
 *
 *     { host: 'onboarding.example.com', server: 'portal', mrec: 'liverec_live' },
 *     { host: 'uat.onboarding.example.com', server: 'uat', mrec: 'liverec_uat', services: { chat: 'https://...' } },
 *
 * `server` and `mrec` go together like this:
 *
 *     demo, apistaging, portal, liveV4, preprod, tarvbuat, uae   liverec_live
 *     uat, clientuat, uaet                                       liverec_uat
 *     dev                                                        liverec_mdev
 *     qa                                                         liverec_mqa
 */
const hostRules: HostRule[] = [];

/**
 * The server of each environment, or '/' where the page's own server passes requests on. A single service that runs
 * elsewhere has a row as well, such as `portal_file_upload_path`: see `environments.ts`.
 *
 *     portal: 'https://hr.example.com',
 *     liverec_live: 'https://hr.example.com',
 *     uat: 'https://hr-uat.example.com',
 *     liverec_uat: 'https://hr-uat.example.com',
 */
const hosts: Partial<Record<HostKey, string>> = {};

/**
 * The phone apps go by the company's code instead, in capitals. Without a row a company is served by `portal` and
 * `liverec_live`, or by `clientuat` and `liverec_uat` when its code has "UAT" in it.
 *
 *     ACME: { server_name: 'liveV4' },
 */
const serverConfig: Record<string, ServerRow> = {};

// ---- 2. Features with a server of their own, which a row of `hostRules` can replace for its pages. ----

/** Its address, or '/' for the page's own server. Without one the feature is off. */
const services: Record<Service, string> = {
  /** The chat between candidates and HR. */
  chat: '',
  /** The page on which video calls take place; `/index.html` is appended. */
  videoCalls: '',
  /** Notifies people who are away of what they are sent in the chat. */
  push: '',
  /** Collects failed requests. Without it you hear of trouble from your users only. */
  failureReports: '',
  /** Reads what stands on uploaded documents. */
  scanning: '',
  /** The Aadhaar gateway, with which HR adds people by their number. */
  aadhaar: '',
  /** Takes page views and events: a whole address, to which nothing is appended. */
  analytics: '',
};

export const company: Deployment = {
  hostRules,
  hosts,
  serverConfig,

  /** Ends the key with which requests are enciphered. The servers hold the same six characters, or can read none. */
  requestIvSuffix: '~Vk7q!',
  /** The name in the browser's tab and in the menu. */
  appName: 'VelkHR Onboarding',
  /** Where alerts send people who need help. */
  supportAddress: 'support@velkhr.example',
  /** Enciphers what the application keeps on a device. After a change everybody has to log in again. */
  storageKey: '+tvcJLWshj6+6tbtbPxPTOC+vzzsc5IHWVta2OkbcdXb3EwlcrTtLPiC1maHWcEiVelkHR Onboarding',

  services,

  // What the services above have issued. With the wrong ones they refuse every request.
  /** The chat's id for this application, and the password that each of its users gets. */
  chatApplicationId: 'e45598e41a406c810ab0f4e14f43f4258',
  chatUserPassword: 'chat-demo',
  /** Whoever holds the REST key can notify every user, and it travels with the application. Without it nobody is notified. */
  pushApplicationId: '00000000-0000-0000-0000-000000000000',
  pushRestKey: '',
  analyticsAccountId: 'AN-00000000-0',
  /** For `scanning`. */
  ocrCustomerKey: '',
  /** For `aadhaar`. */
  saCode: '86c3e7',
  salt: '09ad3d285d',
  /** The gateway for e-KYC by video, which only the phone apps use: the whole address of its operation. */
  aadharUrl: '',
  videoKyc: { clientCode: 'DEMO0001', apiKey: 'demo0001', salt: 'demo0001' },

  /** Lets people choose their language at the login, from those that the service has. */
  isMultilingual: false,

  /** Tells the phone apps of newer versions. Without an address `liverec_live` does. */
  versionService: '',
  /** Where the phone apps send people for those. */
  storePages: {
    android: 'https://store.velkhr.example/android/onboarding',
    ios: 'https://store.velkhr.example/ios/onboarding',
    learningApp: 'https://store.velkhr.example/android/learning',
  },
  /** The server whose certificate `sslPinning` compares. As shipped no certificate passes. */
  liveServer: 'https://portal.velkhr.example',
  sha1LiveApp: Array(20).fill('00').join(' '),

  // ---- 3. One client's own. Everybody else leaves these alone. ----

  /**
   * The client bank's training programmes, each with its line of business. Of their batches candidates see their own
   * programme's alone; with the first programme, a single batch may still be declined.
   */
  trainingProgrammes: [
    { classification: 'Seamanship', vertical: 'Deck' },
    { classification: 'Navigation', vertical: 'Deck' },
    { classification: 'Rescue', vertical: 'Deck' },
    { classification: 'Marine Engines', vertical: 'Engine' },
    { classification: 'Electric Drives', vertical: 'Engine' },
    { classification: 'Guest Service', vertical: 'Cabin' },
  ],
  /**
   * Where the client bank hears of released offers, for companies whose own settings name no address. Theirs has to be
   * on the same host: the pages talk to no other.
   */
  releaseStatus: '',

  /** Replace the session's identity while `production_mode` is off, and only then. */
  testValues: { subscriptionName: '', applicantId: '', authToken: '', requisitionId: '' },
};

export const deployment: Deployment = isDemonstration
  ? { ...company, ...demonstration }
  : { ...company, services: { ...services, ...findHostRule(location.href, hostRules)?.services } };
