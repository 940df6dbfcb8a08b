// Voice input is not offered on any screen. What is left of it keeps the phone's speech services quiet.
import { device } from './device';

export function stopVoiceInterface(): void {
  try {
    device.speech?.stopListening();
  } catch (error) {
    console.log('Speech recognition did not stop', error);
  }
  device.speech?.speak('', 'en-GB', 0.75).catch(() => {});
}
