// The settings of your company's application. Fill them in from top to bottom. `npm run build` checks them:
// it stops at errors and lists what is missing. `npm start`, `npm run dev` and the tests ignore most of these
// settings and use the demonstration's servers. For more, see `docs/service.md`.
import { demonstration, isDemonstration } from './demonstration';
import type { Deployment } from './deployment-fields';
import type { HostKey, ServerRow } from './environments';
import { findHostRule, type HostRule, type Service } from './host-rules';

// ---- 1. Required. Without these settings, nobody can log in. ----

/**
 * The environment for each host of the pages. A row also applies to subdomains; the most specific row is
 * used. Other pages use `liverec` and `liverec_live`.
 *
 *     { host: 'onboarding.example.com', server: 'portal', mrec: 'liverec_live' },
 *     { host: 'uat.onboarding.example.com', server: 'uat', mrec: 'liverec_uat', services: { chat: '/' } },
 *
 * Valid combinations of `server` and `mrec`:
 *
 *     demo, apistaging, portal, liveV4, preprod, tarvbuat, uae   liverec_live
 *     uat, clientuat, uaet                                       liverec_uat
 *     dev                                                        liverec_mdev
 *     qa                                                         liverec_mqa
 */
const hostRules: HostRule[] = [];

/**
 * The URL of each environment, or '/' if the server of the pages forwards the requests. If a single service
 * runs on another host, add a row for it, such as `portal_file_upload_path`; see `environments.ts`.
 *
 *     portal: 'https://hr.example.com',
 *     liverec_live: 'https://hr.example.com',
 *     uat: 'https://hr-uat.example.com',
 *     liverec_uat: 'https://hr-uat.example.com',
 */
const hosts: Partial<Record<HostKey, string>> = {};

/**
 * For the phone apps: the environment for each company code, in capitals. Other companies use `portal` and
 * `liverec_live`, or `clientuat` and `liverec_uat` if their code contains "UAT".
 *
 *     ACME: { server_name: 'liveV4' },
 */
const serverConfig: Record<string, ServerRow> = {};

// ---- 2. Optional features. A row of `hostRules` can override their URLs for its pages. ----

/**
 * The URL of each server, or '/' for the server that the page came from. Without a URL the feature is
 * disabled.
 */
const services: Record<Service, string> = {
  /** The chat between candidates and HR. */
  chat: '',
  /** The page for video calls. The application appends `/index.html`. */
  videoCalls: '',
  /** Push notifications about new chat messages. */
  push: '',
  /** Receives reports of failed requests. Without it, you only learn about problems from your users. */
  failureReports: '',
  /** Text recognition for uploaded documents. */
  scanning: '',
  /** The Aadhaar gateway, which HR can use to add candidates by their Aadhaar number. */
  aadhaar: '',
  /** Receives page views and events. Enter the complete URL; nothing is appended. */
  analytics: '',
};

export const company: Deployment = {
  hostRules,
  hosts,
  serverConfig,

  /** The end of the key that encrypts requests. It must be the same six characters as on your servers. */
  requestIvSuffix: '~Vk7q!',
  /** Shown in the browser tab and in the menu. */
  appName: 'VelkHR Onboarding',
  /** The contact for users who need help, shown in alerts. */
  supportAddress: 'support@velkhr.example',
  /**
   * Encrypts the data that the application stores on devices. After a change, all users have to log in again.
   */
  storageKey: '+tvcJLWshj6+6tbtbPxPTOC+vzzsc5IHWVta2OkbcdXb3EwlcrTtLPiC1maHWcEiVelkHR Onboarding',

  services,

  // Credentials issued by the services above, which reject requests without them. They are part of the
  // published application, so everybody can read them. Use keys that allow only what every user may do.
  /** The application's id in the chat service, and the password for the accounts of its users. */
  chatApplicationId: 'e45598e41a406c810ab0f4e14f43f4258',
  chatUserPassword: 'chat-demo',
  /** Anyone who has the REST key can send notifications to all users. Without a key, none are sent. */
  pushApplicationId: '00000000-0000-0000-0000-000000000000',
  pushRestKey: '',
  analyticsAccountId: 'AN-00000000-0',
  /** For `scanning`. */
  ocrCustomerKey: '',
  /** For `aadhaar`. */
  saCode: '86c3e7',
  salt: '09ad3d285d',
  /** The complete URL of the video e-KYC service, which only the phone apps use. */
  aadharUrl: '',
  videoKyc: { clientCode: 'DEMO0001', apiKey: 'demo0001', salt: 'demo0001' },

  /** The URL of the server with the translations, if it is not one of those above. Pages cannot load them otherwise. */
  languageFiles: '',

  /** Tells the phone apps about new versions. Default: `liverec_live`. */
  versionService: '',
  /** Where users of the phone apps get updates. */
  storePages: {
    android: 'https://store.velkhr.example/android/onboarding',
    ios: 'https://store.velkhr.example/ios/onboarding',
    learningApp: 'https://store.velkhr.example/android/learning',
  },
  /**
   * The server whose certificate is compared if `sslPinning` is enabled. The default matches no certificate.
   */
  liveServer: 'https://portal.velkhr.example',
  sha1LiveApp: Array(20).fill('00').join(' '),

  // ---- 3. Switches. ----

  switches: {
    /** Lets users choose a language on the login screen. The service provides the list. */
    isMultilingual: false,
    /** Lets candidates log in to the phone apps with a PIN. */
    enableQuickPin: true,
    /** Lets the phone apps ask for updates. */
    applicationUpdateEnable: true,
    /** Shows recent chats on HR's dashboard. */
    isRecentChatsEnabled: true,
    /** Shows document verification on HR's dashboard. */
    isDocumentVerificationEnabled: false,
    /** Uses `scanning` for the companies that the service has enabled it for. */
    isOCREnabled: true,
    /** Compares the recognised name and type with the candidate and the document. */
    isOcrValidationEnabled: false,
    /** On phones, submits a picture of a document as soon as it has been uploaded. */
    isDirectUploadEnabled: false,
    /** Rejects remarks on a document until a file has been uploaded. */
    isFileValidationRequiredWhileSubmittingRemarks: false,
    /** Ignores the workflow in which candidates submit documents before they receive an offer. */
    disablePreSoftPost: false,
    /** Locks the Aadhaar number once it has been saved. */
    disableEditAadharIfPresent: true,
    /** Lets applicants enter the expiry date of their national ID in the Hijri calendar. */
    enableHijri: false,
    /** Encrypts HR's passwords. Only disable it if your servers expect them as typed. */
    passwordEncryptionOn: true,
    /** Makes the phone apps compare the certificate of `liveServer` with `sha1LiveApp` before they send data. */
    sslPinning: false,
    /** The client bank's newer training workflow. */
    enableNewTARVWorkflowWithEdge: false,
  },

  // ---- 4. For single clients. Leave these unchanged unless you are one of them. ----

  /**
   * The client bank's training programmes and their business lines. Candidates see only the batches of their
   * own programme. For the first programme, candidates can decline the batch even if there is only one.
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
   * Where the client bank receives the status of released offers, unless a company's own settings contain a
   * URL. That URL must be on the same host, because pages cannot connect to any other.
   */
  releaseStatus: '',

  /** Replace the session's identity if `production_mode` is disabled. */
  testValues: { subscriptionName: '', applicantId: '', authToken: '', requisitionId: '' },
};

export const deployment: Deployment = isDemonstration
  ? { ...company, ...demonstration }
  : { ...company, services: { ...services, ...findHostRule(location.href, hostRules)?.services } };
