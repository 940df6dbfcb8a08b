// The deadline of an offer, and where the offer stands by now, as the service writes it.
import type { OfferExtension } from '../../src/contracts/home';
import type { Candidate } from '../data/candidates';

/** How long an expired offer waits: for somebody to ask for an extension, and for HR to grant it. */
const extensionPeriod = 5 * 86_400_000;

export function offerTerm(candidate: Candidate, now: number): OfferExtension | undefined {
  const { offerExpires, extensionRequested } = candidate;
  if (offerExpires === undefined) return undefined;
  return {
    OfferExpiryDateTimestamp: localSeconds(offerExpires),
    OfferExtensionDateTimestamp: localSeconds(offerExpires + extensionPeriod),
    OfferExtensionStatus: standing(offerExpires, extensionRequested, now),
    RequestedOfferExtension: extensionRequested,
  };
}

function standing(offerExpires: number, requested: boolean, now: number): string {
  if (now <= offerExpires) return '';
  if (now > offerExpires + extensionPeriod) return 'OfferLetterExtensionExpired';
  return requested ? 'PendingForApproval' : 'OfferLetterExpired';
}

/** The service counts its own wall clock as if it were UTC; clients take their time zone off again. */
function localSeconds(time: number): number {
  return Math.round(time / 1000) - new Date(time).getTimezoneOffset() * 60;
}
