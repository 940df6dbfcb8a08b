// Documents that are asked for in stages: where the candidate stands, and what waits until they are in.
import { changeMenu } from '../../app/menu';
import { settings } from '../../config/settings';
import { getApplicantInfo } from '../../service/candidate/applicant-info';
import { candidate } from '../../service/candidate/record';
import { isEmployer } from '../../service/session/identity';

interface Stage {
  /** Counted from 1, over those without a name too. */
  position: number;
  label: string;
}

/** None for a single stage. */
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

/** While documents come first, the menu's other items wait. */
export function greyMenu(): void {
  if (isEmployer()) return;
  const { stage, isStagingFlag, isTraining, offerStatus } = candidate();
  if (settings.webApp) return changeMenu({ greyStaging: stage === 'sourcing' });
  if (!isStagingFlag) return;
  const isUnconfirmed =
    isTraining && offerStatus === 'ConfirmLater' && !['', 'checklistpostonboarding'].includes(stage);
  changeMenu({ greyStaging: isUnconfirmed || stage === 'sourcing' });
}

/** A training candidate between two stages may have been moved on since the login. */
export function refreshWaitingApplicant(): void {
  const { isTraining, isStagingFlag, stageId, offerStatus } = candidate();
  const isWaiting = ['110 ', '250 ConfirmLater'].includes(`${stageId} ${offerStatus}`);
  if (isTraining && isStagingFlag && isWaiting) void getApplicantInfo();
}
