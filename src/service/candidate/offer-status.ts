// The candidate's decision on the offer, as the service has confirmed it.
import { decryptLocalStorage } from '../session/storage';

/** A stored flag; one that was never written counts as not set. */
export function storedFlag(
  key: 'IsTraining' | 'IsStagingFlag' | 'isProceedAccepted' | 'IsSalaryBreakupVisible' | 'IsUploadAvailable',
): boolean {
  return decryptLocalStorage(key)?.toLowerCase() === 'true';
}
