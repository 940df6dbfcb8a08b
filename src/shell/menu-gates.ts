// Rules that decide whether a candidate may open a menu item.
import { isEmployer } from '../app/person';
import { candidate } from '../service/candidate/record';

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
