// The deadline of an offer and the status of its extension.
import type { OfferExtension } from '../../src/contracts/offer';
import type { Candidate } from '../data/candidates';

/** The time after the deadline in which candidates can request an extension and HR can approve it. */
const extensionPeriod = 5 * 86_400_000;

export function offerTerm(candidate: Candidate, now: number): OfferExtension | undefined {
  const { offerExpires, extensionRequested } = candidate;
  if (offerExpires === undefined) return undefined;
  return {
    OfferExpiryDateTimestamp: localSeconds(offerExpires),
    OfferExtensionDateTimestamp: localSeconds(offerExpires + extensionPeriod),
    OfferExtensionStatus: extensionStatus(offerExpires, extensionRequested, now),
    RequestedOfferExtension: extensionRequested,
  };
}

function extensionStatus(offerExpires: number, requested: boolean, now: number): string {
  if (now <= offerExpires) return '';
  if (now > offerExpires + extensionPeriod) return 'OfferLetterExtensionExpired';
  return requested ? 'PendingForApproval' : 'OfferLetterExpired';
}

/** The service sends its local time as if it were UTC. Clients subtract the time zone again. */
function localSeconds(time: number): number {
  return Math.round(time / 1000) - new Date(time).getTimezoneOffset() * 60;
}
