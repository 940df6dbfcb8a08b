// No screen offers voice input. This only silences the phone's speech services.
import { device } from './device';

export function stopVoiceInterface(): void {
  try {
    device.speech?.stopListening();
  } catch (error) {
    console.log('Speech recognition did not stop', error);
  }
  device.speech?.speak('', 'en-GB', 0.75).catch(() => {});
}
