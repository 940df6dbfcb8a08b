// The candidate's login: two IDs, then a one-time password that is sent to the registered phone.
import { closePopup } from '../../app/events';
import { showAlert, toast } from '../../app/notices';
import { showLoader, showPopup } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { loadScreens, loadScreenTable } from '../../app/template-loader';
import { translateText } from '../../app/translation';
import type { SubjectKey } from '../../config/messages';
import { settings } from '../../config/settings';
import type { Reply } from '../../contracts/operations';
import { device, isPhone } from '../../device/device';
import type { View } from '../../screen/view';
import { showMissingFileAlert } from '../../service/new-release';
import { playerId } from '../../service/phone/push';
import { chooseRole } from '../../service/session/identity';
import { endSession } from '../../service/session/logout';
import { encryptLocalStorage } from '../../service/session/storage';
import { getEventLabelString, loggerAnalyticsAPICall, tracker } from '../../service/wire/analytics';
import { ajaxErrorCall } from '../../service/wire/errors';
import { classic } from '../../service/wire/frames';
import { isRefusal, type RequestError } from '../../service/wire/http';
import { setServerUrl } from '../../service/wire/servers';
import { codeRequest, codeVerification, startResendOtpTimer } from '../../shell/read-otp';
import { validateSpecialChar } from './field-checks';
import { fieldValue, markEmptyFields } from './fields';
import { beginCandidateSession, getApplicantInfoMser } from './session-set-up';

interface Refusal {
  alert: SubjectKey;
  /** The alert's button logs the candidate out. */
  logout?: boolean;
}

/**
 * Looked up by the type of the reply's first row. Types not listed here get 'InvalidCredentails'.
 */
const refusedTypes: Record<string, SubjectKey> = { NA: 'RejectedOffer', error: 'generateOtpFailed' };

/**
 * The keys have to equal the server's messages exactly, including case and the final full stop.
 * Any other wording finds no entry and ends in the general error handling.
 */
const refusedMessages: Record<string, Refusal> = {
  'You have exceeded limit for otp.': { alert: 'otpLimitExceeded' },
  'Applicant Mobile No not found': { alert: 'candidateNotFound' },
  'Applicant ID or Subscription ID may be wrong.': { alert: 'subscriptionNotFound' },
  'Empty SyncVal': { alert: 'credentialsNotMatched' },
  'Invalid SyncVal': { alert: 'credentialsNotMatched' },
  Error: { alert: 'credentialsNotMatched' },
  'invalid stageid': { alert: 'invalidStageId', logout: true },
};

/** Why no code was sent, if we have our own words for it. */
export function otpRefusal(
  { DataList, Message = '' }: Reply<'generate_OTP'>,
  environment: string,
): Refusal | undefined {
  // A row takes precedence over the message: with a first row of type 'NA' the result is
  // 'RejectedOffer', whatever Message says. A missing or empty list leads on to the message.
  const [row] = DataList ?? [];
  if (row) return { alert: refusedTypes[row.type] ?? 'InvalidCredentails' };
  if (Message === 'GenerateOTP Errors' && environment === 'apistaging')
    return { alert: 'subscriptionNotFound' };
  return refusedMessages[Message];
}

/** Stores both IDs in the session and selects the server. Shows an alert and returns false if one is invalid. */
export function storeIds(view: View): boolean {
  chooseRole('candidate');
  sessionVars.SubscriptionName = fieldValue(view, 'subscriptionid');
  sessionVars.ApplicantId = fieldValue(view, 'applicantid');
  if (!sessionVars.SubscriptionName || !sessionVars.ApplicantId) {
    showAlert('compCreds');
    markEmptyFields(view);
    return false;
  }
  // This is stricter than the check below the field: 'A_1' passes there, but is refused here
  // because of the underscore. The server is selected only after the ID has passed.
  const isValid = validateSpecialChar(sessionVars.SubscriptionName);
  if (isValid) setServerUrl();
  else showAlert('specialCharsValid');
  return isValid;
}

/**
 * The loader covers both the loading of the screens and the request, and is closed before an alert
 * or the code popup appears.
 */
export async function generateOtp(view: View): Promise<void> {
  if (!storeIds(view)) return;
  const loader = showLoader();
  // Without the screens behind the login, a code would be wasted. After a new release they may be gone.
  const canContinue = await loadScreenTable();
  const options = { view, ...codeRequest, failed: tellRefusal };
  // Without the screens this is false and no request is sent. After a failed request tellRefusal
  // has already informed the user, so an empty reply just ends the function.
  const reply = canContinue && (await classic('generate_OTP', {}, options));
  loader.close();
  if (!canContinue) void showMissingFileAlert();
  if (!reply) return;
  tracker.event('Generate OTP Success', sessionVars.currentPage ?? '', getEventLabelString('Generate Otp'));
  openCodePopup();
}

/**
 * Errors that are not refusals get the general handling. A refusal without rows is also logged,
 * and then gets its own alert if otpRefusal knows one.
 */
function tellRefusal(error: RequestError): void {
  if (!isRefusal(error)) return ajaxErrorCall();
  const reply = error.responseJSON as Reply<'generate_OTP'>;
  if (!reply.DataList?.length) {
    report('Generate OTP Error', reply.Message || 'Generate OTP no data available.');
  }
  const { alert, logout } = otpRefusal(reply, settings.server_name) ?? {};
  // The session ends only when the alert is answered, so the candidate can read the reason first.
  if (alert) showAlert(alert, logout ? { callBack: () => void endSession('expired', error.reason) } : {});
  else ajaxErrorCall(error);
}

/**
 * The candidate screens start loading in the background while the user waits for the code, and
 * nothing here depends on their arrival.
 */
export function openCodePopup(popup = 'readOtpView'): void {
  void loadScreens('candidate');
  showPopup(popup);
  toast(translateText(settings.messageSubject.OTPSent), 'long');
  startResendOtpTimer();
  if (device.kind === 'iOS') device.keyboard?.shrinkView(true);
}

/**
 * Without a row the popup stays open, so another code can be typed. With one, the popup closes
 * before the session is set up.
 */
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
    { ...codeVerification(popup), failed: (error) => tellWrongCode(popup, error) },
  );
  const [row] = reply?.DataList ?? [];
  if (!row) return;
  closePopup();
  await enter(row);
}

/** Without a row, the reply says in its message whether the code was wrong. */
function tellWrongCode(popup: View, error: RequestError): void {
  // Object() turns a missing reply into an empty object, which can be destructured without an
  // error.
  const { DataList, Message } = Object(error.responseJSON) as Reply<'verify_OTP'>;
  const hasNoRow = isRefusal(error) && !DataList?.length;
  if (hasNoRow) report('Verify OTP Error', Message || 'Verify otp no data available.');
  // Only a refusal that has no row and some other message goes to the general handling. A wrong
  // code, a refusal with rows and errors that are no refusals are left to the popup's own handler.
  if (hasNoRow && Message !== 'Not a validate OTP') ajaxErrorCall(error);
  else codeVerification(popup).failed(error);
}

/**
 * The session receives its token before the applicant's details are requested. The IDs are those
 * that storeIds put into the session.
 */
async function enter({ AuthToken = '', StageName }: { AuthToken?: string; StageName?: string }) {
  const { SubscriptionName = '', ApplicantId = '' } = sessionVars;
  if (isPhone()) device.push?.setSubscription(true);
  beginCandidateSession({ SubscriptionName, ApplicantId, AuthToken, FromStage: StageName });
  encryptLocalStorage('AutoLogin', true);
  await getApplicantInfoMser();
}

/**
 * Logging is not awaited, so it does not delay the alert that follows.
 */
function report(Event: string, reason: string): void {
  void loggerAnalyticsAPICall({
    Event,
    EventCategory: 'Functional Failure',
    EventLabel: getEventLabelString(`Description: ${reason}`),
  });
}
