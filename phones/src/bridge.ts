// The shell's side of the application's contract with its phone (`src/device/phone-bridge.ts`): Capacitor's plugins
// as the facilities of one `Device`. What no plugin does well is left out, and the application does without it.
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
import { connectionType, readInformation, tellEvents } from './life';
import { notifications } from './notifications';
import { permissions } from './permissions';
import { hasPushService, push } from './push';
import { scan } from './scanner';

const apple = document.documentElement.dataset.build === 'ios';

/** What the phone could not do is no reason to stop. */
const quietly = (done: Promise<unknown>) => void done.catch((reason) => console.warn('The phone:', reason));

const facilities: Device = {
  kind: apple ? 'iOS' : 'android',
  connectionType,
  toast: ({ message, duration }) => {
    const length = duration === 'long' || duration > 2000 ? 'long' : 'short';
    quietly(Toast.show({ text: message, duration: length, position: 'bottom' }));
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
    hide: () => quietly(Keyboard.hide()),
    // The page always shrinks above the keyboard, so that what stands at its end stays in sight.
    shrinkView() {},
    // The plugin would stop the whole page from scrolling, with and without a keyboard.
    disableScroll() {},
  },
  statusBar: {
    overlay: (overlay) => quietly(StatusBar.setOverlaysWebView({ overlay })),
    colour: (color) => quietly(StatusBar.setBackgroundColor({ color })),
    show: () => quietly(StatusBar.show()),
  },
  installedVersion: async () => (await App.getInfo()).version,
  hideSplash: () => quietly(SplashScreen.hide()),
  lockOrientation: (orientation) => quietly(ScreenOrientation.lock({ orientation })),
  vibrate: (duration) => quietly(Haptics.vibrate({ duration })),
  // An application on iOS neither closes nor hides itself.
  ...(!apple && {
    minimise: () => quietly(App.minimizeApp()),
    exit: () => quietly(App.exitApp()),
  }),
};

window.deviceBridge = facilities;

void readInformation()
  .then((information) => {
    facilities.information = information;
  })
  .catch((reason) => console.warn('The phone does not say what it is', reason))
  .then(() => tellEvents(apple));
