// Replaces the deployment's settings in the demonstration, where one server handles all requests.
import type { Deployment } from './deployment-fields';
import { classicEnvironments, microEnvironments } from './environments';

/**
 * The stand-in servers add this tag to the pages that they serve. There is no document in the servers and in
 * some tests.
 */
const tag = globalThis.document?.querySelector<HTMLMetaElement>('meta[name="demonstration"]');

export const isDemonstration = typeof document === 'undefined' || import.meta.env.DEV || !!tag;

/** Empty if the server also serves the pages. Only the phone apps need its address. */
const serverUrl = tag?.content ?? '';

export const switches = {
  isMultilingual: false,
  enableQuickPin: true,
  applicationUpdateEnable: true,
  isRecentChatsEnabled: true,
  isDocumentVerificationEnabled: true,
  isOCREnabled: true,
  isOcrValidationEnabled: false,
  isDirectUploadEnabled: false,
  isFileValidationRequiredWhileSubmittingRemarks: false,
  disablePreSoftPost: false,
  disableEditAadharIfPresent: true,
  enableHijri: false,
  passwordEncryptionOn: true,
  sslPinning: false,
  enableNewTARVWorkflowWithEdge: false,
};

export const demonstration: Partial<Deployment> = {
  hostRules: [],
  hosts: Object.fromEntries([...classicEnvironments, ...microEnvironments].map((name) => [name, serverUrl])),
  serverConfig: {
    DEMO: { server_name: 'demo' },
    FIXED: { server_name: 'demo' },
    TARV: { server_name: 'demo', tarvBuild: true },
  },
  services: {
    chat: `${serverUrl}/`,
    videoCalls: `${serverUrl}/video-call`,
    push: `${serverUrl}/`,
    failureReports: `${serverUrl}/`,
    scanning: `${serverUrl}/ocr`,
    aadhaar: `${serverUrl}/`,
    analytics: '',
  },
  aadharUrl: `${serverUrl}/video-id-kyc/api/1.0/fetchKYCInfo`,
  versionService: '',
  releaseStatus: `${serverUrl}/tarv/offer-release-status`,
  switches,
};
