// Simulates a phone for the phone builds, in a desktop browser and in tests.
import type { DeviceKind } from '../device';
import { fireBridge } from '../phone-bridge';
import { SimulatedPhone } from './phone';

declare global {
  interface Window {
    simulatedPhone?: SimulatedPhone;
  }
}

const minFrameWidth = 600;

/** On a wide screen, the page is loaded again in a phone-sized frame. */
export async function switchOn(kind: DeviceKind): Promise<void> {
  const framed = !!window.frameElement;
  if (innerWidth > minFrameWidth && !framed) {
    const { showFrame } = await import('./frame');
    return showFrame();
  }
  const phone = new SimulatedPhone(kind);
  window.simulatedPhone = phone;
  window.deviceBridge = phone.facilities;
  fireBridge('deviceready');
  addEventListener('offline', () => phone.setOnline(false));
  addEventListener('online', () => phone.setOnline(true));
  if (framed) {
    // On phones, the scroll bar takes no room either.
    document.documentElement.style.scrollbarWidth = 'none';
    return phone.changed();
  }
  const { showHandle } = await import('./panel');
  showHandle();
}
