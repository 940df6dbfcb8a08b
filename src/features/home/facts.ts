// What is stored of the candidate and the offer, as home reads it at every opening.
import { currentUser } from '../../app/user';
import { storedFlag } from '../../service/candidate/offer-status';
import { decryptLocalStorage, encryptLocalStorage } from '../../service/session/storage';
import type { OfferFacts } from './decision-controls';

export function offerFacts(): OfferFacts {
  return {
    offerStatus: decryptLocalStorage('OfferStatus') ?? '',
    training: storedFlag('IsTraining'),
    staged: storedFlag('IsStagingFlag'),
    proceeded: storedFlag('isProceedAccepted'),
  };
}

/** A staged training candidate who went on to the documents comes back to an offer that is still open. */
export function reopenOffer(): void {
  const { training, staged, proceeded } = offerFacts();
  if (training && staged && proceeded) encryptLocalStorage('OfferStatus', '');
}

/** The expiry strip is for an offer at the offer stage, outside the training workflow. */
export function hasExpiryStrip(): boolean {
  return (
    currentUser()?.get('isOfferExtensionEnabled') === true &&
    decryptLocalStorage('IsTraining') === 'false' &&
    decryptLocalStorage('StageID') === '100'
  );
}

export const stageStatus = (): string => (decryptLocalStorage('ApplicationStageStatus') ?? '').toLowerCase();

/** While documents come first, the menu's other items wait. */
export function isWaitingForDocuments(): boolean {
  const { offerStatus, training } = offerFacts();
  const stage = stageStatus();
  if (stage === 'checklistpostonboarding') return true;
  return training && offerStatus.toLowerCase() !== 'accepted' && stage !== '';
}
