// The bearer token of the micro-services: fetched before the first request, and again when it is rejected. It is issued
// for the record that is open, and HR needs a new one for each candidate.
import { isOnline, showAlert } from '../../app/notices';
import { currentPerson, currentRecord, isEmployer } from '../../app/person';
import { showLoader } from '../../app/popups';
import { translateText } from '../../app/translation';
import { currentUser } from '../../app/user';
import { messages, type TitleKey } from '../../config/messages';
import type { Reply } from '../../contracts/operations';
import type { TokenRefreshRequest } from '../../contracts/session';
import { getCompanyCode, identityValue } from '../session/identity';
import { endSession, expiredToken, showSessionExpired } from '../session/logout';
import { communication, type RequestError } from './communication';
import { isLost } from './http';
import { normaliseReply } from './normalise-reply';
import { addressOf } from './servers';

const { tokenFetchError, servicefail } = messages.subject;
const expiryDelay = 6000;

export function hasMicroServiceToken(): boolean {
  return !!currentUser()?.get('mServiceJWT');
}

interface RenewalOptions {
  /** Shows no alert for a failure, which the caller handles; an expired session is shown anyway. */
  silent?: boolean;
  loader?: boolean;
}

/** Fetches a token that nobody waits for yet. If this fails, the first request that needs one asks again. */
export function prepareToken(): void {
  if (!hasMicroServiceToken()) void renewToken({ silent: true, loader: false });
}

/** "ended": the session has expired, and the user has been told. */
export type Renewal = 'renewed' | 'failed' | 'ended';

let running: { record: string; silent: boolean; renewed: Promise<Renewal> } | undefined;

/** Returns whether there is a new token. Failures have been shown. */
export async function generateMicroServiceToken(): Promise<boolean> {
  return (await renewToken()) === 'renewed';
}

/** Requests that are rejected at the same time share one new token. */
export async function renewToken({ silent = false, loader = true }: RenewalOptions = {}): Promise<Renewal> {
  // Nobody can open another record while a change waits for a token, no matter who has asked for it first.
  const handle = loader ? showLoader() : undefined;
  const record = currentRecord();
  if (running?.record !== record || (running.silent && !silent)) {
    const renewed = fetchToken(silent).finally(() => {
      if (running?.renewed === renewed) running = undefined;
    });
    running = { record, silent, renewed };
  }
  const renewal = await running.renewed;
  handle?.close();
  return renewal;
}

async function fetchToken(silent: boolean): Promise<Renewal> {
  if (!isOnline()) return silent ? 'failed' : refuse('', servicefail);
  const user = currentUser();
  const request: TokenRefreshRequest = {
    authToken: user?.get('AuthToken') || identityValue('AuthToken'),
    subscriptionName: getCompanyCode(),
    obapplicantId: user?.get('obApplicantId') || identityValue('ApplicantID'),
    roleDescription: isEmployer() ? 'employer' : 'applicant',
  };
  const record = currentRecord();
  let read = (): Renewal => 'failed';
  let lost = false;
  const send = () =>
    communication.POST({
      url: addressOf('RefreshToken'),
      data: JSON.stringify(request),
      successCallback: (reply: Reply<'RefreshToken'>) => {
        read = () => readReply(normaliseReply(reply), silent);
      },
      errorCallback: (error) => {
        lost = isLost(error);
        if (!silent) read = () => readFailure(error);
      },
    });
  await send();
  if (lost) await send();
  return record === currentRecord() ? read() : 'failed';
}

function readReply({ code, data }: Reply<'RefreshToken'>, silent: boolean): Renewal {
  const user = currentUser();
  if (code === 1 && user && data?.refreshToken) {
    user.set('mServiceJWT', data.refreshToken);
    return 'renewed';
  }
  const reason = data?.errorMessge ?? '';
  const hasEnded = code !== 1 && reason === expiredToken;
  if (hasEnded) endSoon();
  else if (!silent) refuse(code === 1 ? '' : reason);
  return hasEnded ? 'ended' : 'failed';
}

function readFailure({ status }: RequestError): Renewal {
  const title: TitleKey = status === 400 || status === 404 ? 'badRequest' : 'errorTitle';
  const text = status === 404 ? 'Token Service not found, please contact to you HR.' : tokenFetchError;
  return refuse(text, messages.title[title]);
}

function refuse(text: string, title: string = tokenFetchError): Renewal {
  showAlert({ text: translateText(text) }, { title: translateText(title) });
  return 'failed';
}

/** Ends the session when the user closes the alert, or after a few seconds. */
function endSoon(): void {
  const person = currentPerson();
  showSessionExpired();
  setTimeout(() => {
    if (person === currentPerson()) void endSession('expired', expiredToken);
  }, expiryDelay);
}
