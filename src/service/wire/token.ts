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
  /** The user need not wait for the token if nothing depends on it but a request that can be cancelled. */
  isCancellable?: boolean;
}

/** Fetches a token that nobody waits for yet. If this fails, the first request that needs one asks again. */
export function prepareToken(): void {
  if (!hasMicroServiceToken()) void renewToken({ silent: true, loader: false });
}

/** "ended": the session has expired and the user has been told, or the user has cancelled. */
export type Renewal = 'renewed' | 'failed' | 'ended';

interface Outcome {
  renewal: Renewal;
  /** Why it failed, until the user has been told. */
  failure?: { title: string; text: string };
}

let running: { record: string; outcome: Promise<Outcome> } | undefined;

/** Returns whether there is a new token. Failures have been shown. */
export async function generateMicroServiceToken(): Promise<boolean> {
  return (await renewToken()) === 'renewed';
}

/** Requests that are rejected at the same time share one new token. */
export async function renewToken({
  silent = false,
  loader = true,
  isCancellable = false,
}: RenewalOptions = {}): Promise<Renewal> {
  let cancel = () => {};
  const cancelled = new Promise<Outcome>((resolve) => {
    cancel = () => resolve({ renewal: 'ended' });
  });
  // Nobody can open another record while a change waits for a token, no matter who has asked for it first.
  const handle = loader ? showLoader(isCancellable ? cancel : undefined) : undefined;
  const record = currentRecord();
  if (running?.record !== record) {
    const outcome = fetchToken().finally(() => {
      if (running?.outcome === outcome) running = undefined;
    });
    running = { record, outcome };
  }
  const outcome = await Promise.race([running.outcome, cancelled]);
  handle?.close();
  const { renewal, failure } = outcome;
  if (failure && !silent) {
    delete outcome.failure;
    showAlert({ text: translateText(failure.text) }, { title: translateText(failure.title) });
  }
  return renewal;
}

async function fetchToken(): Promise<Outcome> {
  if (!isOnline()) return failed('', servicefail);
  const user = currentUser();
  const request: TokenRefreshRequest = {
    authToken: user?.get('AuthToken') || identityValue('AuthToken'),
    subscriptionName: getCompanyCode(),
    obapplicantId: user?.get('obApplicantId') || identityValue('ApplicantID'),
    roleDescription: isEmployer() ? 'employer' : 'applicant',
  };
  const record = currentRecord();
  let read = (): Outcome => ({ renewal: 'failed' });
  let lost = false;
  const send = () =>
    communication.POST({
      url: addressOf('RefreshToken'),
      data: JSON.stringify(request),
      successCallback: (reply: Reply<'RefreshToken'>) => {
        read = () => readReply(normaliseReply(reply));
      },
      errorCallback: (error) => {
        lost = isLost(error);
        read = () => readFailure(error);
      },
    });
  await send();
  if (lost) await send();
  return record === currentRecord() ? read() : { renewal: 'failed' };
}

function readReply({ code, data }: Reply<'RefreshToken'>): Outcome {
  const user = currentUser();
  if (code === 1 && user && data?.refreshToken) {
    user.set('mServiceJWT', data.refreshToken);
    return { renewal: 'renewed' };
  }
  const reason = data?.errorMessge ?? '';
  if (code === 1 || reason !== expiredToken) return failed(code === 1 ? '' : reason);
  endSoon();
  return { renewal: 'ended' };
}

function readFailure({ status }: RequestError): Outcome {
  const title: TitleKey = status === 400 || status === 404 ? 'badRequest' : 'errorTitle';
  const text = status === 404 ? 'Token Service not found, please contact to you HR.' : tokenFetchError;
  return failed(text, messages.title[title]);
}

const failed = (text: string, title: string = tokenFetchError): Outcome => ({
  renewal: 'failed',
  failure: { title, text },
});

/** Ends the session when the user closes the alert, or after a few seconds. */
function endSoon(): void {
  const person = currentPerson();
  showSessionExpired();
  setTimeout(() => {
    if (person === currentPerson()) void endSession('expired', expiredToken);
  }, expiryDelay);
}
