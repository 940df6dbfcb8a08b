// Starts the application and shows its first screen.
import { App } from '../app/app';
import { createRouter } from '../app/router';
import { session } from '../app/session';
import { useScreenFiles } from '../app/template-loader';
import { constants } from '../config/constants';
import { settings } from '../config/settings';
import { browserDevice } from '../device/browser';
import { installDevice } from '../device/device';
import { type Build, deviceKind } from '../device/phone-bridge';
import { useStoredLanguageFile } from '../service/languages/language-in-use';
import { showMissingFileAlert } from '../service/new-release';
import { storeWhenHidden } from '../service/session/store-in-pause';
import { allowMailLinks } from '../service/session/unsent';
import { tracker } from '../service/wire/analytics';
import { watchClock } from '../service/wire/clock';
import { closeBeforeBrowserBack } from '../shell/back-button';
import { askLogout } from '../shell/back-rules';
import { drawFrame, showFooter } from '../shell/frame';
import { routeCallbacks, routes } from '../shell/pages';
import { handleDeviceEvents } from './device-events';
import { index } from './dispatcher';
import { afterTyping, keepTyped } from './first-screen';
import { shareGlobals } from './globals';
import { watchNetwork } from './network';
import { measureWindow } from './resume';

export function start(build: Build): void {
  // Decides the whole path below. For `browser`, all three flags in `session.device` are false and
  // `settings.webApp` is true.
  const kind = deviceKind(build, navigator.userAgent);
  settings.webApp = kind === 'browser';
  settings.userAgent = browserName(navigator.userAgent);
  session.device = { iOS: kind === 'iOS', android: kind === 'android', windows: kind === 'windows' };
  settings.screenHeight = innerHeight;
  settings.language = navigator.language;
  tracker.setAccount(constants.google_analytics.ACCOUNT_KEY);
  shareGlobals();
  if (settings.production_mode) silenceConsole();
  // In a browser the static login screen stays in place until `afterTyping` calls `takeOverLogin`.
  // On a phone the frame is drawn at once, and `startApplication` is handed to the device events
  // instead.
  if (kind === 'browser') {
    installDevice(browserDevice);
    afterTyping(takeOverLogin);
    return;
  }
  drawFrame();
  handleDeviceEvents(startApplication);
  // Without a bridge, a simulated phone is loaded. It is requested after `handleDeviceEvents` has
  // run, so the handlers are set up before `switchOn` is called.
  if (!window.deviceBridge) void import('../device/simulated-phone').then(({ switchOn }) => switchOn(kind));
}

/** Replaces the static login screen of the start page. */
function takeOverLogin(): void {
  // Has to come before `drawFrame`, which replaces the fields that hold the typed text. The
  // function it returns puts the text back once the application has started.
  const restoreTyped = keepTyped();
  drawFrame();
  measureWindow();
  startApplication();
  restoreTyped();
}

/** The order matters: most user agents also contain the names of other browsers. */
function browserName(userAgent: string): string | undefined {
  const names = {
    Chrome: 'Google Chrome',
    Safari: 'Apple Safari',
    Opera: 'Opera',
    Firefox: 'Mozilla Firefox',
    MSIE: 'Microsoft Internet Explorer',
  };
  // The first match in the order above wins. Chrome's user agent contains both "Chrome" and
  // "Safari", so with Safari first it would be reported as Apple Safari. Without a match the
  // result is undefined.
  return Object.entries(names).find(([part]) => userAgent.includes(part))?.[1];
}

/** Leaves `console.error`, which is needed to find the cause of a fault. */
function silenceConsole(): void {
  const ignore = () => {};
  Object.assign(console, { log: ignore, info: ignore, debug: ignore, warn: ignore });
  window.alert = ignore;
}

function startApplication(): void {
  // `index` and `initialize` come last, so they replace route callbacks of the same name.
  Object.assign(App.controller, routeCallbacks, { index, initialize: watchNetwork });
  useScreenFiles(() => import('./screen-files'), showMissingFileAlert);
  if (settings.isMultilingual) useStoredLanguageFile();
  showFooter();
  watchNetwork();
  watchClock();
  allowMailLinks();
  storeWhenHidden();
  const router = createRouter(routes, { closeTopmost: closeBeforeBrowserBack, askToLeave: askLogout });
  App.routers.mainRouter = router;
  // Comes last, so that the callbacks, the screen loader and `mainRouter` are in place when the
  // first route is handled.
  router.start();
}
