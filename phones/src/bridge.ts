// Implements the application's interface to the phone (`src/device/phone-bridge.ts`) with Capacitor's
// plugins. Features without a suitable plugin are omitted, and the application works without them.
import { App } from '@capacitor/app';
import { Haptics } from '@capacitor/haptics';
import { Keyboard } from '@capacitor/keyboard';
import { ScreenOrientation } from '@capacitor/screen-orientation';
import { SplashScreen } from '@capacitor/splash-screen';
import { StatusBar } from '@capacitor/status-bar';
import { Toast } from '@capacitor/toast';
import type { Device } from '../../src/device/device';
import { openWindow } from './browser';
import { lostPicture, takePicture } from './camera';
import { files } from './files';
import { connectionType, forwardEvents, readInformation } from './lifecycle';
import { notifications } from './notifications';
import { permissions } from './permissions';
import { hasPushService, push } from './push';
import { scan } from './scanner';

const isIOS = document.documentElement.dataset.build === 'ios';

/** Logs an error of the phone, but does not interrupt the application. */
const logErrors = (done: Promise<unknown>) =>
  void done.catch((reason) => console.warn('The phone reported an error:', reason));

const facilities: Device = {
  kind: isIOS ? 'iOS' : 'android',
  connectionType,
  toast: ({ message, duration }) => {
    const length = duration === 'long' || duration > 2000 ? 'long' : 'short';
    logErrors(Toast.show({ text: message, duration: length, position: 'bottom' }));
  },
  push: hasPushService ? push : undefined,
  notifications,
  camera: takePicture,
  lostPicture,
  scan,
  openWindow,
  permissions,
  files,
  keyboard: {
    hide: () => logErrors(Keyboard.hide()),
    // Not needed, because the page always shrinks when the keyboard opens.
    shrinkView() {},
    // Not implemented, because the plugin would disable scrolling of the whole page, even without a keyboard.
    disableScroll() {},
  },
  statusBar: {
    overlay: (overlay) => logErrors(StatusBar.setOverlaysWebView({ overlay })),
    colour: (color) => logErrors(StatusBar.setBackgroundColor({ color })),
    show: () => logErrors(StatusBar.show()),
  },
  installedVersion: async () => (await App.getInfo()).version,
  hideSplash: () => logErrors(SplashScreen.hide()),
  lockOrientation: (orientation) => logErrors(ScreenOrientation.lock({ orientation })),
  vibrate: (duration) => logErrors(Haptics.vibrate({ duration })),
  // iOS does not allow apps to close or minimise themselves.
  ...(!isIOS && {
    minimise: () => logErrors(App.minimizeApp()),
    exit: () => logErrors(App.exitApp()),
  }),
};

window.deviceBridge = facilities;

void readInformation()
  .then((information) => {
    facilities.information = information;
  })
  .catch((reason) => console.warn('Could not read the device information', reason))
  .then(() => forwardEvents(isIOS));
