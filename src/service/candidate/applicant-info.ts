// The candidate's record: fetched after a login and again on later occasions, kept for the screens, and the
// ground on which the candidate lands.
import { hideMenuItems } from '../../app/menu';
import { sessionVars } from '../../app/session';
import { loadScreens, operate } from '../../app/template-loader';
import { currentUser, newUser } from '../../app/user';
import { registerForPush } from '../phone/push';
import { setKitMode } from '../session/kit-mode';
import { getEventLabelString, tracker } from '../wire/analytics';
import { micro } from '../wire/frames';
import { generateMicroServiceToken, hasMicroServiceToken } from '../wire/token';
import { applyTrainingMenu } from './candidate-menu';
import { type LandingRules, land, loginLanding, refreshLanding } from './landing';
import { candidate, learn, type News } from './record';

/** Sets up the session from the record that a login has fetched, and lands the candidate. */
export function landAfterLogin(news: News, rules = loginLanding): void {
  learn({ isProceedAccepted: false });
  takeUp(news, rules);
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
    { loader: !sessionVars.currentPage, offline: stay, failed: stay },
  );
  const { data } = reply ?? {};
  if (data && Object.keys(data).length) takeUp({ record: data }, refreshLanding);
  else if (reply) stay();
}

/** A start that takes up a stored session has no screen yet: it opens by what is stored. */
function stay(): void {
  applyTrainingMenu();
  if (!sessionVars.currentPage) land(refreshLanding);
}

let readAt = 0;

/** The screen on which somebody lands need not ask again. */
export const wasJustRead = (): boolean => Date.now() - readAt < 3000;

/** For the screens, and for requests that depend on it. */
export function keepRecord(news: News): void {
  readAt = Date.now();
  learn(news);
  const { isGlobalClient, isDynamicForm } = candidate();
  sessionVars.IsGlobalClient = !!isGlobalClient;
  setKitMode(isDynamicForm ? 'configured' : 'fixed');
}

function takeUp(news: News, rules: LandingRules): void {
  const page = sessionVars.currentPage ?? '';
  tracker.event('ACTIVE USER', page, getEventLabelString('Get Applicant info with otp'));
  keepRecord(news);
  const { isTraining, isProceedAccepted, offerStatus } = candidate();
  // Choosing to proceed means to confirm later; the service may not know it yet.
  if (isTraining && isProceedAccepted && !offerStatus) learn({ offerStatus: 'ConfirmLater' });
  land(rules);
  applyTrainingMenu();
  if (!sessionVars.isConnectingOrConnectedToChatSocket) void operate('connectChatSocket');
  registerForPush();
  if (!hasMicroServiceToken()) void generateMicroServiceToken();
}
