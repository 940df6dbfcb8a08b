// The simulated phone: the device functions for the application, and the controls for its panel and the tests.
import { settings } from '../../config/settings';
import type {
  Device,
  DeviceInformation,
  DeviceKind,
  LocalNotification,
  OpenedNotification,
  Permission,
  ScanResult,
} from '../device';
import { fireBridge } from '../phone-bridge';
import { deviceStorage } from '../storage';
import { takePicture } from './camera';

/** Survives a restart of the phone. */
const memory = {
  get: (name: string) => deviceStorage.getItem(`simulatedPhone.${name}`),
  set: (name: string, value: string) => deviceStorage.setItem(`simulatedPhone.${name}`, value),
};

/**
 * Creates the value on first use. An empty stored value counts as known, so a phone that was set
 * to have no device id still has none after a restart.
 */
function storedId(name: string): string {
  const known = memory.get(name);
  if (known !== null) return known;
  // In base 36, 0.5 is "0.i", and the slice drops the "0." to leave "i".
  const value = Math.random().toString(36).slice(2);
  memory.set(name, value);
  return value;
}

/** Loaded on demand, to keep the start fast. */
const screens = () => import('./screens');

/**
 * Has two sides that share these fields: the application calls `facilities`, while the panel and
 * the tests call the methods. Methods that change what the panel shows end with `changed`, which
 * redraws it.
 */
export class SimulatedPhone {
  /**
   * Change this and the fields below through their methods. A plain assignment would neither fire
   * the bridge's events nor redraw the panel.
   */
  online = true;
  granted = true;
  inFront = true;
  landscape = false;
  /** Kills the application while the camera is open, like a phone that is short of memory. */
  isKilledByCamera = false;
  lastToast = '';
  /** The visible local notifications. */
  notifications: LocalNotification[] = [];
  /**
   * An empty version that was stored is kept, since only a missing one falls back to the settings.
   */
  installedVersion = memory.get('version') ?? settings.applicationVersion;
  readonly information: DeviceInformation;
  readonly facilities: Device;
  /**
   * Read before the constructor's body clears the stored copy. The empty text that clearing leaves
   * behind becomes undefined here.
   */
  readonly #lostPicture = memory.get('lostPicture') || undefined;
  /**
   * Undefined asks the user for a code, null cancels the scan, and a text is the result.
   */
  #nextScan: string | null | undefined;
  /**
   * Set when the application starts push. Until then, tapping a notification does nothing.
   */
  #opened?: (notification: OpenedNotification) => void;

  constructor(readonly kind: DeviceKind) {
    const apple = kind === 'iOS';
    this.information = {
      model: 'Simulated phone',
      manufacturer: 'VelkHR',
      platform: apple ? 'iOS' : 'Android',
      version: apple ? '17.0' : '14',
      uuid: storedId('deviceId'),
    };
    // Needs `information` to be set. The facilities hold the same object, so `setDeviceId` changes
    // what the application reads.
    this.facilities = this.#facilities();
    // The picture is offered during one run only: it stays in the field, but the next start will
    // not find it.
    if (this.#lostPicture) memory.set('lostPicture', '');
  }

  /** Notifies the panel, which may be in the parent page. */
  changed(): void {
    (window.frameElement ? parent : window).dispatchEvent(new Event('simulatedphone'));
  }

  setOnline(online: boolean): void {
    // The browser's own events and the panel's switch both end up here, so a repeated state must
    // not fire a second event.
    if (online === this.online) return;
    this.online = online;
    fireBridge(online ? 'online' : 'offline');
    this.changed();
  }

  /** The hardware key. An open scanner or picker handles it first. */
  pressBack(): void {
    const dialog = document.querySelector('dialog.phone-screen');
    // The listener in `ask` closes the dialog, as it does for Escape. The application does not
    // hear of the key in this case.
    if (dialog) dialog.dispatchEvent(new Event('cancel', { cancelable: true }));
    else fireBridge('backbutton');
  }

  pause(): void {
    this.#setInFront(false);
  }

  resume(): void {
    this.#setInFront(true);
  }

  /**
   * Repeated calls do nothing, so pause and resume alternate. The bridge's event goes out before
   * `document.hidden` changes. Going to the back puts an own property on the document that covers
   * the browser's `hidden`; it has to be configurable so that returning can delete it and uncover
   * the real value.
   */
  #setInFront(inFront: boolean): void {
    if (inFront === this.inFront) return;
    this.inFront = inFront;
    fireBridge(inFront ? 'resume' : 'pause');
    // Web views also fire the browser's own event. In front, the page is hidden as soon as its tab is.
    if (inFront) Reflect.deleteProperty(document, 'hidden');
    else Object.defineProperty(document, 'hidden', { configurable: true, value: true });
    document.dispatchEvent(new Event('visibilitychange'));
    this.changed();
  }

  setPermissions(granted: boolean): void {
    this.granted = granted;
    this.changed();
  }

  setInstalledVersion(version: string): void {
    this.installedVersion = version;
    memory.set('version', version);
    this.changed();
  }

  /** An empty id simulates platforms without one. */
  setDeviceId(id: string): void {
    this.information.uuid = id;
    memory.set('deviceId', id);
    this.changed();
  }

  /** Sets the result of the next scan; null cancels it. */
  setNextScan(text: string | null): void {
    this.#nextScan = text;
  }

  /** The user taps a notification. */
  openNotification(notification: OpenedNotification): void {
    this.#opened?.(notification);
  }

  /**
   * Rejects without permission, before any pause, so that a refused scan leaves no events behind.
   */
  async #scan(): Promise<ScanResult> {
    if (!this.granted) throw new Error('The camera is not permitted');
    // On Android the scanner is a separate application, so ours is paused.
    const pauses = this.kind !== 'iOS';
    if (pauses) this.pause();
    // Compares with undefined because null is a prepared answer too, namely a cancelled scan.
    const text = this.#nextScan === undefined ? await (await screens()).askCode() : this.#nextScan;
    // A prepared result serves one scan; the next one asks the user again.
    this.#nextScan = undefined;
    if (pauses) this.resume();
    // Null gives an empty text with `cancelled` set. An empty text that was submitted is not
    // cancelled, but has no format either.
    return { text: text ?? '', format: text ? 'QR_CODE' : '', cancelled: text === null };
  }

  /**
   * Covers the application with the end screen and resolves once the user opens it again. A closed
   * application then reloads, while one in the background only resumes and keeps its state.
   */
  async #leave(closed: boolean): Promise<void> {
    this.pause();
    const { showEnd, startAgain } = await screens();
    if (closed) return showEnd('VelkHR Onboarding is closed.', startAgain);
    return showEnd('VelkHR Onboarding is in the background.', () => this.resume());
  }

  /**
   * Replaces a notification with the same id and puts the new one first: with 1 and 2 visible,
   * notifying 2 gives 2, 1.
   */
  #notify(notification: LocalNotification): void {
    this.notifications = [notification, ...this.notifications.filter(({ id }) => id !== notification.id)];
    const lines = notification.text.map(({ person, message }) => `${person}: ${message}`);
    // Not awaited, so the list is already up to date before the toast appears.
    screens().then(({ showToast }) => showToast([notification.title, ...lines].join('\n'), 3500));
  }

  #turn(landscape: boolean): void {
    this.landscape = landscape;
    this.changed();
  }

  /** Always denies the general storage permission, like current versions of Android. */
  #grants(permission: Permission): boolean {
    return this.granted && permission !== 'WRITE_EXTERNAL_STORAGE';
  }

  /**
   * The functions read the phone's fields when they are called, so a change in the panel counts
   * from the next call. Only `kind` decides at construction which functions exist.
   */
  #facilities(): Device {
    const { kind, information } = this;
    return {
      kind,
      information,
      connectionType: () => (this.online ? '4g' : 'none'),
      toast: ({ message, duration }) => {
        this.lastToast = message;
        screens().then(({ showToast }) => showToast(message, duration === 'long' ? 3500 : duration));
      },
      push: {
        start: (_applicationId, opened) => {
          this.#opened = opened;
        },
        setSubscription() {},
        playerId: async () => storedId('playerId'),
        setExternalUserId() {},
        clearNotifications() {},
      },
      notifications: {
        find: async (id) => this.notifications.find((shown) => shown.id === id),
        schedule: async (notification) => this.#notify(notification),
        update: async (change) => {
          // A notification that has been cleared is not brought back. For a visible one, the
          // change is laid over the old details, so its title and group remain, and it is shown
          // again as a toast.
          const shown = this.notifications.find(({ id }) => id === change.id);
          if (shown) this.#notify({ ...shown, ...change });
        },
        clear: async () => {
          this.notifications = [];
        },
      },
      camera: async (options) => {
        if (!this.granted) throw new Error('The camera is not permitted');
        const picture = await takePicture(options);
        if (!this.isKilledByCamera) return picture;
        // Must be stored before the restart, because the next phone reads it in its field
        // initialiser and offers it as `lostPicture`.
        memory.set('lostPicture', picture);
        (await screens()).startAgain();
        // Never settles, since a killed application gets no answer from its camera.
        return new Promise(() => {});
      },
      lostPicture: () => this.#lostPicture,
      scan: () => this.#scan(),
      videoKyc:
        kind !== 'android'
          ? undefined
          : async () => {
              if (!this.granted) throw new Error('The camera is not permitted');
              // Null for a cancelled dialog and an empty id both reject below. Choosing the first
              // person resolves with "UserId: ishita".
              const person = await (await screens()).askPerson();
              if (!person) throw new Error('Nobody has been verified');
              return `UserId: ${person}`;
            },
      openWindow: (address, target, options) => {
        // Holds one listener for each event; a second `on` for the same event replaces the first.
        const listeners = new Map<string, (event: { url: string }) => void>();
        const report = (event: string, url: string) => listeners.get(event)?.({ url });
        // Does nothing until `showPage` has returned the real function. The window's `close` looks
        // the variable up when it is called, and therefore finds the later one.
        let close = () => {};
        const hidden = /hidden=yes/i.test(options);
        // Checked before the target, so a hidden window shows nothing, whatever its target.
        if (hidden) follow(address, report);
        else if (target === '_system') open(address, '_blank', 'noopener');
        else
          screens().then(({ showPage }) => {
            close = showPage(address, report);
          });
        return {
          on: (event, listener) => listeners.set(event, listener),
          executeScript: async () => [],
          close: () => close(),
        };
      },
      openFile: async (address) => {
        open(address, '_blank', 'noopener');
      },
      permissions: {
        has: async (wanted) => this.#grants(wanted),
        request: async (wanted) => this.#grants(wanted),
      },
      pickDate: async (options) => (await screens()).askDate(options),
      files: {
        // The prefix keeps files apart from the phone's own values: a file named "version" does
        // not overwrite the installed version.
        write: async (name, text) => memory.set(`file.${name}`, text),
        read: async (name) => {
          const text = memory.get(`file.${name}`);
          // Only a missing file fails; an empty one is read as empty text.
          if (text === null) throw new Error(`There is no file "${name}"`);
          return text;
        },
      },
      keyboard: {
        hide: () => (document.activeElement as HTMLElement | null)?.blur(),
        shrinkView() {},
        disableScroll() {},
      },
      speech: { stopListening() {}, speak: async () => {} },
      installedVersion: async () => this.installedVersion,
      // Reaches the frame by way of `changed`, which sets or removes its landscape style.
      lockOrientation: (orientation) => this.#turn(orientation === 'landscape'),
      // On iOS, applications cannot close or minimise themselves.
      ...(kind !== 'iOS' && { minimise: () => this.#leave(false), exit: () => this.#leave(true) }),
    };
  }
}

/** A hidden browser only reports the final address. */
function follow(address: string, report: (event: string, url: string) => void): void {
  // After redirects, `url` is the last address. An error status such as 404 still counts as
  // loaded; only a request that fails altogether reports `loaderror`, with the address that was
  // asked for.
  fetch(address).then(
    ({ url }) => report('loadstop', url),
    () => report('loaderror', address),
  );
}
