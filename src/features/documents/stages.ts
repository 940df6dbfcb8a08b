// The stages of companies that ask for documents in several steps, and the menu items that are disabled meanwhile.
import { changeMenu } from '../../app/menu';
import { isEmployer } from '../../app/person';
import { settings } from '../../config/settings';
import { getApplicantInfo } from '../../service/candidate/applicant-info';
import { candidate } from '../../service/candidate/record';

interface Stage {
  /** Starts at 1 and also counts stages without a name. */
  position: number;
  label: string;
}

/** Empty if there is only one stage. */
export function stages(): readonly Stage[] {
  const { checkListStage, isStagingFlag } = candidate();
  const rows = checkListStage ?? [];
  if (rows.length < 2 || !isStagingFlag) return [];
  return rows.flatMap((row, index) =>
    Object.keys(row).length ? [{ position: index + 1, label: row.checkListStage }] : [],
  );
}

export const currentStage = (): number =>
  ['sourcing', 'onboarding', 'checklistpostonboarding'].indexOf(candidate().stage);

/** Disables the menu's other items until the documents are submitted. */
export function greyMenu(): void {
  if (isEmployer()) return;
  if (settings.webApp || candidate().isStagingFlag) changeMenu({ greyStaging: greysMenuOnDocuments });
}

/** While the documents are open. Home has a rule of its own. */
function greysMenuOnDocuments(): boolean {
  const { stage, isTraining, offerStatus } = candidate();
  const isUnconfirmed =
    isTraining && offerStatus === 'ConfirmLater' && !['', 'checklistpostonboarding'].includes(stage);
  return stage === 'sourcing' || (isUnconfirmed && !settings.webApp);
}

/** These candidates can accept once they have sent all documents. */
export function isOfferWaiting(): boolean {
  const { isTraining, isStagingFlag, stage, offerStatus } = candidate();
  return isTraining && isStagingFlag && stage === 'onboarding' && offerStatus !== 'Accepted';
}

/** For candidates who had to submit documents before they could accept. */
export function canAcceptOffer(): boolean {
  const { isProceedAccepted, stage } = candidate();
  return !!isProceedAccepted && stage !== 'onboarding';
}

/** HR may have moved a training candidate to the next stage since the login. */
export function refreshWaitingApplicant(): void {
  const { isTraining, isStagingFlag, stageId, offerStatus } = candidate();
  const isWaiting = ['110 ', '250 ConfirmLater'].includes(`${stageId} ${offerStatus}`);
  if (isTraining && isStagingFlag && isWaiting) void getApplicantInfo();
}
