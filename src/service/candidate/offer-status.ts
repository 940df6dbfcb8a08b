// The candidate's decision on the offer, as the service has confirmed it.
import { currentUser } from '../../app/user';
import { decryptLocalStorage, encryptLocalStorage } from '../session/storage';

export type OfferStatus = '' | 'Accepted' | 'Rejected' | 'Discussed' | 'ConfirmLater';

export function setOfferStatus(status: OfferStatus): void {
  encryptLocalStorage('OfferStatus', status);
  currentUser()?.set('OfferStatus', status);
}

/** A stored flag; one that was never written counts as not set. */
export function storedFlag(
  key: 'IsTraining' | 'IsStagingFlag' | 'isProceedAccepted' | 'IsSalaryBreakupVisible' | 'IsUploadAvailable',
): boolean {
  return decryptLocalStorage(key)?.toLowerCase() === 'true';
}
