// The shared, mutable settings and run-time state. These are the initial values; the start module, the server
// selection and the logins change some of them.
import { version } from '../../package.json';
import { buildNumber } from '../lib/versions';
import { deployment } from './deployment';
import { messages } from './messages';

const shipped = {
  messageTitle: messages.title,
  messageSubject: messages.subject,

  /** If false, requests contain the deployment's test values instead of the session's identity. */
  production_mode: true,
  /** True in the browser build. Set by the start page. */
  webApp: false,
  applicationVersion: version,
  versionCode: String(buildNumber(version)),
  appName: deployment.appName,
  userAgent: '' as string | undefined,

  isDeviceReady: false,
  deviceOnline: true,
  language: null as string | null,

  /** The environment of the classic services and file handlers. */
  server_name: 'liverec',
  /** The environment of the HR web API. */
  production_server: 'liverec',
  /** The environment of the micro-services. */
  mrec_server: 'liverec_live',
  /** Enables the client bank's version of several screens. */
  tarvBuild: false,
  serverConfig: deployment.serverConfig,

  ...deployment.switches,
  enableChat: !!deployment.services.chat,
  /** The company has configured the forms of the joining kit. Set at each login. */
  isDynamicProfileEnabled: true,

  liveServer: deployment.liveServer,
  sha1LiveApp: deployment.sha1LiveApp,
  backstairs: deployment.storageKey,
  chatApplicationId: deployment.chatApplicationId,
  chatUserPassword: deployment.chatUserPassword,
  aadharUrl: deployment.aadharUrl,

  // The settings below are not used.
  loginApiSync: false,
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
