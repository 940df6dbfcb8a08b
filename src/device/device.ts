// The device's facilities behind one interface. A facility that the platform lacks is simply absent,
// and screens take its absence as an answer.

export type DeviceKind = 'browser' | 'android' | 'iOS' | 'windows';

export interface DeviceInformation {
  model: string;
  manufacturer: string;
  platform: string;
  version: string;
  uuid: string;
}

interface ToastOptions {
  message: string;
  /** Milliseconds, or the platform's own "long". */
  duration: number | 'long';
  position: 'bottom';
  addPixelsY?: number;
  styling?: Readonly<Record<string, string | number>>;
}

export type Permission = 'CAMERA' | 'RECORD_AUDIO' | 'WRITE_EXTERNAL_STORAGE' | 'NOTIFICATIONS';

export interface ScanResult {
  text: string;
  format: string;
  cancelled: boolean;
}

/** A page opened beside the application, shown or hidden. */
export interface BrowserWindow {
  on(
    event: 'loadstart' | 'loadstop' | 'loaderror' | 'exit',
    listener: (event: { url: string }) => void,
  ): void;
  executeScript(code: string): Promise<unknown[]>;
  close(): void;
}

interface PushClient {
  /** Notifications that arrive while the application is in front are shown; `opened` runs on a tap. */
  start(applicationId: string, opened: (notification: OpenedNotification) => void): void;
  setSubscription(on: boolean): void;
  playerId(): Promise<string>;
  /** Whose messages are announced; the empty text is nobody. */
  setExternalUserId(id: string): void;
  clearNotifications(): void;
}

export interface OpenedNotification {
  additionalData?: { view_name?: string; [key: string]: unknown };
  notification?: { payload?: { additionalData?: { room?: string; [key: string]: unknown } } };
}

/** One of the phone's own notifications, with a line for each message. */
export interface LocalNotification {
  id: number;
  title: string;
  text: { person: string; message: string }[];
  group: string;
  groupSummary: boolean;
  [detail: string]: unknown;
}

interface LocalNotifications {
  /** Nothing when the phone no longer shows it. */
  find(id: number): Promise<LocalNotification | undefined>;
  schedule(notification: LocalNotification): Promise<void>;
  update(change: Pick<LocalNotification, 'id' | 'text'>): Promise<void>;
  clear(): Promise<void>;
}

export interface CameraOptions {
  [option: string]: unknown;
}

export interface Device {
  readonly kind: DeviceKind;
  information?: DeviceInformation;
  /** The kind of connection, as the platform names it ("wifi", "4g", "none", ...). */
  connectionType?(): string;
  toast?(options: ToastOptions): void;
  push?: PushClient;
  notifications?: LocalNotifications;
  camera?(options: CameraOptions): Promise<string>;
  /** What the camera took, in Base64, when the phone had ended the application behind it. */
  lostPicture?(): string | undefined;
  scan?(options: Readonly<Record<string, unknown>>): Promise<ScanResult>;
  /**
   * Looks at a person and a document through the camera. Of somebody who has passed, the result says "UserId: " and
   * the id at the gateway.
   */
  videoKyc?(clientCode: string, apiKey: string, salt: string): Promise<string>;
  openWindow?(address: string, target: string, options: string): BrowserWindow;
  openFile?(address: string, mimeType: string): Promise<void>;
  playVideo?(videoId: string, fullScreen: boolean): void;
  permissions?: {
    has(permission: Permission): Promise<boolean>;
    request(permission: Permission): Promise<boolean>;
  };
  /** Resolves with nothing when the user leaves the picker. */
  pickDate?(options: { date: Date; minDate?: Date; maxDate?: Date }): Promise<Date | undefined>;
  files?: { write(name: string, text: string): Promise<void>; read(name: string): Promise<string> };
  keyboard?: { hide(): void; shrinkView(shrink: boolean): void; disableScroll(disabled: boolean): void };
  statusBar?: { overlay(on: boolean): void; colour(colour: string): void; show(): void };
  speech?: { stopListening(): void; speak(text: string, locale: string, rate: number): Promise<void> };
  certificateMatches?(server: string, fingerprint: string): Promise<boolean>;
  installedVersion?(): Promise<string>;
  ignoreTextSize?(): void;
  hideSplash?(): void;
  lockOrientation?(orientation: 'portrait' | 'landscape'): void;
  vibrate?(milliseconds: number): void;
  minimise?(): void;
  exit?(): void;
}

/** The running device. The start module puts the platform's facilities into it before anything else runs. */
export const device: { -readonly [Key in keyof Device]: Device[Key] } = { kind: 'browser' };

export function installDevice(facilities: Device): void {
  Object.assign(device, facilities);
}

export function isPhone(): boolean {
  return device.kind === 'android' || device.kind === 'iOS';
}
