// A phone for the phone pages where no native shell is present: in a desktop browser and in tests.
import type { DeviceKind } from '../device';
import { fireBridge } from '../phone-bridge';
import { SimulatedPhone } from './phone';

declare global {
  interface Window {
    simulatedPhone?: SimulatedPhone;
  }
}

const frameFrom = 600;

/** On a wide screen the page runs once more inside a phone-sized frame, where its layout finds a phone's width. */
export async function switchOn(kind: DeviceKind): Promise<void> {
  const framed = !!window.frameElement;
  if (innerWidth > frameFrom && !framed) {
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
    // Like a phone's, the frame's scroll bar takes no room.
    document.documentElement.style.scrollbarWidth = 'none';
    return phone.changed();
  }
  const { showHandle } = await import('./panel');
  showHandle();
}
