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

let running: { person: number; renewed: Promise<boolean> } | undefined;

/**
 * Whether the user record holds a new token; every failure has been shown by then. Requests of one person that are
 * refused together wait for the same one.
 */
export function generateMicroServiceToken(): Promise<boolean> {
  const person = currentPerson();
  if (running?.person === person) return running.renewed;
  const renewed = fetchToken().finally(() => {
    if (running?.renewed === renewed) running = undefined;
  });
  running = { person, renewed };
  return renewed;
}

async function fetchToken(): Promise<boolean> {
  if (!isOnline()) return refuse('', servicefail);
  const user = currentUser();
  const request: TokenRefreshRequest = {
    authToken: user?.get('AuthToken') || identityValue('AuthToken'),
    subscriptionName: getCompanyCode(),
    obapplicantId: user?.get('obApplicantId') || identityValue('ApplicantID'),
    roleDescription: isEmployer() ? 'employer' : 'applicant',
  };
  const person = currentPerson();
  const loader = showLoader();
  let read = () => false;
  await communication.POST({
    url: serviceAddress(settings.mrec_server, '_server', urls.urlFunction.RefreshToken),
    data: JSON.stringify(request),
    successCallback: (reply: Reply<'RefreshToken'>) => {
      read = () => readReply(reply);
    },
    errorCallback: (error) => {
      read = () => readFailure(error);
    },
  });
  loader.close();
  return person === currentPerson() && read();
}

function readReply({ code, data }: Reply<'RefreshToken'>): boolean {
  const user = currentUser();
  if (Number(code) === 1) {
    if (!user || !data?.refreshToken) return refuse('');
    user.set('mServiceJWT', data.refreshToken);
    return true;
  }
  const reason = data?.errorMessge ?? '';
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
