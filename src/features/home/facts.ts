// What home makes of the candidate's record.
import { candidate, learn } from '../../service/candidate/record';

/** A staged training candidate who went on to the documents comes back to an offer that is still open. */
export function reopenOffer(): void {
  const { isTraining, isStagingFlag, isProceedAccepted } = candidate();
  if (isTraining && isStagingFlag && isProceedAccepted) learn({ offerStatus: '' });
}

/** The expiry strip is for an offer at the offer stage, outside the training workflow. */
export function hasExpiryStrip(): boolean {
  const { isOfferExtensionEnabled, isTraining, stageId } = candidate();
  return !!isOfferExtensionEnabled && !isTraining && stageId === 100;
}

/** While documents come first, the menu's other items wait. */
export function isWaitingForDocuments(): boolean {
  const { isTraining, offerStatus, stage } = candidate();
  return stage === 'checklistpostonboarding' || (isTraining && offerStatus !== 'Accepted' && stage !== '');
}
