// Whether a menu item may be followed: decided by what is known of the candidate, apart from any screen.
import { candidate } from '../service/candidate/record';
import { isEmployer } from '../service/session/identity';

/** Why not; "silent" refuses without a word. */
export type Refusal = 'offerFirst' | 'noUpload' | 'silent' | undefined;

export function homeOf(): string | undefined {
  if (isEmployer()) return 'employerDashboard';
  const { offerStatus } = candidate();
  if (offerStatus === 'Accepted') return 'dashboard';
  return offerStatus === 'Rejected' ? undefined : 'home';
}

export function onceDecided(): Refusal {
  return ['', 'ConfirmLater'].includes(candidate().offerStatus) ? 'offerFirst' : undefined;
}

export function onceAccepted(): Refusal {
  return candidate().offerStatus === 'Accepted' ? undefined : 'offerFirst';
}

export function withVisibleSalary(): Refusal {
  return candidate().isSalaryBreakupVisible ? undefined : 'silent';
}

/** Staged candidates hand documents in at set moments before they accept; everybody else once they decided. */
export function documentsGate(): Refusal {
  const { offerStatus, stage, isStagingFlag, isUploadAvailable } = candidate();
  const due = ['sourcing ', 'onboarding ConfirmLater'];
  const isDue = offerStatus === 'Accepted' || due.includes(`${stage} ${offerStatus}`);
  if (isStagingFlag ? !isDue : onceDecided()) return 'offerFirst';
  return isUploadAvailable ? undefined : 'noUpload';
}
