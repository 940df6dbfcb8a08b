// What the phone is, and what happens to it: ready, left and come back to, back key, network.
import { App } from '@capacitor/app';
import { Device } from '@capacitor/device';
import { type ConnectionStatus, Network } from '@capacitor/network';
import type { DeviceInformation } from '../../src/device/device';
import { fireBridge } from '../../src/device/phone-bridge';

// Capacitor answers every new listener for "deviceready" at once, before anything here is ready.
delete (document as Partial<Document>).addEventListener;

/** The application's own script runs after this one, and is always listening by then. */
const applicationListens = new Promise((resolve) =>
  document.addEventListener('DOMContentLoaded', resolve, { once: true }),
);

let network: ConnectionStatus = { connected: navigator.onLine, connectionType: 'unknown' };

/** Which generation of mobile network it is, the plugin does not say. */
export function connectionType(): string {
  return network.connectionType === 'cellular' ? '4g' : network.connectionType;
}

export async function readInformation(): Promise<DeviceInformation> {
  const [info, { identifier }] = await Promise.all([Device.getInfo(), Device.getId()]);
  const { model, manufacturer, operatingSystem, osVersion } = info;
  const platform = { ios: 'iOS', android: 'Android' }[operatingSystem as string] ?? operatingSystem;
  return { model, manufacturer, platform, version: osVersion, uuid: identifier };
}

export async function tellEvents(apple: boolean): Promise<void> {
  // iOS tells the page of these two by itself, and Android of its back key once somebody listens for it.
  if (!apple) {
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
  await applicationListens;
  fireBridge('deviceready');
  if (!network.connected) fireBridge('offline');
}
