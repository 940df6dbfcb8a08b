// Everything that belongs to one deployment: hosts, companies, keys and codes.
// As shipped, the application talks to the stand-in servers of its own origin.
// A value marked CHANGE must be replaced before the application goes public.

/** Where the requests of one company's people go. */
export interface ServerRow {
  production_server: string;
  server_name: string;
  tarvBuild: boolean;
  /** Micro-service environment; empty means `liverec_live`. */
  mrec: string;
}

/** The browser build picks its environment by the first `host` text that the page address contains. */
export interface HostRule {
  host: string;
  server: string;
  mrec: string;
}

const demo: ServerRow = { production_server: 'demo', server_name: 'demo', tarvBuild: false, mrec: '' };

// CHANGE: company codes, in upper case.
const serverConfig: Record<string, ServerRow> = {
  DEMO: demo,
  FIXED: demo,
  TARV: { ...demo, tarvBuild: true },
};

// CHANGE: scheme and host (no closing slash) by environment, or by a whole address key that lives
// elsewhere, such as `portal_file_upload_path`. What is missing here is served by the page's own origin.
// `analytics`, when it is named, is the whole address that takes the analytics events.
const hosts: Record<string, string> = {
  VIDEO_SERVER: '/video-call',
  ocr: '/ocr',
};

// CHANGE the host texts, keep the order: some contain a later one. An empty text would match every page.
const hostRules: HostRule[] = [
  { host: 'dev.velkhr.example', server: 'dev', mrec: 'liverec_mdev' },
  { host: 'qa.velkhr.example', server: 'qa', mrec: 'liverec_mqa' },
  { host: 'tarv-demo.velkhr.example', server: 'tarvbuat', mrec: 'liverec_live' },
  { host: 'demo.velkhr.example', server: 'demo', mrec: 'liverec_live' },
  { host: 'api-staging.velkhr.example', server: 'apistaging', mrec: 'liverec_live' },
  { host: 'portal.velkhr.example', server: 'portal', mrec: 'liverec_live' },
  { host: 'api.velkhr.example', server: 'liveV4', mrec: 'liverec_live' },
  { host: 'preprod.velkhr.example', server: 'preprod', mrec: 'liverec_live' },
  { host: 'client-uat.velkhr.example', server: 'clientuat', mrec: 'liverec_uat' },
  { host: 'uat.velkhr.example', server: 'uat', mrec: 'liverec_uat' },
  { host: 'uae.velkhr.example', server: 'uae', mrec: 'liverec_live' },
  { host: 'uaet.velkhr.example', server: 'uaet', mrec: 'liverec_uat' },
];

export const deployment = {
  hosts,
  serverConfig,
  hostRules,
  /** Name of the environment that one client has to itself. */
  clientEnvironment: 'client',
  isMultilingual: false,

  /** Host of the app-version service, where it is not that of the live micro-services. */
  versionService: '',
  /** Opens documents that the device cannot show; `gview` is appended. */
  documentViewer: '/',
  /** CHANGE */
  supportAddress: 'support@velkhr.example',
  /** CHANGE */
  storePages: {
    android: 'https://store.velkhr.example/android/onboarding',
    ios: 'https://store.velkhr.example/ios/onboarding',
    learningApp: 'https://store.velkhr.example/android/learning',
  },

  /** CHANGE: last six characters of the request cipher's initial vector; the servers hold the same. */
  requestIvSuffix: '~Vk7q!',
  /** With `backstairs` the passphrase of local storage: a change of either makes stored values unreadable. */
  appName: 'VelkHR Onboarding',
  /** CHANGE */
  backstairs: '+tvcJLWshj6+6tbtPbxPTOC+vzzsc5IHWVta2OkbcdXb3EwlcrTtLPiC1maHWcEi',

  /** CHANGE, with its fingerprint, before `sslPinning` is switched on: as shipped no certificate passes. */
  liveServer: 'https://portal.velkhr.example',
  sha1LiveApp: Array(20).fill('00').join(' '),

  /** CHANGE: the chat service's application id and the password given to every chat user. */
  chatApplicationId: 'e45598e41a406c810ab0f4e14f43f4258',
  chatUserPassword: 'chat-demo',
  /** CHANGE */
  analyticsAccountId: 'AN-00000000-0',
  /** CHANGE. Whoever holds the REST key can notify any user; without it nobody offline is notified. */
  pushApplicationId: '00000000-0000-0000-0000-000000000000',
  pushRestKey: '',
  /** Customer key of the document scanning service. */
  ocrCustomerKey: '',

  /** CHANGE: issued with the account at the Aadhaar e-KYC gateway. */
  saCode: '86c3e7',
  salt: '09ad3d285d',
  /** CHANGE: the video-ID KYC gateway and what it issued. */
  aadharUrl: '/video-id-kyc/api/1.0/fetchKYCInfo',
  videoKyc: { clientCode: 'DEMO0001', apiKey: 'demo0001', salt: 'demo0001' },
  /**
   * CHANGE: the client bank's training programmes, each with its line of business. Of their batches candidates see their
   * own programme's alone; with the first programme, a single batch may still be declined.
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
   * The client bank's release-status call, for companies whose own settings name none. Theirs has to be on the same
   * host: the pages talk to no other.
   */
  releaseStatus: { url: '/tarv/offer-release-status', token: '' },

  /** Replace the session's identity while `production_mode` is off, and only then. */
  testValues: { subscriptionName: '', applicantId: '', authToken: '', requisitionId: '' },
};
