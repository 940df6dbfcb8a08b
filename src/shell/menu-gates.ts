// Rules that decide who sees a menu item, and whether a candidate may open it.
import { menuState } from '../app/menu';
import { isEmployer } from '../app/person';
import { sessionVars } from '../app/session';
import { settings } from '../config/settings';
import { candidate } from '../service/candidate/record';
import { isClientBank } from '../service/session/identity';

export const isCandidate = (): boolean => !isEmployer();

/** In the training workflow, joining details replace My Profile. */
export const isTrainee = (): boolean => isCandidate() && candidate().isTraining;
export const hasProfile = (): boolean => isCandidate() && !candidate().isTraining;

/** HR users whose details cannot be loaded, see `features/login/employer.ts`, get no "Home". */
export const hasHome = (): boolean => isCandidate() || sessionVars.SignUpID !== undefined;

/** The client bank collects documents in another system. */
export const collectsDocuments = (): boolean =>
  isCandidate() &&
  !isClientBank() &&
  !settings.tarvBuild &&
  !menuState.hasNoChecklist &&
  candidate().isUploadAvailable !== false;

/** Why the item is blocked. "silent" shows no message. */
export type Refusal = 'offerFirst' | 'noUpload' | 'silent' | undefined;

export function homeFragment(): string | undefined {
  if (isEmployer()) return 'employerDashboard';
  const { offerStatus } = candidate();
  if (offerStatus === 'Accepted') return 'dashboard';
  return offerStatus === 'Rejected' ? undefined : 'home';
}

export function decisionGate(): Refusal {
  return ['', 'ConfirmLater'].includes(candidate().offerStatus) ? 'offerFirst' : undefined;
}

export function acceptanceGate(): Refusal {
  return candidate().offerStatus === 'Accepted' ? undefined : 'offerFirst';
}

export function salaryGate(): Refusal {
  return candidate().isSalaryBreakupVisible ? undefined : 'silent';
}

/**
 * Candidates in the staging workflow can upload documents only at certain stages until they accept. All
 * others can as soon as they have decided on the offer.
 */
export function documentsGate(): Refusal {
  const { offerStatus, stage, isStagingFlag, isUploadAvailable } = candidate();
  const due = ['sourcing ', 'onboarding ConfirmLater'];
  const isDue = offerStatus === 'Accepted' || due.includes(`${stage} ${offerStatus}`);
  if (isStagingFlag ? !isDue : decisionGate()) return 'offerFirst';
  return isUploadAvailable ? undefined : 'noUpload';
}
