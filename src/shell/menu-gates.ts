// Whether a menu item may be followed: decided by what is stored about the person, apart from any screen.
import { decryptLocalStorage } from '../service/session/storage';

const fields = [
  'userrole',
  'OfferStatus',
  'IsStagingFlag',
  'IsUploadAvailable',
  'IsSalaryBreakupVisible',
  'ApplicationStageStatus',
] as const;

export type Standing = Record<(typeof fields)[number], string>;

/** Why not; "silent" refuses without a word. */
export type Refusal = 'offerFirst' | 'noUpload' | 'silent' | undefined;

export function currentStanding(): Standing {
  return Object.fromEntries(fields.map((key) => [key, decryptLocalStorage(key) ?? ''])) as Standing;
}

export function homeOf({ userrole, OfferStatus }: Standing): string | undefined {
  if (userrole === 'employer') return 'employerDashboard';
  if (OfferStatus === 'Accepted') return 'dashboard';
  return ['', 'Discussed', 'ConfirmLater'].includes(OfferStatus) ? 'home' : undefined;
}

export function onceDecided({ OfferStatus }: Standing): Refusal {
  return OfferStatus === '' || OfferStatus === 'ConfirmLater' ? 'offerFirst' : undefined;
}

export function onceAccepted({ OfferStatus }: Standing): Refusal {
  return OfferStatus === 'Accepted' ? undefined : 'offerFirst';
}

export function withVisibleSalary({ IsSalaryBreakupVisible }: Standing): Refusal {
  return IsSalaryBreakupVisible === 'true' ? undefined : 'silent';
}

/** Staged candidates hand documents in at set moments before they accept; everybody else once they decided. */
export function documentsGate(standing: Standing): Refusal {
  const offer = standing.OfferStatus.toLowerCase();
  const moment = `${standing.ApplicationStageStatus.toLowerCase()} ${offer}`;
  const staged = standing.IsStagingFlag === 'true';
  const due = offer === 'accepted' || moment === 'sourcing ' || moment === 'onboarding confirmlater';
  if (staged ? !due : onceDecided(standing)) return 'offerFirst';
  return standing.IsUploadAvailable === 'true' ? undefined : 'noUpload';
}
