// The short ways to tell the user something, or to ask for a yes or no.
import { constants } from '../config/constants';
import { messages, type SubjectKey, type TitleKey } from '../config/messages';
import { settings } from '../config/settings';
import { device } from '../device/device';
import { type PopupHandle, type PopupOptions, showSecondPopup } from './popups';
import { translateText } from './translation';

/** An alert with a catalogue title and text; `options` may bring other texts and what "Okay" does. */
export function showAlert(
  subject: SubjectKey | { text: string },
  options: PopupOptions = {},
  title: TitleKey = 'alert',
): PopupHandle {
  const message = typeof subject === 'string' ? translateText(messages.subject[subject]) : subject.text;
  return showSecondPopup('alert', { title: translateText(messages.title[title]), message, ...options });
}

/** What every request answers when the device is offline. */
export function networkError(): PopupHandle {
  return showAlert('networkError');
}

/** Whether the device has a network; start-up keeps the setting in step with the platform's events. */
export function isOnline(): boolean {
  return settings.deviceOnline;
}

export function toastAlert(message: string, duration = 1000): void {
  toastAlertNew(message, duration, '');
}

export function toastAlertNew(message: string, duration = 1000, title = translateText('Info')): void {
  if (toast(message, duration)) return;
  showSecondPopup('alert', { title, message });
}

/** A toast where the platform has them; false elsewhere. */
export function toast(message: string, duration: number | 'long'): boolean {
  if (!settings.isDeviceReady || !device.toast) return false;
  device.toast({
    message,
    duration,
    position: 'bottom',
    addPixelsY: -40,
    styling: constants.ToastMessageStyling,
  });
  return true;
}

export interface ConfirmationRequest {
  title?: string;
  message?: string;
  callBack?: (parameter?: unknown) => void;
  callBackParameter?: unknown;
  /** Runs on "No". */
  closePopup?: () => void;
  /** Accepted from older callers; what "Yes" opens always stays. */
  doNotCloseLoader?: boolean;
}

/** A question of the catalogue; "No" leaves everything as it is. */
export function askWhether(subject: SubjectKey, callBack: () => void): PopupHandle {
  const { title, subject: texts } = messages;
  return askConfirmation({
    title: translateText(title.confirm),
    message: translateText(texts[subject]),
    callBack,
  });
}

export function askConfirmation({
  title = '',
  message = '',
  callBack,
  callBackParameter,
  closePopup,
}: ConfirmationRequest): PopupHandle {
  return showSecondPopup('confirm', {
    title,
    message,
    closePopup,
    callBack: () => {
      if (typeof callBack === 'function') callBack(callBackParameter);
    },
  });
}
