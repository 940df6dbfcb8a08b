// Applicants have no login to continue with after a reload, or after a phone has killed the page while its camera was
// open. So their application is saved and restored here.
import { vent } from '../../app/events';
import { isApplicant } from '../../app/person';
import { type MobileRecruitment, sessionVars } from '../../app/session';
import { currentUser, newUser, type UserFields } from '../../app/user';
import { settings } from '../../config/settings';
import { setServerUrl } from '../wire/servers';
import { openSession } from './changeover';
import { chooseRole, ownerKey } from './identity';
import { isLatestLogin } from './latest-login';
import { pageStorage, seal, unseal } from './storage';
import { reloadPage } from './unsent';

interface SavedApplication {
  until: number;
  /** Empty once the session has ended, because others could decrypt the applicant's texts and files with it. */
  contact: string;
  /** The login has been opened since, maybe by somebody else. */
  isLeft?: boolean;
  record: MobileRecruitment;
  user: Partial<UserFields>;
}

const key = 'application';

/** How long the service keeps the session. */
const lifetime = 12 * 3_600_000;
/** How long the service accepts a one-time password. */
const codeLifetime = 10 * 60_000;

/**
 * Phones have no tabs. They may close the page while the applicant reads the code in another app, but later, somebody else
 * may be using the phone.
 */
const continuesUntil = (): number => Date.now() + (settings.webApp ? lifetime : codeLifetime);

document.addEventListener('visibilitychange', () => {
  const saved = document.hidden && !settings.webApp && isApplicant() && readApplication();
  if (saved) store({ ...saved, until: continuesUntil() });
});

const savedFields = ['obApplicantId', 'mobile', 'email', 'countryCode', 'AuthToken', 'mServiceJWT'] as const;

/** `more` is only needed after a reload. */
export function saveApplication(more?: Pick<MobileRecruitment, 'codeSent'>): void {
  const { mRecruitment } = sessionVars;
  const user = currentUser();
  if (!mRecruitment) return;
  const record = { ...mRecruitment, ...more };
  store({
    until: continuesUntil(),
    contact: ownerKey(),
    record,
    user: Object.fromEntries(savedFields.map((field) => [field, user?.get(field)])),
  });
}

const store = (saved: SavedApplication): void => pageStorage().setItem(key, seal(JSON.stringify(saved)));

const readApplication = (): SavedApplication | undefined =>
  JSON.parse(unseal(pageStorage().getItem(key) ?? '') || 'null') ?? undefined;

/** Once the session has ended, only the job is left, and the ID for the login unless there has been another user. */
function savedApplication(): SavedApplication | undefined {
  const saved = readApplication();
  if (!saved) return undefined;
  const isReplaced = !!saved.user.AuthToken && !isLatestLogin(saved.contact);
  if (isReplaced) return onlyJob(saved);
  return saved.until > Date.now() ? saved : onlyJob(saved, saved.record.loginId);
}

function onlyJob({ record, until, isLeft }: SavedApplication, loginId?: string): SavedApplication {
  const { params, config, contactVerified: hasEnded } = record;
  // On a phone, the next person must not read that there is an application.
  const inTab = settings.webApp ? { hasEnded, loginId } : {};
  return {
    until,
    contact: '',
    isLeft: isLeft || record.applied,
    record: { params, config, ...inTab },
    user: {},
  };
}

/** Runs when the login opens. The next person could otherwise go back to the application. */
export function closeSavedApplication(): void {
  const saved = readApplication();
  if (!saved) return;
  const { params, config } = saved.record;
  store({ until: 0, contact: '', isLeft: true, record: { params, config }, user: {} });
}

// Browsers may keep a page in memory, and show it again as it was when the user goes back.
addEventListener('pageshow', ({ persisted }) => {
  if (persisted && isApplicant() && !savedApplication()?.record.contactVerified) reloadPage();
});

export const isCodeValid = (code: MobileRecruitment['codeSent']): code is NonNullable<typeof code> =>
  !!code && code.at + codeLifetime > Date.now();

/** The applicant's screen when the phone killed the page, while the camera or the mail app was open. */
export function savedApplicationScreen(): string | undefined {
  const saved = savedApplication();
  if (!saved) return undefined;
  // What has expired is not only hidden from the next person, but deleted.
  store(saved);
  const { record, isLeft } = saved;
  if (isLeft) return undefined;
  if (record.applied) return 'candidateStageStatus';
  if (record.contactVerified) return 'candidateApplication';
  if (isCodeValid(record.codeSent)) return 'candidateVerification';
  // Later, applicants would have to scan the code again.
  return record.config && 'jobDescription';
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
