// The candidate's way in: two ids, then a one-time password sent to the registered phone.
import { closePopup } from '../../app/events';
import { showAlert, toast } from '../../app/notices';
import { showLoader, showPopup } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { loadScreens, loadScreenTable } from '../../app/template-loader';
import type { SubjectKey } from '../../config/messages';
import { settings } from '../../config/settings';
import type { Reply } from '../../contracts/operations';
import { device, isPhone } from '../../device/device';
import type { View } from '../../screen/view';
import { isReplaced } from '../../service/new-release';
import { playerId } from '../../service/phone/push';
import { logoutUser } from '../../service/session/logout';
import { encryptLocalStorage } from '../../service/session/storage';
import { getEventLabelString, loggerAnalyticsAPICall, tracker } from '../../service/wire/analytics';
import { ajaxErrorCall } from '../../service/wire/errors';
import { classic } from '../../service/wire/frames';
import { setServerUrl } from '../../service/wire/servers';
import { markCodeRejected, markReplyLost, startResendOtpTimer } from '../../shell/read-otp';
import { validateSpecialChar } from './field-checks';
import { fieldValue, pointToEmpty } from './fields';
import { beginCandidateSession, getApplicantInfoMser } from './session-set-up';

interface Refusal {
  alert: SubjectKey;
  /** The candidate may not go on: the alert's button logs out. */
  logout?: boolean;
}

const refusedTypes: Record<string, SubjectKey> = { NA: 'RejectedOffer', error: 'generateOtpFailed' };

const refusedMessages: Record<string, Refusal> = {
  'You have exceeded limit for otp.': { alert: 'otpLimitExceeded' },
  'Applicant Mobile No not found': { alert: 'candidateNotFound' },
  'Applicant ID or Subscription ID may be wrong.': { alert: 'subscriptionNotFound' },
  'Empty SyncVal': { alert: 'credentialsNotMatched' },
  'Invalid SyncVal': { alert: 'credentialsNotMatched' },
  Error: { alert: 'credentialsNotMatched' },
  'Invalid Token': { alert: 'sessionExpired', logout: true },
  'invalid stageid': { alert: 'invalidStageId', logout: true },
};

/** Why no code was sent; nothing when one is on its way. */
export function otpRefusal(
  { DataList, Message = '' }: Reply<'generate_OTP'>,
  environment: string,
): Refusal | undefined {
  const type = DataList?.[0]?.type;
  if (type === 'success' || type === 'SMS sent by fallback') return undefined;
  if (DataList?.length) return { alert: refusedTypes[type ?? ''] ?? 'InvalidCredentails' };
  if (Message === 'GenerateOTP Errors' && environment === 'apistaging')
    return { alert: 'subscriptionNotFound' };
  return refusedMessages[Message] ?? { alert: 'somethingwentwrong' };
}

/** A code that arrived earlier still counts when no other can be sent: its popup stays. */
export const keepCode = { keepPopup: true };

/** Takes both ids into the session, and finds their servers; false when one is missing, which has been told. */
export function takeIds(view: View): boolean {
  encryptLocalStorage('userrole', 'candidate');
  sessionVars.SubscriptionName = fieldValue(view, 'subscriptionid');
  sessionVars.ApplicantId = fieldValue(view, 'applicantid');
  if (!sessionVars.SubscriptionName || !sessionVars.ApplicantId) {
    showAlert('compCreds');
    pointToEmpty(view);
    return false;
  }
  const isValid = validateSpecialChar(sessionVars.SubscriptionName);
  if (isValid) setServerUrl();
  else showAlert('specialCharsValid');
  return isValid;
}

/** A code is not sent where a new release has taken away the screens that come after it. */
const canFollow = async () => (await loadScreenTable()) || !(await isReplaced());

const requestOtp = (view: View) =>
  classic(
    'generate_OTP',
    {},
    {
      view,
      keepInvalidToken: true,
      offline: () => showAlert('netErr', keepCode),
      failed: () => ajaxErrorCall(undefined, keepCode),
    },
  );

export async function generateOtp(view: View): Promise<void> {
  if (!takeIds(view)) return;
  const loader = showLoader();
  const reply = (await canFollow()) && (await requestOtp(view));
  loader.close();
  if (!reply) return;
  tracker.event('Generate OTP Success', sessionVars.currentPage ?? '', getEventLabelString('Generate Otp'));
  if (!reply.DataList?.length) {
    report('Generate OTP Error', reply.Message || 'Generate OTP no data available.');
  }
  const refusal = otpRefusal(reply, settings.server_name);
  if (refusal) {
    const { alert, logout } = refusal;
    showAlert(alert, logout ? { callBack: () => void logoutUser() } : keepCode);
  } else askForCode();
}

export function askForCode(popup = 'readOtpView'): void {
  void loadScreens('candidates');
  showPopup(popup);
  toast(settings.messageSubject.OTPSent, 'long');
  startResendOtpTimer();
  if (device.kind === 'iOS') device.keyboard?.shrinkView(true);
}

export async function submitOtp(popup: View, VerificationCode: string): Promise<void> {
  const onPhone = isPhone();
  const reply = await classic(
    'verify_OTP',
    {
      VerificationCode,
      DeviceID: onPhone ? playerId() || undefined : '',
      ApplicationVersion: settings.applicationVersion,
      DeviceType: onPhone ? (device.information?.platform ?? '') : '',
    },
    {
      view: popup,
      keepInvalidToken: true,
      offline: () => showAlert('netErr', keepCode),
      failed: ({ status }) => (status ? showAlert('somethingwentwrong', keepCode) : markReplyLost(popup)),
    },
  );
  if (!reply) return;
  const row = reply.DataList?.[0];
  if (row?.type === 'success') {
    closePopup();
    return enter(row);
  }
  if (!row) report('Verify OTP Error', reply.Message || 'Verify otp no data available.');
  if (row || reply.Message === 'Not a validate OTP') markCodeRejected(popup);
  else showAlert('somethingwentwrong', keepCode);
}

async function enter({ AuthToken = '', StageName }: { AuthToken?: string; StageName?: string }) {
  const { SubscriptionName = '', ApplicantId = '' } = sessionVars;
  if (isPhone()) device.push?.setSubscription(true);
  beginCandidateSession({ SubscriptionName, ApplicantId, AuthToken, FromStage: StageName });
  encryptLocalStorage('AutoLogin', true);
  await getApplicantInfoMser();
}

function report(Event: string, reason: string): void {
  void loggerAnalyticsAPICall({
    Event,
    EventCategory: 'Functional Failure',
    EventLabel: getEventLabelString(`Description: ${reason}`),
  });
}
