// The one shared record of switches, server pointers and run-time state. It starts from these values at
// every start; the start module, server selection and the logins overwrite some of them.
import { version } from '../../package.json';
import { deployment } from './deployment';
import { messages } from './messages';

const shipped = {
  messageTitle: messages.title,
  messageSubject: messages.subject,

  /** Off: requests carry the deployment's test values instead of the session's identity. */
  production_mode: true,
  /** Browser build; set by the start page. */
  webApp: false,
  applicationVersion: version,
  versionCode: '10064',
  appName: deployment.appName,
  userAgent: '' as string | undefined,

  isDeviceReady: false,
  deviceOnline: true,
  language: null as string | null,

  /** Environment of the classic services and file handlers. */
  server_name: 'liverec',
  /** Environment of the HR web API. */
  production_server: 'liverec',
  /** Environment of the micro-services. */
  mrec_server: 'liverec_live',
  /** The client bank's variant of several screens. */
  tarvBuild: false,
  serverConfig: deployment.serverConfig,

  enableQuickPin: true,
  applicationUpdateEnable: true,
  isMultilingual: deployment.isMultilingual,
  enableChat: !!deployment.services.chat,
  isRecentChatsEnabled: true,
  /** The joining kit is drawn from the server's configuration; each login sets it for its company. */
  isDynamicProfileEnabled: true,
  isOCREnabled: true,
  isOcrValidationEnabled: false,
  isDirectUploadEnabled: false,
  isFileValidationRequiredWhileSubmittingRemarks: false,
  disablePreSoftPost: false,
  disableEditAadharIfPresent: true,
  enableNewTARVWorkflowWithEdge: false,
  enableHijri: false,
  passwordEncryptionOn: true,
  loginApiSync: false,
  sslPinning: false,

  liveServer: deployment.liveServer,
  sha1LiveApp: deployment.sha1LiveApp,
  backstairs: deployment.storageKey,
  chatApplicationId: deployment.chatApplicationId,
  chatUserPassword: deployment.chatUserPassword,
  aadharUrl: deployment.aadharUrl,

  // Nothing acts on these six.
  dev_mode: false,
  testing_mode: false,
  afterLoginNavigationPage: 'home',
  defaultPassword: null,
  apiStatusLive: false,
  dummy_subscription_name: deployment.testValues.subscriptionName,
};

interface RunTimeState {
  deviceWidth?: number;
  deviceHeight?: number;
  screenHeight?: number;
  appPaused?: boolean;
  isMenuOpen?: boolean;
}

export type Settings = typeof shipped & RunTimeState;

export const settings: Settings = shipped;
