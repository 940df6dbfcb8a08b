// Small wrappers around the device's functions, for callers outside the screens.
import { sessionVars } from '../app/session';
import { constants } from '../config/constants';
import { settings } from '../config/settings';
import { type BrowserWindow, type CameraOptions, device } from '../device/device';
import { changeDateFormat, changeDateFormatWithSplitter } from '../lib/dates';
import { isWebAddress } from '../lib/texts';
import { tracker } from '../service/wire/analytics';
import { getDayForDate } from './dates';

declare module '../app/session' {
  // Adds the two fields that `createPageObject` sets to the shared session type.
  interface SessionVars {
    pageNavigationObject?: Record<string, string>;
    totalMenuItem?: number;
  }
}

type Callback<Value = void> = ((value: Value) => void) | undefined;

const { sourceType, destinationType, encodingType, mediaType, direction } = constants.camera;

const cameraDefaults: CameraOptions = {
  sourceType: sourceType.CAMERA,
  quality: 50,
  destinationType: destinationType.DATA_URL,
  allowEdit: false,
  encodingType: encodingType.JPEG,
  targetWidth: -1,
  targetHeight: -1,
  popoverOptions: null,
  saveToPhotoAlbum: false,
  cameraDirection: direction.BACK,
  mediaType: mediaType.PICTURE,
};

const camera = {
  async getImage(success: Callback<string>, failure: Callback<unknown>, options: CameraOptions = {}) {
    // Neither callback is called in this case; there is only a console message.
    if (!settings.isDeviceReady || !device.camera) return console.info('The camera is not ready');
    // Options that are zero, false, empty or null count as not given: { quality: 0, targetWidth:
    // 200 } keeps the default quality of 50 and changes only the width.
    const given = Object.entries(options).filter(([, value]) => value);
    try {
      success?.(await device.camera({ ...cameraDefaults, ...Object.fromEntries(given) }));
    } catch (reason) {
      failure?.(reason);
    }
  },
};

/**
 * `installInstance` is the switch for the other two methods: until `installAnalytics` has
 * succeeded, they return without tracking and without calling a callback.
 */
const google_analytics = {
  installInstance: false,

  installAnalytics(success: Callback, failure: Callback<string>, accountId?: string): void {
    // Checked before the device, so a call that lacks both reports the missing id.
    if (!accountId) return failure?.('No account id');
    if (!settings.isDeviceReady) return failure?.('Device not ready');
    tracker.setAccount(accountId);
    google_analytics.installInstance = true;
    success?.();
  },

  trackPage(success: Callback, _failure: Callback, { page = '/home' } = {}): void {
    if (!google_analytics.installInstance) return;
    tracker.pageView(page, page);
    success?.();
  },

  trackEvent({ onSuccess, event = 'login' }: { onSuccess?: Callback; event?: string } = {}): void {
    if (!google_analytics.installInstance) return;
    tracker.event(event, event);
    onSuccess?.();
  },
};

type WindowCallback = Callback<{ url: string }>;

interface WindowCallbacks {
  loadStartCallBack?: WindowCallback;
  loadErrorCallBack?: WindowCallback;
  loadStopCallBack?: WindowCallback;
  exitCallBack?: WindowCallback;
}

/**
 * Keeps a reference to the window opened last, from `loadURL` until an exit event.
 */
const in_app_browser = {
  iabInstance: undefined as BrowserWindow | undefined,

  loadURL(address: string, callbacks: WindowCallbacks = {}): void {
    if (!settings.isDeviceReady || !device.openWindow) return console.info('The browser is not ready');
    // Other addresses are ignored silently, without any callback.
    if (!isWebAddress(address)) return;
    const opened = device.openWindow(encodeURI(address), '_blank', 'location=no');
    in_app_browser.iabInstance = opened;
    // The callbacks are read from the object when an event arrives, so one that is added or
    // replaced after opening still takes effect.
    opened.on('loadstart', (event) => callbacks.loadStartCallBack?.(event));
    opened.on('loadstop', (event) => callbacks.loadStopCallBack?.(event));
    opened.on('loaderror', (event) => {
      callbacks.loadErrorCallBack?.(event);
      // Closes the window after the caller has been told, so that the user is not left on a page
      // that failed to load.
      opened.close();
    });
    opened.on('exit', (event) => {
      callbacks.exitCallBack?.(event);
      in_app_browser.iabInstance = undefined;
    });
  },
};

const page = {
  // If a screen code occurs twice, the last row wins, and the count is taken after that: A with Y,
  // A with N and B with Y give { A: 'N', B: 'Y' } and a total of 1.
  createPageObject(rows: readonly { ScreenCode: string; Applicable: string }[]): void {
    const applicable = Object.fromEntries(rows.map((row) => [row.ScreenCode, row.Applicable]));
    sessionVars.pageNavigationObject = applicable;
    sessionVars.totalMenuItem = Object.values(applicable).filter((value) => value === 'Y').length;
  },
};

const connections: Record<string, string> = {
  unknown: 'Unknown connection',
  ethernet: 'Ethernet connection',
  wifi: 'WiFi connection',
  '2g': 'Cell 2G connection',
  '3g': 'Cell 3G connection',
  '4g': 'Cell 4G connection',
  none: 'No network connection',
};

export const network = {
  checkNetwork(): { result: boolean; state_info?: string } {
    // Until the device is ready, only the browser's own flag is available, and there is no
    // `state_info`.
    if (!settings.isDeviceReady) return { result: navigator.onLine };
    // A device that cannot tell its connection type is treated as `unknown`, which counts as
    // offline below.
    const type = device.connectionType?.() ?? 'unknown';
    // A type that is not in `connections` still counts as online, with an empty description.
    return { result: type !== 'none' && type !== 'unknown', state_info: connections[type] ?? '' };
  },
};

export const native_helper = {
  camera,
  date: { getDayForDate, changeDateFormat, changeDateFormatWithSplitter },
  google_analytics,
  in_app_browser,
  page,
};
