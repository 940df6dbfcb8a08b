// Shows alerts, toasts and yes/no questions.
import { constants } from '../config/constants';
import { messages, type SubjectKey, type TitleKey } from '../config/messages';
import { settings } from '../config/settings';
import { device } from '../device/device';
import { type Fact, type PopupHandle, type PopupOptions, showSecondPopup } from './popups';
import { translateKnown, translateText } from './translation';

/**
 * Shows an alert with a text from the catalogue, or one of the service. `options` may override its texts and set the
 * callback of "Okay". A popup below stays open, with what was typed.
 */
export function showAlert(
  subject: SubjectKey | { text: string },
  options: PopupOptions = {},
  title: TitleKey = 'alert',
): PopupHandle {
  const message =
    typeof subject === 'string' ? translateText(messages.subject[subject]) : translateKnown(subject.text);
  return showSecondPopup('alert', {
    title: translateText(messages.title[title]),
    message,
    keepPopup: true,
    ...options,
  });
}

/** The alert for requests while the device is offline. */
export function networkError(): PopupHandle {
  return showAlert('networkError');
}

/** `start/network.ts` keeps this setting up to date. */
export function isOnline(): boolean {
  return settings.deviceOnline;
}

export function toastAlert(message: string, duration = 1000): void {
  toastAlertNew(message, duration, '');
}

/** Returns the alert that browsers show instead, because they have no toasts. */
export function toastAlertNew(
  message: string,
  duration = 1000,
  title = translateText('Info'),
): PopupHandle | undefined {
  if (toast(message, duration)) return undefined;
  return showSecondPopup('alert', { title, message, keepPopup: true });
}

/** Returns false if the platform has no toasts. */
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

export interface Question {
  title?: string;
  message?: string;
  /** What the answer is about. */
  facts?: readonly Fact[];
}

export interface ConfirmationRequest extends Question {
  callBack?: (parameter?: unknown) => void;
  callBackParameter?: unknown;
  /** Runs on "No". */
  closePopup?: () => void;
}

/** Asks a question from the catalogue. */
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
  facts,
  callBack,
  callBackParameter,
  closePopup,
}: ConfirmationRequest): PopupHandle {
  return showSecondPopup('confirm', {
    title,
    message,
    facts,
    closePopup,
    callBack: () => {
      if (typeof callBack === 'function') callBack(callBackParameter);
    },
  });
}

/** For questions in the middle of a task. */
export const askYesOrNo = (question: Question): Promise<boolean> =>
  new Promise((answer) => {
    askConfirmation({
      title: translateText(messages.title.confirm),
      ...question,
      callBack: () => answer(true),
      closePopup: () => answer(false),
    });
  });
