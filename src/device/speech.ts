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

/** Called by the fixed-form sections after each drawing; there is no dictation to bind. */
export function onRenderBindEvents(_view: unknown): void {}

/** Called after a valid date was picked; the focus stays where it was. */
export function goToNextElement(_event: unknown): void {}
