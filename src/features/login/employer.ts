// HR's login with company code, employee code and password.
import { keepHrPassword } from '../../app/hr-credentials';
import { isOnline, networkError, showAlert } from '../../app/notices';
import { showLoader } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { callOperation, loadScreens } from '../../app/template-loader';
import { currentUser } from '../../app/user';
import type { SubjectKey } from '../../config/messages';
import { settings } from '../../config/settings';
import { type EmployerLoginReply, tokenIn } from '../../contracts/login';
import { device } from '../../device/device';
import { firstJsonRow } from '../../lib/texts';
import { inputValue } from '../../screen/dom';
import { registerForPush } from '../../service/phone/push';
import { beginSession } from '../../service/session/changeover';
import { chooseRole } from '../../service/session/identity';
import { loadConfig } from '../../service/session/kit-mode';
import { encryptLocalStorage } from '../../service/session/storage';
import { tracker } from '../../service/wire/analytics';
import { ensureClock } from '../../service/wire/clock';
import { requestIv } from '../../service/wire/envelope';
import { ajaxErrorCall } from '../../service/wire/errors';
import { hr, inBackground } from '../../service/wire/frames';
import { isRefusal, type RequestError } from '../../service/wire/http';
import { encryptPassword } from '../../service/wire/password';
import { setServerUrl } from '../../service/wire/servers';
import { fieldValue, markEmptyFields } from './fields';
import type { LoginView } from './login-view';

interface Credentials {
  company: string;
  employee: string;
  password: string;
}

/**
 * The function returns true if the input is at fault; the second part is what the alert then says.
 */
type Check = [failed: (typed: Credentials) => boolean, SubjectKey | { text: string }];

/**
 * The order decides which alert appears, since only the first fault is reported: with both codes
 * empty it is the company's. A password of spaces counts as blank, but its length is measured with
 * the spaces, as it would be sent.
 */
const checks: readonly Check[] = [
  [({ company }) => !company, 'companyCodeBlank'],
  [({ employee }) => !employee, 'employeeCodeBlank'],
  [({ password }) => !password.trim(), 'passwordBlank'],
  [({ password }) => password.length > 30, { text: 'Password should be less then 30 characters.' }],
  [({ company }) => company.length > 30, { text: 'Company code should be less then 30 characters.' }],
  [({ employee }) => employee.length > 25, { text: 'Employee Code should be less then 25 characters.' }],
];

/**
 * Returns undefined if no check fails, which `doLogin` takes as leave to go on.
 */
export function findInputFault(typed: Credentials): Check[1] | undefined {
  return checks.find(([failed]) => failed(typed))?.[1];
}

/**
 * Checks the input and the connection before anything changes, so a refused attempt leaves the
 * role and the session's company as they were. Only then does it choose the role and server, wait
 * for the clock and log in. What follows a success is left to `loginSuccessCall`.
 */
export async function doLogin(view: LoginView): Promise<void> {
  const typed = {
    company: fieldValue(view, 'companyCode'),
    employee: fieldValue(view, 'employeeCode'),
    password: inputValue('#employeepassword', view.el),
  };
  const refusal = findInputFault(typed);
  if (refusal) {
    showAlert(refusal);
    return markEmptyFields(view);
  }
  if (settings.passwordEncryptionOn) view.showPassword(false);
  if (!isOnline()) return void networkError();
  // Not awaited, so the screens load while the login is still under way.
  void loadScreens('employer');
  chooseRole('employer');
  sessionVars.SubscriptionNameEmployerLogin = typed.company;
  setServerUrl();
  const loader = showLoader();
  // The password's encryption depends on the server's date.
  await ensureClock();
  // Undefined means that the login failed and that `login` has already told the user, so no alert
  // is needed here.
  const reply = await login(view, typed);
  loader.close();
  if (reply) loginSuccessCall(reply, typed);
}

/**
 * Sends the login, and sends it again if the IV changed in the meantime. A repeat goes through the
 * whole function, so the password is encrypted anew. The repeats end with a success, or with a
 * failure during which the IV stayed the same; that one is told to the user.
 */
async function login(view: LoginView, typed: Credentials): Promise<EmployerLoginReply | undefined> {
  const { company, employee, password } = typed;
  // Noted before the call, to be compared after a failure. Reading it later would hide that the
  // date has changed.
  const sentWith = requestIv();
  const encrypted = settings.passwordEncryptionOn ? encryptPassword(password) : { password, syncValue: '' };
  let error: RequestError | undefined;
  const reply = await hr(
    'EmployerLogin',
    {
      SubscriptionName: company,
      Empcode: employee,
      Password: encrypted.password,
      Latitude: 1.1,
      Longitude: 1.1,
      SyncVal: encrypted.syncValue,
      formattedAddress: 'not_required',
      DeviceID: device.information?.uuid || null,
      applicationVersion: settings.applicationVersion,
      TokenRequest: 'Y',
      Source: 'mobile',
    },
    {
      view,
      // Keeps the failure for the lines after the call, which decide between a repeat and an
      // alert. `error` is thus what tells failure from success, not the reply.
      failed: (failure) => {
        error = failure;
      },
    },
  );
  if (!error) return reply;
  // If the device's date was wrong and the servers' time came late, the service could not decrypt the password.
  if (isRefusal(error)) await ensureClock();
  // An equal IV means that a repeat would be sent under the same conditions, so the failure is
  // final.
  if (requestIv() !== sentWith) return login(view, typed);
  tellFailure(error);
}

/**
 * Must match the service's text exactly, with the comma at the start and the space at the end;
 * otherwise the advice stays in the alert.
 */
const advice = ', Please Click On Forgot Password If You Have Forgotten Your Password ';

/**
 * 'Wrong password' followed by the advice becomes 'Wrong password'. If nothing is left, because
 * the reason was empty or was only the advice, the general text takes its place.
 */
export const loginFault = (reason: string): string =>
  reason.replace(advice, '') || 'Please check your login details and try again.';

/**
 * Separates failures of the call itself, which go to the general error handling, from refusals by
 * the service, which have a reason to show.
 */
function tellFailure(error: RequestError): void {
  if (!isRefusal(error)) return ajaxErrorCall(error);
  const text = loginFault(error.reason);
  // Only refusals with this code are counted by the tracker; the alert below appears for the
  // others too.
  if ((error.responseJSON as EmployerLoginReply).Code === 10)
    tracker.event(sessionVars.currentPage ?? '', 'loginFail', `fail-Reason: ${text}`, 1);
  showAlert({ text }, {}, 'loginFail');
}

type Row = Record<string, string>;

/**
 * Begins the session before anything that uses it: the chat, the push registration, the dashboard
 * and the calls in the background. The last two calls are not awaited, so the dashboard opens
 * without waiting for the configuration or the name.
 */
function loginSuccessCall(reply: EmployerLoginReply, typed: Credentials): void {
  const token = tokenIn(reply);
  const signUpId = reply.Response?.SignUpID;
  const { company, employee, password } = typed;
  // The codes are stored both as typed and in capitals: 'demo' gives `cCode` 'demo' and
  // `companyCode` 'DEMO'. The request for the user's details uses the capitals.
  beginSession('employer', {
    AuthToken: token,
    SignUpID: signUpId,
    SubscriptionNameEmployerLogin: company,
    cCode: company,
    eCode: employee,
    companyCode: company.toUpperCase(),
    employeeCode: employee.toUpperCase(),
  });
  // Comes after the session has begun, because a reset of the session empties what is kept here.
  keepHrPassword(password);
  encryptLocalStorage('empCode', employee);
  currentUser()?.set({ AuthToken: token, SignUpID: signUpId });
  // The socket may still be there or be connecting, and a second connection must not be started
  // then.
  if (!sessionVars.isConnectingOrConnectedToChatSocket) void callOperation('connectChatSocket');
  registerForPush();
  navigate('employerDashboard');
  // Decides which variant of the joining kit the company uses.
  void loadConfig();
  // The service's older reply has none.
  if (signUpId !== undefined) void getEmployerUserDetails(signUpId);
}

/** Loads the name for the dashboard's greeting. */
async function getEmployerUserDetails(signUpId: string | number): Promise<void> {
  // These values were handed to `beginSession`, so this function must run after it. A missing one
  // is sent as an empty text.
  const { companyCode = '', employeeCode = '', AuthToken = '' } = sessionVars;
  const reply = await hr(
    'GetHeaderParallel',
    {
      SubscriptionName: companyCode,
      AccountName: companyCode,
      Token: AuthToken,
      SignUpID: signUpId,
      TokenValue: companyCode,
      EmployeeCode: employeeCode,
      FromDate: '2018-07-04',
    },
    inBackground,
  );
  // Without a reply, an empty text is parsed. If no first name comes out, the function ends and
  // the name stored before stays.
  const { FirstName, MiddleName = '', LastName = '' } = firstJsonRow<Row>(reply?.EmployeeInfo ?? '');
  if (!FirstName) return;
  sessionVars.EmployerName = `${FirstName} ${MiddleName} ${LastName}`;
  // The name is kept in two places, the session and the user's model, which must be set together
  // to agree.
  currentUser()?.set('EmployerName', sessionVars.EmployerName);
}
