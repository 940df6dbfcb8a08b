// The main controller: functions that are looked up by name. Other code imports them from their own modules.
import './data-classes';
import { App } from '../app/app';
import { hideMenu } from '../app/events';
import { changeMenu } from '../app/menu';
import { askConfirmation, networkError, toastAlert, toastAlertNew } from '../app/notices';
import { beforeRoute, loadPage } from '../app/pages';
import { popupsClose, secondPopupsClose, showPopup, showSecondPopup } from '../app/popups';
import { translateSecondaryText, translateText } from '../app/translation';
import { decryptRequestText } from '../lib/ciphers';
import { getApplicantInfo } from '../service/candidate/applicant-info';
import { checkStageIdAndRedirect } from '../service/candidate/landing';
import { getMyChatRoomName } from '../service/chat/rooms';
import { checkPermissions } from '../service/chat/video';
import {
  createReadLanguageFile,
  createWriteLanguageFile,
  downloadLanguageFile,
} from '../service/languages/language-files';
import { applyLanguageClasses } from '../service/languages/language-in-use';
import {
  getMyLanguagePreference,
  updateLanguageOptions,
  updateMyLanguagePreference,
} from '../service/languages/localisation';
import { getVersionInfoAndMsg } from '../service/phone/version-check';
import {
  checkSessionActiveOrNot,
  getCompanyCode,
  getEmployeeName,
  getUniqueCode,
} from '../service/session/identity';
import { loadConfig } from '../service/session/kit-mode';
import { logoutUser, onlogoutClearUserData } from '../service/session/logout';
import {
  getDeviceInformation,
  getDeviceInformationOS,
  getEventLabelString,
  getGoogleAnalyticsDateTime,
  loggerAnalyticsAPICall,
} from '../service/wire/analytics';
import { getDate, getServerTimeStamp, headCommunication, setServerTime } from '../service/wire/clock';
import { ajaxErrorCall } from '../service/wire/errors';
import { fetchInto } from '../service/wire/fetch';
import { setServerUrl } from '../service/wire/servers';
import { generateMicroServiceToken } from '../service/wire/token';
import { backButtonHandler } from '../shell/back-button';
import { showFooter, showHeader, showMenu } from '../shell/frame';
import { abortDatabaseConnections, dbController } from './chat-database/db-controller';
import * as dates from './dates';
import { events } from './events';
import { native_helper, network } from './native-helper';
import { getCities, getCitiesMrec, getStates, getStatesMrec } from './place-selects';
import * as texts from './texts';
import * as validators from './validators';

/**
 * A constant of its own because the controller offers it under two names, `showWebMenu` and
 * `showMobileMenu`.
 */
const showWebMenu = () => changeMenu({ region: true });

/**
 * The keys are the names that callers look up, so renaming one breaks them even if everything here
 * still compiles. The three modules spread at the end add all their exported values: a new export
 * there becomes a controller function without a change here, and one that shares a name with an
 * earlier entry replaces it.
 */
const controller = {
  loadConfig,
  showHeader,
  showMenu,
  showFooter,
  hideMenu,
  hideWebMenu: () => changeMenu({ region: false }),
  showWebMenu,
  showMobileMenu: showWebMenu,
  checkNetwork: networkError,
  beforeRoute,
  loadPage,
  showPopup,
  showSecondPopup,
  popupsClose,
  secondPopupsClose,
  backButtonHandler,

  fetchInto,
  networkError,
  ajaxErrorCall,
  toastAlert,
  toastAlertNew,
  askConfirmation,

  getApplicantInfo,
  checkStageIdAndRedirect,
  logoutUser,
  employerLogout: logoutUser,
  onlogoutClearUserData,
  setServerUrl,
  generateMicroServiceToken,
  getVersionInfoAndMsg,
  checkSessionActiveOrNot,
  getCompanyCode,
  getUniqueCode,
  getEmployeeName,

  getMyChatRoomName,
  checkPermissions,
  // Returns a promise although the object is already loaded, so callers have to await it before
  // they use its functions.
  dbController: async () => dbController,
  abortDatabaseConnections,

  getServerTimeStamp,
  setServerTime,
  headCommunication,
  getDate,

  getStates,
  getCities,
  getStatesMrec,
  getCitiesMrec,

  getDeviceInformation,
  getDeviceInformationOS,
  getEventLabelString,
  getGoogleAnalyticsDateTime,
  loggerAnalyticsAPICall,

  translateText,
  translateSecondaryText,
  applyLanguageClasses,
  createReadLanguageFile,
  createWriteLanguageFile,
  downloadLanguageFile,
  getMyLanguagePreference,
  updateLanguageOptions,
  updateMyLanguagePreference,

  decryptData,

  ...dates,
  ...texts,
  ...validators,
};

/**
 * A function declaration, so it can be listed in the controller above, before this point. The
 * result is false rather than an exception when a parameter is missing, so callers must check for
 * it before using the text.
 */
function decryptData(text?: string, key?: string, iv?: string): string | false {
  // An empty string counts as missing too, as the test is for truthiness.
  if (text && key && iv) return decryptRequestText(text, key, iv);
  console.error('Missing params');
  return false;
}

// Copies into the existing controller object instead of replacing it, so references taken earlier
// see the functions too. Entries already there stay unless they have the same name. This happens
// on import, so the functions can be looked up only after this module has been loaded.
Object.assign(App.controller, controller);
// These three are separate objects on `App` itself, not part of the controller.
Object.assign(App, { events, native_helper, network });
