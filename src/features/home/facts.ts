// Conditions that home derives from the candidate's record.
import { candidate, learn } from '../../service/candidate/record';

/** When staged training candidates return from the documents, their offer is still open. */
export function reopenOffer(): void {
  const { isTraining, isProceedAccepted } = candidate();
  if (isTraining && isProceedAccepted) learn({ offerStatus: '' });
}

/** While home is open. The documents page has a rule of its own, and together they would lock candidates out. */
export function greysMenuOnHome(): boolean {
  const { isTraining, offerStatus, stage } = candidate();
  return stage === 'checklistpostonboarding' || (isTraining && offerStatus !== 'Accepted' && stage !== '');
}
