// Fetches the candidate's record after a login and later in the session, stores it for the screens, and opens the
// screen that matches it.
import { showAlert } from '../../app/notices';
import { currentPerson } from '../../app/person';
import { sessionVars } from '../../app/session';
import { callOperation, loadScreens } from '../../app/template-loader';
import { currentUser, newUser } from '../../app/user';
import { startStopwatch } from '../../lib/stopwatch';
import { registerForPush } from '../phone/push';
import { setKitMode } from '../session/kit-mode';
import { logoutUser, showLogin } from '../session/logout';
import { getEventLabelString, tracker } from '../wire/analytics';
import { withoutAlerts } from '../wire/frames';
import { prepareToken } from '../wire/token';
import { type LandingRules, land, loginLanding, refreshLanding } from './landing';
import { type CandidateUpdate, candidate, learn } from './record';
import { requestRecord } from './record-request';

/** Sets up the session from the record that a login has fetched, and opens the candidate's first screen. */
export function landAfterLogin(update: CandidateUpdate, rules = loginLanding): void {
  learn({ isProceedAccepted: false });
  applyRecord(update, rules);
}

/**
 * Fetches the record again, and changes the screen if the record calls for it. Without a new record nothing changes,
 * but a restored session, which has no screen yet, gets the one that matches the stored record.
 */
export async function getApplicantInfo(): Promise<void> {
  if (!currentUser()) newUser();
  void loadScreens('candidate');
  const person = currentPerson();
  const record = await requestRecord({ ...withoutAlerts, loader: !sessionVars.currentPage });
  if (person !== currentPerson()) return;
  const isStarting = !sessionVars.currentPage;
  if (record && Object.keys(record).length) applyRecord({ record }, refreshLanding);
  else {
    // Not stored by earlier versions.
    if (isStarting && candidate().isDynamicForm !== undefined) applyCompanySettings();
    if (isStarting) land(refreshLanding);
  }
  if (candidate().offerStatus !== 'Rejected') return;
  if (isStarting) showLogin();
  refuseRejected();
}

const leave = () => void logoutUser();

/** Rejected offers end the session, no matter where and when they were rejected. */
export function refuseRejected(): void {
  showAlert('RejectedOffer', { callBack: leave });
}

let sinceFetched = () => Number.POSITIVE_INFINITY;

/** Lets the first screen after a login skip its own request. */
export const wasJustFetched = (): boolean => sinceFetched() < 3000;

export function storeRecord(update: CandidateUpdate): void {
  sinceFetched = startStopwatch();
  learn(update);
  applyCompanySettings();
  // Here, because a phone that has started without a connection gets its first record later.
  if (!sessionVars.isConnectingOrConnectedToChatSocket) void callOperation('connectChatSocket');
}

function applyCompanySettings(): void {
  const { isGlobalClient, isDynamicForm } = candidate();
  sessionVars.IsGlobalClient = !!isGlobalClient;
  setKitMode(isDynamicForm ? 'configured' : 'fixed');
}

function applyRecord(update: CandidateUpdate, rules: LandingRules): void {
  const page = sessionVars.currentPage ?? '';
  tracker.event('ACTIVE USER', page, getEventLabelString('Get Applicant info with otp'));
  storeRecord(update);
  const { isTraining, isProceedAccepted, offerStatus } = candidate();
  // Choosing to proceed means "confirm later", which the service may not know yet.
  if (isTraining && isProceedAccepted && !offerStatus) learn({ offerStatus: 'ConfirmLater' });
  land(rules);
  registerForPush();
  prepareToken();
}
