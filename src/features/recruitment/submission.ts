// Submitting the application, which is only possible once. If the reply is lost, or the page was closed before it, a newly
// completed stage shows that the application has arrived.
import { askConfirmation } from '../../app/notices';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { isYes } from '../../lib/flags';
import { type CallOptions, inBackground } from '../../service/wire/frames';
import { recruitmentCall } from '../../service/wire/recruitment';
import { findLogin } from './own-login';
import { rememberApplied, savedProgress } from './saved-progress';

/** Some services may refuse to show any stages before the application has arrived. */
export async function countCompletedStages(options: CallOptions): Promise<number | undefined> {
  let isRefused = false;
  const refused = () => {
    isRefused = true;
  };
  const reply = await recruitmentCall('ApplicationStageStatus', {}, { ...options, refused });
  const stages = reply?.data?.applicationStageDetails ?? [];
  return reply || isRefused ? stages.filter((stage) => isYes(stage?.status)).length : undefined;
}

/** Whether the application was submitted without a reply, now or before a reload. */
export const isSubmitted = (): boolean => !!savedProgress().submitted;

/** For a submission without a reply. Undefined if it cannot be found out. */
export async function hasArrived(options: CallOptions): Promise<boolean | undefined> {
  const stages = await countCompletedStages(options);
  const { stagesBefore } = savedProgress().submitted ?? {};
  if (stages === undefined || stagesBefore === undefined) return undefined;
  return stages > stagesBefore;
}

/** Applicants may close the page at any time, and the ID for the login is known only to this session. */
export function completeApplication(): void {
  rememberApplied();
  void findLogin(inBackground);
}

/**
 * For when it cannot be found out. Some services also complete a stage when the details are saved, or refuse a second
 * application without saying so.
 */
export function askWhetherApplied(no?: () => void, reason = ''): void {
  const hint = translateText('If so, you can see the status of your application.');
  askConfirmation({
    title: translateText('Have you already applied for this job?'),
    message: [reason, hint].filter(Boolean).join('\n'),
    callBack: () => {
      completeApplication();
      showStatus();
    },
    closePopup: no,
  });
}

export function showStatus(): void {
  sessionVars.fromPage = 'acknowledgement';
  navigate('candidateStageStatus', { replace: true });
}
