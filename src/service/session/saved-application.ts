// Who applies for a job has no login to come back with. What is known of an applicant is kept beside the memory: a
// phone may end the page while its camera is in front, and a browser's page can be loaded again.
import { vent } from '../../app/events';
import { type MobileRecruitment, sessionVars } from '../../app/session';
import { currentUser, newUser, type UserFields } from '../../app/user';
import { setServerUrl } from '../wire/servers';
import { openSession } from './changeover';
import { encryptLocalStorage, pageStorage, seal, unseal } from './storage';

interface SavedApplication {
  until: number;
  record: MobileRecruitment;
  user: Partial<UserFields>;
}

const key = 'application';

/** As long as the service knows the session. */
const life = 12 * 3_600_000;

const known = ['obApplicantId', 'mobile', 'email', 'countryCode', 'AuthToken', 'mServiceJWT'] as const;

/** `more` is of use only when the page has ended. */
export function saveApplication(more?: Pick<MobileRecruitment, 'codeSent'>): void {
  const { mRecruitment } = sessionVars;
  const user = currentUser();
  if (!mRecruitment || !user) return;
  const record = { ...mRecruitment, ...more };
  const kept: SavedApplication = {
    until: Date.now() + life,
    record,
    user: Object.fromEntries(known.map((field) => [field, user.get(field)])),
  };
  pageStorage().setItem(key, seal(JSON.stringify(kept)));
}

function savedApplication(): SavedApplication | undefined {
  const stored = pageStorage().getItem(key);
  const kept: SavedApplication | undefined = stored ? JSON.parse(unseal(stored) || '{}') : undefined;
  return kept && kept.until > Date.now() ? kept : undefined;
}

/** Good for as long as the service takes the code. */
const codeLife = 10 * 60_000;

export const isCodeValid = (code: MobileRecruitment['codeSent']): code is NonNullable<typeof code> =>
  !!code && code.at + codeLife > Date.now();

/** The screen that an applicant was on when a phone ended the page: for its camera, or to look a code up. */
export function savedApplicationScreen(): string | undefined {
  const { contactVerified, codeSent, applied } = savedApplication()?.record ?? {};
  if (applied) return 'candidateStageStatus';
  if (contactVerified) return 'candidateApplication';
  return isCodeValid(codeSent) ? 'candidateVerification' : undefined;
}

/** After the page was ended. False when there is no application to go on with. */
export function restoreApplication(): boolean {
  const kept = savedApplication();
  if (!kept) return false;
  const { record, user } = kept;
  sessionVars.mRecruitment = record;
  sessionVars.SubscriptionName = record.params.subscriptionName;
  encryptLocalStorage('userrole', 'candidate');
  setServerUrl();
  newUser().set(user);
  if (user.AuthToken) openApplicantSession();
  return true;
}

/** The service has made a candidate of the applicant, who is known by a session from here on. */
export function openApplicantSession(): void {
  const user = currentUser();
  openSession({
    SubscriptionName: sessionVars.mRecruitment?.params.subscriptionName,
    ApplicantId: user?.get('obApplicantId'),
    AuthToken: user?.get('AuthToken'),
    candidateLogin: true,
  });
  encryptLocalStorage('ApplicantID', user?.get('obApplicantId'));
}

function forgetApplication(): void {
  pageStorage().removeItem(key);
}

vent.on('session:reset', forgetApplication);
