// Documents that are asked for in stages: where the candidate stands, and what waits until they are in.
import { changeMenu } from '../../app/menu';
import { currentUser } from '../../app/user';
import { settings } from '../../config/settings';
import { getApplicantInfo } from '../../service/candidate/applicant-info';
import { storedFlag } from '../../service/candidate/offer-status';
import { isEmployer } from '../../service/session/identity';
import { decryptLocalStorage } from '../../service/session/storage';

const stored = (key: string): string => (decryptLocalStorage(key) ?? '').toLowerCase();

export const stageId = (): string => decryptLocalStorage('StageID') ?? '';

interface Stage {
  /** Counted from 1, over those without a name too. */
  position: number;
  label: string;
}

/** None for a single stage. */
export function stages(): readonly Stage[] {
  const rows = currentUser()?.get('checkListStage') ?? [];
  if (rows.length < 2 || !storedFlag('IsStagingFlag')) return [];
  return rows.flatMap((row, index) =>
    Object.keys(row).length ? [{ position: index + 1, label: row.checkListStage }] : [],
  );
}

export function currentStage(): number {
  const status = currentUser()?.get('applicationStageStatus')?.toLowerCase() ?? '';
  return ['sourcing', 'onboarding', 'checklistpostonboarding'].indexOf(status);
}

/** While documents come first, the menu's other items wait. */
export function greyMenu(): void {
  if (isEmployer()) return;
  const stage = stored('ApplicationStageStatus');
  if (settings.webApp) return changeMenu({ greyStaging: stage === 'sourcing' });
  if (!storedFlag('IsStagingFlag')) return;
  const unconfirmed =
    storedFlag('IsTraining') &&
    stored('OfferStatus') === 'confirmlater' &&
    stage !== '' &&
    stage !== 'checklistpostonboarding';
  changeMenu({ greyStaging: unconfirmed || stage === 'sourcing' });
}

/** A training candidate between two stages may have been moved on since the login. */
export function refreshWaitingApplicant(): void {
  if (!storedFlag('IsTraining') || !storedFlag('IsStagingFlag')) return;
  const offer = decryptLocalStorage('OfferStatus')?.toLowerCase();
  const waits: Record<string, string> = { '110': '', '250': 'confirmlater' };
  if (waits[stageId()] === offer && offer !== undefined) void getApplicantInfo();
}
