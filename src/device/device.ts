// The interface to the device's functions. Functions that a platform does not have are undefined, so screens check
// before they use them.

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
  /** In milliseconds, or the platform's own "long". */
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

/** A page that the application has opened in a window of its own, visible or hidden. */
export interface BrowserWindow {
  on(
    event: 'loadstart' | 'loadstop' | 'loaderror' | 'exit',
    listener: (event: { url: string }) => void,
  ): void;
  executeScript(code: string): Promise<unknown[]>;
  close(): void;
}

interface PushClient {
  /** Also shows notifications while the application is in the foreground. `onOpened` runs on a tap. */
  start(applicationId: string, onOpened: (notification: OpenedNotification) => void): void;
  setSubscription(on: boolean): void;
  playerId(): Promise<string>;
  /** The user to notify; empty for none. */
  setExternalUserId(id: string): void;
  clearNotifications(): void;
}

export interface OpenedNotification {
  additionalData?: { view_name?: string; [key: string]: unknown };
  notification?: { payload?: { additionalData?: { room?: string; [key: string]: unknown } } };
}

/** A local notification with a line for each message. */
export interface LocalNotification {
  id: number;
  title: string;
  text: { person: string; message: string }[];
  group: string;
  groupSummary: boolean;
  [detail: string]: unknown;
}

interface LocalNotifications {
  /** Resolves with nothing if the notification is no longer visible. */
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
  /** The platform's name for the connection: "wifi", "4g", "none", ... */
  connectionType?(): string;
  toast?(options: ToastOptions): void;
  push?: PushClient;
  notifications?: LocalNotifications;
  camera?(options: CameraOptions): Promise<string>;
  /** A picture (Base64) that was taken while the phone killed the application. */
  lostPicture?(): string | undefined;
  scan?(options: Readonly<Record<string, unknown>>): Promise<ScanResult>;
  /** Verifies a person and their document by video. Resolves with "UserId: " and their id at the gateway. */
  videoKyc?(clientCode: string, apiKey: string, salt: string): Promise<string>;
  openWindow?(address: string, target: string, options: string): BrowserWindow;
  openFile?(address: string, mimeType: string): Promise<void>;
  playVideo?(videoId: string, fullScreen: boolean): void;
  permissions?: {
    has(permission: Permission): Promise<boolean>;
    request(permission: Permission): Promise<boolean>;
  };
  /** Resolves with nothing if the user cancels. */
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

/** The current device. The start module installs the platform's functions before anything else runs. */
export const device: { -readonly [Key in keyof Device]: Device[Key] } = { kind: 'browser' };

export function installDevice(facilities: Device): void {
  Object.assign(device, facilities);
}

export function isPhone(): boolean {
  return device.kind === 'android' || device.kind === 'iOS';
}
