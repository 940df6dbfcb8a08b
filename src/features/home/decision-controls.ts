// Decides which buttons home shows for the decision on the offer.
import type { Candidate } from '../../service/candidate/record';

type OfferFacts = Pick<
  Candidate,
  'offerStatus' | 'isTraining' | 'isStagingFlag' | 'isProceedAccepted' | 'isRejectActionAvailable'
>;

export interface DecisionControls {
  reject: boolean;
  accept: boolean;
  /** The only button of the training workflow, unless the company allows trainees to reject. */
  single?: { label: 'Proceed' | 'Accept Offer' | 'Offer Accepted'; disabled: boolean };
  updateJoiningDate: boolean;
  /** Leads to the dashboard once the offer is accepted. */
  next: boolean;
}

export function decisionControls(facts: OfferFacts): DecisionControls {
  const { offerStatus, isTraining, isStagingFlag, isProceedAccepted, isRejectActionAvailable } = facts;
  const later = offerStatus === 'ConfirmLater';
  const next = offerStatus === 'Accepted';
  // Staged trainees keep the single button, since it also leads to their documents.
  const hasSingle = isTraining && (isStagingFlag || !isRejectActionAvailable);
  if (hasSingle && !next && offerStatus !== 'Rejected') {
    const again = isStagingFlag && isProceedAccepted;
    const label = isStagingFlag && !isProceedAccepted ? 'Proceed' : 'Accept Offer';
    return {
      reject: !!isRejectActionAvailable && !later,
      accept: false,
      single: later && !again ? { label: 'Offer Accepted', disabled: true } : { label, disabled: false },
      updateJoiningDate: later && !again,
      next,
    };
  }
  const open = !later && !next && offerStatus !== 'Rejected';
  return { reject: open, accept: open, updateJoiningDate: later, next };
}
