// Rules for pages where the back button does more than step back. `pages.ts` assigns them.
import { App } from '../app/app';
import { askConfirmation } from '../app/notices';
import { isApplicant, isEmployer } from '../app/person';
import { navigate } from '../app/router';
import { sessionVars } from '../app/session';
import { translateText } from '../app/translation';
import { messages } from '../config/messages';
import { device } from '../device/device';
import { candidate } from '../service/candidate/record';
import { askToLogOut } from '../service/session/logout';
import { homeFragment } from './menu-gates';

/** `above` is the fragment of the page above. */
export type BackRule = (above: string) => void;

/** On the first screen, there is nothing to go back to. */
export const stepBack: BackRule = (above) => {
  const router = App.routers.mainRouter;
  if (router?.canGoBack) router.back();
  else navigate(above, { replace: true });
};

export const goTo =
  (fragment: string): BackRule =>
  () =>
    navigate(fragment);

/** Browsers cannot minimise the app. */
export const minimise: BackRule = (above) => (device.minimise ? device.minimise() : stepBack(above));

export const askExit = (): void => {
  askConfirmation({ title: translateText(messages.title.sureExit), callBack: () => device.exit?.() });
};

/** The confirmation reminds candidates of an open decision. */
export const askLogout = (): void => {
  const titles: Record<string, string> = {
    ConfirmLater: messages.title.logoutConfirmation_without_tdoj_update,
    Accepted: messages.title.logoutConfirmation,
  };
  const hasOffer =
    sessionVars.currentPage !== 'candidateStageStatusLayout' && candidate().stage !== 'sourcing';
  const status = isEmployer() || !hasOffer ? 'Accepted' : candidate().offerStatus;
  const title = titles[status] ?? messages.title.logoutConfirmation_without_offer_accept;
  askToLogOut(title);
};

export const leaveDashboard: BackRule = (above) => {
  const { offerStatus } = candidate();
  if (offerStatus === 'Accepted') askExit();
  else if (offerStatus === '') stepBack(above);
};

export const leaveChat: BackRule = (above) => {
  const chat = App.pages.chatLayout as { leaveCall?(): boolean } | undefined;
  if (!chat?.leaveCall?.()) stepBack(above);
};

/** Candidates who have to submit documents first do not have a dashboard yet. */
export const leaveDocuments: BackRule = (above) => {
  if (isEmployer()) return navigate('candidateProfile');
  const { isStagingFlag, stage, offerStatus } = candidate();
  const documentsFirst =
    isStagingFlag && !!stage && stage !== 'checklistpostonboarding' && offerStatus !== 'Accepted';
  if (documentsFirst) minimise(above);
  else navigate(homeFragment() ?? 'dashboard');
};

/** Until the offer can be accepted, candidates in the training workflow have no other page. iPhones cannot minimise. */
export const mayLeaveDocuments = (): boolean => {
  const { isTraining, stage } = candidate();
  return device.kind !== 'iOS' || isEmployer() || !isTraining || !['sourcing', 'onboarding'].includes(stage);
};

export const leaveCandidateForm: BackRule = () => {
  if (!sessionVars.unSavedCandidate) return navigate('addCandidateOptions');
  askConfirmation({
    title: translateText(messages.title.alert),
    message: translateText(messages.subject.dirtyFlag),
    callBack: () => {
      sessionVars.unSavedCandidate = false;
      navigate('addCandidateOptions');
    },
  });
};

export const leaveStageStatus: BackRule = () => {
  if (sessionVars.fromPage === 'dashboard') navigate('dashboard');
  else if (isApplicant()) navigate('user_login', { replace: true });
  else askLogout();
};
