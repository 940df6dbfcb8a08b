// Fetches the candidate's record after a login and later in the session, stores it for the screens, and opens the
// screen that matches it.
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

/** Sets up the session from the record that a login has fetched, and opens the candidate's first screen. */
export function landAfterLogin(update: CandidateUpdate, rules = loginLanding): void {
  learn({ isProceedAccepted: false });
  applyRecord(update, rules);
}

/** Fetches the record again, and changes the screen if the record calls for it. A failed request changes nothing. */
export async function getApplicantInfo(): Promise<void> {
  hideMenuItems('user_profile_h');
  if (!currentUser()) newUser();
  void loadScreens('candidate');
  const reply = await micro(
    'GetApplicantInfoMser',
    { AuthToken: sessionVars.AuthToken ?? '' },
    { loader: !sessionVars.currentPage, offline: stayOnScreen, failed: stayOnScreen },
  );
  const { data } = reply ?? {};
  if (data && Object.keys(data).length) applyRecord({ record: data }, refreshLanding);
  else if (reply) stayOnScreen();
}

/** When a stored session is restored there is no screen yet: the stored record decides which one opens. */
function stayOnScreen(): void {
  applyTrainingMenu();
  if (!sessionVars.currentPage) land(refreshLanding);
}

let fetchedAt = 0;

/** Lets the first screen after a login skip its own request. */
export const wasJustFetched = (): boolean => Date.now() - fetchedAt < 3000;

export function storeRecord(update: CandidateUpdate): void {
  fetchedAt = Date.now();
  learn(update);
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
  applyTrainingMenu();
  if (!sessionVars.isConnectingOrConnectedToChatSocket) void callOperation('connectChatSocket');
  registerForPush();
  if (!hasMicroServiceToken()) void generateMicroServiceToken();
}
