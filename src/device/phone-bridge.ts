// The contract with a native shell. Before its page's scripts run, the shell sets `window.deviceBridge` to a
// record of the type `Device`; once the facilities work it fires `deviceready` on the document, and from then
// on the other events here. The hardware back key fires `backbutton` and does nothing else.
import type { Device, DeviceKind } from './device';

declare global {
  interface Window {
    deviceBridge?: Device;
  }
}

export type BridgeEvent = 'deviceready' | 'pause' | 'resume' | 'offline' | 'online' | 'backbutton';

export function onBridge(event: BridgeEvent, listener: () => void): void {
  document.addEventListener(event, listener);
}

export function fireBridge(event: BridgeEvent): void {
  document.dispatchEvent(new Event(event));
}

/** Which start page this is. */
export type Build = 'browser' | 'android' | 'ios';

/** A Windows phone runs the Android page; the browser's page is no device, whatever the user agent says. */
export function deviceKind(build: Build, userAgent: string): DeviceKind {
  if (build === 'browser') return 'browser';
  if (/windows phone/i.test(userAgent)) return 'windows';
  return build === 'ios' ? 'iOS' : 'android';
}
