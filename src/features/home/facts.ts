// Conditions that home derives from the candidate's record.
import { candidate, learn } from '../../service/candidate/record';

/** When staged training candidates return from the documents, their offer is still open. */
export function reopenOffer(): void {
  const { isTraining, isProceedAccepted } = candidate();
  if (isTraining && isProceedAccepted) learn({ offerStatus: '' });
}

/** Until the documents are submitted, the menu's other items are disabled. */
export function isWaitingForDocuments(): boolean {
  const { isTraining, offerStatus, stage } = candidate();
  return stage === 'checklistpostonboarding' || (isTraining && offerStatus !== 'Accepted' && stage !== '');
}
