// The candidate's record: fetched after a login and again on later occasions, kept for the screens, and the
// ground on which the candidate lands.
import { hideMenuItems } from '../../app/menu';
import { sessionVars } from '../../app/session';
import { callOperation, loadScreens } from '../../app/template-loader';
import { currentUser, newUser } from '../../app/user';
import { registerForPush } from '../phone/push';
import { setKitMode } from '../session/kit-mode';
import { getEventLabelString, tracker } from '../wire/analytics';
import { micro } from '../wire/frames';
import { generateMicroServiceToken, hasMicroServiceToken } from '../wire/token';
import { applyTrainingMenu } from './candidate-menu';
import { type LandingRules, land, loginLanding, refreshLanding } from './landing';
import { type CandidateUpdate, candidate, learn } from './record';

/** Sets up the session from the record that a login has fetched, and lands the candidate. */
export function landAfterLogin(news: CandidateUpdate, rules = loginLanding): void {
  learn({ isProceedAccepted: false });
  applyRecord(news, rules);
}

/**
 * Fetches the record again, and lands the candidate by what has changed. Without an answer everybody stays where they
 * are: a bad line ends no session.
 */
export async function getApplicantInfo(): Promise<void> {
  hideMenuItems('user_profile_h');
  if (!currentUser()) newUser();
  void loadScreens('candidates');
  const reply = await micro(
    'GetApplicantInfoMser',
    { AuthToken: sessionVars.AuthToken ?? '' },
    { loader: !sessionVars.currentPage, offline: stayOnScreen, failed: stayOnScreen },
  );
  const { data } = reply ?? {};
  if (data && Object.keys(data).length) applyRecord({ record: data }, refreshLanding);
  else if (reply) stayOnScreen();
}

/** A start that takes up a stored session has no screen yet: it opens by what is stored. */
function stayOnScreen(): void {
  applyTrainingMenu();
  if (!sessionVars.currentPage) land(refreshLanding);
}

let readAt = 0;

/** The screen on which somebody lands need not ask again. */
export const wasJustFetched = (): boolean => Date.now() - readAt < 3000;

/** For the screens, and for requests that depend on it. */
export function storeRecord(news: CandidateUpdate): void {
  readAt = Date.now();
  learn(news);
  const { isGlobalClient, isDynamicForm } = candidate();
  sessionVars.IsGlobalClient = !!isGlobalClient;
  setKitMode(isDynamicForm ? 'configured' : 'fixed');
}

function applyRecord(news: CandidateUpdate, rules: LandingRules): void {
  const page = sessionVars.currentPage ?? '';
  tracker.event('ACTIVE USER', page, getEventLabelString('Get Applicant info with otp'));
  storeRecord(news);
  const { isTraining, isProceedAccepted, offerStatus } = candidate();
  // Choosing to proceed means to confirm later; the service may not know it yet.
  if (isTraining && isProceedAccepted && !offerStatus) learn({ offerStatus: 'ConfirmLater' });
  land(rules);
  applyTrainingMenu();
  if (!sessionVars.isConnectingOrConnectedToChatSocket) void callOperation('connectChatSocket');
  registerForPush();
  if (!hasMicroServiceToken()) void generateMicroServiceToken();
}
