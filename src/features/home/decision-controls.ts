// Which controls home offers for the decision on the offer.

export interface OfferFacts {
  offerStatus: string;
  /** The candidate follows the client bank's training workflow. */
  training: boolean;
  /** Documents come before and after the offer. */
  staged: boolean;
  /** A staged candidate has pressed "Proceed" before. */
  proceeded: boolean;
}

export interface DecisionControls {
  reject: boolean;
  accept: boolean;
  /** The one button of the training workflow. */
  single?: { label: 'Proceed' | 'Accept Offer' | 'Offer Accepted'; disabled: boolean };
  updateJoiningDate: boolean;
}

export function decisionControls({ offerStatus, training, staged, proceeded }: OfferFacts): DecisionControls {
  const later = offerStatus === 'ConfirmLater';
  if (training && offerStatus === 'Accepted')
    return { reject: false, accept: false, updateJoiningDate: false };
  if (training) {
    const again = staged && proceeded;
    const label = staged && !proceeded ? 'Proceed' : 'Accept Offer';
    return {
      reject: false,
      accept: false,
      single: later && !again ? { label: 'Offer Accepted', disabled: true } : { label, disabled: false },
      updateJoiningDate: later && !again,
    };
  }
  const decided = offerStatus === 'Accepted' || offerStatus === 'Rejected';
  return { reject: !decided && !later, accept: !decided && !later, updateJoiningDate: later };
}
