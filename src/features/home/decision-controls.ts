// Decides which buttons home shows for the decision on the offer.
import type { Candidate } from '../../service/candidate/record';

type OfferFacts = Pick<Candidate, 'offerStatus' | 'isTraining' | 'isStagingFlag' | 'isProceedAccepted'>;

export interface DecisionControls {
  reject: boolean;
  accept: boolean;
  /** The training workflow has only this button. */
  single?: { label: 'Proceed' | 'Accept Offer' | 'Offer Accepted'; disabled: boolean };
  updateJoiningDate: boolean;
  /** Leads to the dashboard once the offer is accepted. */
  next: boolean;
}

export function decisionControls(facts: OfferFacts): DecisionControls {
  const { offerStatus, isTraining, isStagingFlag, isProceedAccepted } = facts;
  const later = offerStatus === 'ConfirmLater';
  const next = offerStatus === 'Accepted';
  if (isTraining && !next && offerStatus !== 'Rejected') {
    const again = isStagingFlag && isProceedAccepted;
    const label = isStagingFlag && !isProceedAccepted ? 'Proceed' : 'Accept Offer';
    return {
      reject: false,
      accept: false,
      single: later && !again ? { label: 'Offer Accepted', disabled: true } : { label, disabled: false },
      updateJoiningDate: later && !again,
      next,
    };
  }
  const open = !later && !next && offerStatus !== 'Rejected';
  return { reject: open, accept: open, updateJoiningDate: later, next };
}
