// Applicants have no login to continue with after a reload, or after a phone has killed the page while its camera was
// open. So their application is saved and restored here.
import { vent } from '../../app/events';
import { isApplicant } from '../../app/person';
import { type MobileRecruitment, sessionVars } from '../../app/session';
import { currentUser, newUser, type UserFields } from '../../app/user';
import { setServerUrl } from '../wire/servers';
import { openSession } from './changeover';
import { chooseRole, ownerKey } from './identity';
import { isLatestLogin } from './saved-data';
import { pageStorage, seal, unseal } from './storage';
import { reloadPage } from './unsent';

interface SavedApplication {
  until: number;
  contact: string;
  record: MobileRecruitment;
  user: Partial<UserFields>;
}

const key = 'application';

/** How long the service keeps the session. */
const lifetime = 12 * 3_600_000;

const savedFields = ['obApplicantId', 'mobile', 'email', 'countryCode', 'AuthToken', 'mServiceJWT'] as const;

/** `more` is only needed after a reload. */
export function saveApplication(more?: Pick<MobileRecruitment, 'codeSent'>): void {
  const { mRecruitment } = sessionVars;
  const user = currentUser();
  if (!mRecruitment) return;
  const record = { ...mRecruitment, ...more };
  store({
    until: Date.now() + lifetime,
    contact: ownerKey(),
    record,
    user: Object.fromEntries(savedFields.map((field) => [field, user?.get(field)])),
  });
}

const store = (saved: SavedApplication): void => pageStorage().setItem(key, seal(JSON.stringify(saved)));

/** Once the session has ended, only the job is left, and the ID for the login unless there has been another user. */
function savedApplication(): SavedApplication | undefined {
  const stored = unseal(pageStorage().getItem(key) ?? '');
  if (!stored) return undefined;
  const saved: SavedApplication = JSON.parse(stored);
  const isReplaced = !!saved.user.AuthToken && !isLatestLogin(saved.contact);
  if (isReplaced) return onlyJob(saved);
  return saved.until > Date.now() ? saved : onlyJob(saved, saved.record.loginId);
}

function onlyJob(saved: SavedApplication, loginId?: string): SavedApplication {
  const { params, config, contactVerified: hasEnded } = saved.record;
  return { ...saved, record: { params, config, hasEnded, loginId }, user: {} };
}

/** Runs when the login opens. The next person could otherwise go back to the application. */
export function closeSavedApplication(): void {
  const saved = savedApplication();
  if (saved?.record.contactVerified || saved?.record.loginId) store(onlyJob(saved));
}

// Browsers may keep a page in memory, and show it again as it was when the user goes back.
addEventListener('pageshow', ({ persisted }) => {
  if (persisted && isApplicant() && !savedApplication()?.record.contactVerified) reloadPage();
});

/** How long the service accepts a one-time password. */
const codeLifetime = 10 * 60_000;

export const isCodeValid = (code: MobileRecruitment['codeSent']): code is NonNullable<typeof code> =>
  !!code && code.at + codeLifetime > Date.now();

/** The applicant's screen when the phone killed the page, while the camera or the mail app was open. */
export function savedApplicationScreen(): string | undefined {
  const { contactVerified, codeSent, applied } = savedApplication()?.record ?? {};
  if (applied) return 'candidateStageStatus';
  if (contactVerified) return 'candidateApplication';
  return isCodeValid(codeSent) ? 'candidateVerification' : undefined;
}

/** False if there is no saved application. */
export function restoreApplication(): boolean {
  const saved = savedApplication();
  if (!saved) return false;
  const { record, user } = saved;
  sessionVars.mRecruitment = record;
  sessionVars.SubscriptionName = record.params.subscriptionName;
  chooseRole('candidate');
  setServerUrl();
  newUser().set(user);
  if (user.AuthToken) openApplicantSession();
  return true;
}

/** Runs once the service has created a candidate for the applicant, with a session of their own. */
export function openApplicantSession(): void {
  const user = currentUser();
  openSession('candidate', {
    SubscriptionName: sessionVars.mRecruitment?.params.subscriptionName,
    ApplicantId: user?.get('obApplicantId'),
    AuthToken: user?.get('AuthToken'),
  });
}

function forgetApplication(): void {
  pageStorage().removeItem(key);
}

vent.on('session:reset', forgetApplication);
