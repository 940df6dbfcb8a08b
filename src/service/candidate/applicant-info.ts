// The candidate's record: fetched after a login and again on later occasions, kept for the screens, and the
// ground on which the candidate lands.
import { hideMenuItems } from '../../app/menu';
import { sessionVars } from '../../app/session';
import { loadScreens, operate } from '../../app/template-loader';
import { currentUser, newUser } from '../../app/user';
import { settings } from '../../config/settings';
import type { ApplicantInfo } from '../../contracts/session';
import { registerForPush } from '../phone/push';
import { setKitMode } from '../session/kit-mode';
import { decryptLocalStorage, encryptLocalStorage } from '../session/storage';
import { getEventLabelString, tracker } from '../wire/analytics';
import { micro } from '../wire/frames';
import { generateMicroServiceToken, hasMicroServiceToken } from '../wire/token';
import { applyTrainingMenu, applyUserToMenu } from './candidate-menu';
import { type LandingRules, land, loginLanding, refreshLanding } from './landing';
import { storedFlag } from './offer-status';
import { fillWelcome } from './welcome';

interface StoredValue {
  key: string;
  field: keyof ApplicantInfo;
  /** "when filled": a record without the value leaves the earlier one. */
  rule: 'always' | 'when filled';
  /** What "always" writes for a missing value. */
  missing?: 'false';
}

const storedValues: readonly StoredValue[] = [
  { key: 'ApplicationStageStatus', field: 'applicationStageStatus', rule: 'always' },
  { key: 'OfferStatus', field: 'offerStatus', rule: 'always' },
  { key: 'name', field: 'candidateFirstName', rule: 'when filled' },
  { key: 'lname', field: 'candidateLastName', rule: 'when filled' },
  { key: 'Designation', field: 'designation', rule: 'when filled' },
  { key: 'joiningDate', field: 'dateOfJoining', rule: 'when filled' },
  { key: 'IsTraining', field: 'isTraining', rule: 'always', missing: 'false' },
  { key: 'IsSalaryBreakupVisible', field: 'isSalaryBreakupVisible', rule: 'when filled' },
  { key: 'IsUploadAvailable', field: 'isUploadAvailable', rule: 'when filled' },
  { key: 'IsStagingFlag', field: 'isStagingFlag', rule: 'always', missing: 'false' },
  { key: 'StageID', field: 'stageId', rule: 'when filled' },
  { key: 'IsOCREnabled', field: 'isOCREnabled', rule: 'always', missing: 'false' },
];

const isFilled = (value: unknown): boolean => value === false || !!value;

export function storeApplicantInfo(record: ApplicantInfo): void {
  for (const { key, field, rule, missing = '' } of storedValues) {
    const value = record[field];
    if (isFilled(value)) encryptLocalStorage(key, String(value));
    else if (rule === 'always') encryptLocalStorage(key, missing);
  }
  if (settings.disablePreSoftPost) encryptLocalStorage('IsStagingFlag', 'false');
}

/** Sets up the session from the record that a login has fetched, and lands the candidate. */
export function landAfterLogin(record: ApplicantInfo, rules = loginLanding): void {
  sessionVars.AcceptNow = true;
  encryptLocalStorage('isProceedAccepted', 'false');
  takeUp(record, rules);
}

/**
 * Fetches the record again, and lands the candidate by what has changed. Without an answer everybody stays where they
 * are: a bad line ends no session.
 */
export async function getApplicantInfo(): Promise<void> {
  hideMenuItems('user_profile_h');
  sessionVars.AcceptNow = true;
  if (!currentUser()) newUser();
  void loadScreens('candidates');
  const reply = await micro(
    'GetApplicantInfoMser',
    { AuthToken: sessionVars.AuthToken ?? '' },
    { loader: !sessionVars.currentPage, offline: stay, failed: stay },
  );
  const { data } = reply ?? {};
  if (data && Object.keys(data).length) takeUp(withChosenDelay(data), refreshLanding);
  else if (reply) stay();
}

/** A start that takes up a stored session has no screen yet: it opens by what is stored. */
function stay(): void {
  applyTrainingMenu();
  if (sessionVars.currentPage) return;
  const known = {
    offerStatus: decryptLocalStorage('OfferStatus') ?? '',
    isStagingFlag: storedFlag('IsStagingFlag'),
    applicationStageStatus: decryptLocalStorage('ApplicationStageStatus') ?? '',
  };
  land(refreshLanding, known);
}

/** In the training workflow, choosing to proceed means to confirm later; the service may not know it yet. */
function withChosenDelay(record: ApplicantInfo): ApplicantInfo {
  const decided = ['Accepted', 'Rejected', 'Discussed'].includes(record.offerStatus ?? '');
  const delayed = !decided && record.isTraining && decryptLocalStorage('isProceedAccepted') === 'true';
  return delayed ? { ...record, offerStatus: 'ConfirmLater' } : record;
}

let readAt = 0;

/** The screen on which somebody lands need not ask again. */
export const wasJustRead = (): boolean => Date.now() - readAt < 3000;

/** For the screens, and for requests that depend on it. */
export function keepRecord(record: ApplicantInfo): void {
  readAt = Date.now();
  storeApplicantInfo(record);
  sessionVars.IsGlobalClient = !!record.isGlobalClient;
  sessionVars.userLogout = false;
  setKitMode(record.isDynamicForm ? 'configured' : 'fixed');
  (currentUser() ?? newUser()).set({ ...record });
  applyUserToMenu();
  // A screen that the landing opens draws the greeting itself; one that stays does not.
  fillWelcome();
}

function takeUp(record: ApplicantInfo, rules: LandingRules): void {
  const page = sessionVars.currentPage ?? '';
  tracker.event('ACTIVE USER', page, getEventLabelString('Get Applicant info with otp'));
  keepRecord(record);
  land(rules, record);
  applyTrainingMenu();
  if (!sessionVars.isConnectingOrConnectedToChatSocket) void operate('connectChatSocket');
  registerForPush();
  if (!hasMicroServiceToken()) void generateMicroServiceToken();
}
