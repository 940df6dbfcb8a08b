// Shows the alert for a failed request.
import { sessionTimeOut } from '../../app/events';
import { showAlert } from '../../app/notices';
import type { PopupOptions } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { deployment } from '../../config/deployment';
import { messages, type SubjectKey } from '../../config/messages';
import { hasSessionExpired } from '../session/logout';
import { isRefusal, type RequestError } from './http';

const idleLimit = 600_000;

const alerts: Record<number, { text: SubjectKey; endsIdleSession?: boolean }> = {
  0: { text: 'techError', endsIdleSession: true },
  408: { text: 'reqTimedOut' },
  500: { text: 'interServErr', endsIdleSession: true },
};

export const perhapsSaved =
  'Your last change may not have been saved. Please check before you send it again.';

/** `ownText` is shown for a refusal without a reason. */
export function ajaxErrorCall(
  error?: Pick<RequestError, 'status' | 'reason' | 'isUnknown'>,
  options: PopupOptions = {},
  ownText: SubjectKey = 'somethingwentwrong',
): void {
  // The user has been told, and the login opens next.
  if (hasSessionExpired()) return;
  if (error?.isUnknown) return void showAlert({ text: translateText(perhapsSaved) }, options);
  if (isRefusal(error)) {
    return void showAlert(error.reason ? { text: error.reason } : ownText, options);
  }
  const alert = error && alerts[error.status];
  const callBack = alert?.endsIdleSession ? endIdleSession : undefined;
  if (alert) showAlert(alert.text, { callBack, ...options });
  else {
    const text = translateText(messages.subject.internalServerError);
    const message = { markup: text.replaceAll('#', deployment.supportAddress) };
    showAlert('internalServerError', { message, ...options });
  }
}

/** After ten minutes without a response, the session has probably expired on the servers too. */
function endIdleSession(): void {
  const { lastAPIHitTime } = sessionVars;
  if (lastAPIHitTime && performance.now() - lastAPIHitTime > idleLimit) sessionTimeOut();
}
