// The bearer token of the micro-services: fetched before the first request, and again when one is refused.
import { isOnline, showAlert } from '../../app/notices';
import { currentPerson } from '../../app/person';
import { showLoader } from '../../app/popups';
import { currentUser } from '../../app/user';
import { messages, type TitleKey } from '../../config/messages';
import { settings } from '../../config/settings';
import { serviceAddress, urls } from '../../config/urls';
import type { Reply } from '../../contracts/operations';
import type { TokenRefreshRequest } from '../../contracts/session';
import { getCompanyCode, identityValue, isEmployer } from '../session/identity';
import { endSession } from '../session/logout';
import { communication, type RequestError } from './communication';

const { tokenFetchError, servicefail } = messages.subject;
const expired = 'Provided Auth Token does not exists or expired';
const expiryDelay = 6000;

export function hasMicroServiceToken(): boolean {
  return !!currentUser()?.get('mServiceJWT');
}

export interface RenewalOptions {
  /** Tells nobody of a failure, which is the caller's affair then; of a session that has ended it does. */
  silent?: boolean;
  loader?: boolean;
}

let running: { person: number; silent: boolean; renewed: Promise<boolean> } | undefined;

/**
 * Whether the user record holds a new token; every failure has been shown by then. Requests of one person that are
 * refused together wait for the same one.
 */
export function generateMicroServiceToken(options: RenewalOptions = {}): Promise<boolean> {
  const { silent = false } = options;
  const person = currentPerson();
  if (running?.person === person && (silent || !running.silent)) return running.renewed;
  const renewed = fetchToken(options).finally(() => {
    if (running?.renewed === renewed) running = undefined;
  });
  running = { person, silent, renewed };
  return renewed;
}

async function fetchToken({ silent, loader: wanted }: RenewalOptions): Promise<boolean> {
  if (!isOnline()) return !silent && refuse('', servicefail);
  const user = currentUser();
  const request: TokenRefreshRequest = {
    authToken: user?.get('AuthToken') || identityValue('AuthToken'),
    subscriptionName: getCompanyCode(),
    obapplicantId: user?.get('obApplicantId') || identityValue('ApplicantID'),
    roleDescription: isEmployer() ? 'employer' : 'applicant',
  };
  const person = currentPerson();
  const loader = wanted === false ? undefined : showLoader();
  let read = () => false;
  await communication.POST({
    url: serviceAddress(settings.mrec_server, '_server', urls.urlFunction.RefreshToken),
    data: JSON.stringify(request),
    successCallback: (reply: Reply<'RefreshToken'>) => {
      read = () => readReply(reply, silent);
    },
    errorCallback: (error) => {
      read = () => !silent && readFailure(error);
    },
  });
  loader?.close();
  return person === currentPerson() && read();
}

function readReply({ code, data }: Reply<'RefreshToken'>, silent = false): boolean {
  const user = currentUser();
  if (Number(code) === 1 && user && data?.refreshToken) {
    user.set('mServiceJWT', data.refreshToken);
    return true;
  }
  const reason = data?.errorMessge ?? '';
  if (silent && reason !== expired) return false;
  if (Number(code) === 1) return refuse('');
  return refuse(reason, tokenFetchError, reason === expired ? leaveSoon() : undefined);
}

function readFailure({ status }: RequestError): boolean {
  const title: TitleKey = status === 400 || status === 404 ? 'badRequest' : 'errorTitle';
  const text = status === 404 ? 'Token Service not found, please contact to you HR.' : tokenFetchError;
  return refuse(text, messages.title[title]);
}

function refuse(text: string, title: string = tokenFetchError, callBack?: () => void): false {
  showAlert({ text }, { title, callBack });
  return false;
}

/** The session ends when the alert is answered, or by itself a little later. */
function leaveSoon(): () => void {
  const person = currentPerson();
  const leave = () => {
    clearTimeout(timer);
    if (person === currentPerson()) void endSession(expired);
  };
  const timer = setTimeout(leave, expiryDelay);
  return leave;
}
