// Device information, and events: ready, pause, resume, back button and network changes.
import { App } from '@capacitor/app';
import { Device } from '@capacitor/device';
import { type ConnectionStatus, Network } from '@capacitor/network';
import type { DeviceInformation } from '../../src/device/device';
import { fireBridge } from '../../src/device/phone-bridge';

// Capacitor replaces this function and fires "deviceready" immediately for each new listener, before this
// script is ready.
delete (document as Partial<Document>).addEventListener;

/** The application's script runs after this one, and has added its listeners by then. */
const applicationReady = new Promise((resolve) =>
  document.addEventListener('DOMContentLoaded', resolve, { once: true }),
);

let network: ConnectionStatus = { connected: navigator.onLine, connectionType: 'unknown' };

/** The plugin does not tell 3G, 4G and 5G apart. */
export function connectionType(): string {
  return network.connectionType === 'cellular' ? '4g' : network.connectionType;
}

export async function readInformation(): Promise<DeviceInformation> {
  const [info, { identifier }] = await Promise.all([Device.getInfo(), Device.getId()]);
  const { model, manufacturer, operatingSystem, osVersion } = info;
  const platform = { ios: 'iOS', android: 'Android' }[operatingSystem as string] ?? operatingSystem;
  return { model, manufacturer, platform, version: osVersion, uuid: identifier };
}

export async function forwardEvents(isIOS: boolean): Promise<void> {
  // iOS fires "pause" and "resume" itself. Android fires "backbutton" only if the plugin has a listener.
  if (!isIOS) {
    void App.addListener('pause', () => fireBridge('pause'));
    void App.addListener('resume', () => fireBridge('resume'));
    void App.addListener('backButton', () => {});
  }
  void Network.addListener('networkStatusChange', (status) => {
    const changed = status.connected !== network.connected;
    network = status;
    if (changed) fireBridge(status.connected ? 'online' : 'offline');
  });
  network = await Network.getStatus().catch(() => network);
  await applicationReady;
  fireBridge('deviceready');
  if (!network.connected) fireBridge('offline');
}
