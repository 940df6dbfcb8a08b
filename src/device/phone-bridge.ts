// The interface to the native app. Before the page's scripts run, the app sets `window.deviceBridge` to an object of
// type `Device`. When its functions are ready, it fires `deviceready` on the document, and from then on the other
// events below. The hardware back key only fires `backbutton`.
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

/** The build, which each start page names. */
export type Build = 'browser' | 'android' | 'ios';

/** Windows phones use the Android page. The browser's page is always "browser", also on phones. */
export function deviceKind(build: Build, userAgent: string): DeviceKind {
  if (build === 'browser') return 'browser';
  if (/windows phone/i.test(userAgent)) return 'windows';
  return build === 'ios' ? 'iOS' : 'android';
}
