// The deadline of an offer as the service writes it.
import type { OfferExtension } from '../../src/contracts/home';
import type { Candidate } from '../data/candidates';

export function offerTerm({ term }: Candidate): OfferExtension | undefined {
  return (
    term && {
      OfferExpiryDateTimestamp: localSeconds(term.expires),
      OfferExtensionDateTimestamp: term.extension && localSeconds(term.extension),
      OfferExtensionStatus: term.status ?? '',
      RequestedOfferExtension: term.requested,
    }
  );
}

/** The service counts its own wall clock as if it were UTC; clients take their time zone off again. */
function localSeconds(time: number): number {
  return Math.round(time / 1000) - new Date(time).getTimezoneOffset() * 60;
}
