// Decisions on offers (accept, reject or discuss) and requests for an extension.
import type { DecisionStatus, homeOperations, OfferDecision } from '../../src/contracts/home';
import { getFormattedDateInHifen } from '../../src/lib/dates';
import { type Call, type Handlers, Refusal } from '../call';
import type { Candidate, OfferStatus } from '../data/candidates';
import { findBatch, isFull, nextBatch, startOf } from '../data/training-batches';
import { readableDate } from './offer-letter';
import { offerTerm } from './offer-term';

const rejectReasons = [
  'I have accepted another offer',
  'The salary is too low',
  'The workplace is too far away',
  'I am staying with my current employer',
  'Personal reasons',
].map((Reason, index) => ({ ID: String(index + 1), Reason }));

const decided: ReadonlySet<OfferStatus> = new Set(['Accepted', 'Rejected']);

export const offerHandlers = {
  getRejectionReason: () => ({ DataList: rejectReasons }),

  SaveOfferedDetails: (request, call) => ({
    DataList: [{ Status: decide(applicantWithOffer(call), request) }],
  }),

  SaveOfferedWithTrainingDetails(request, call) {
    const applicant = applicantWithOffer(call);
    const { JoiningDate, TrainingCalendarID } = request;
    const saved = { Status: 'UPDATEACCEPT' };
    const batch = findBatch(TrainingCalendarID);
    if (request.IsConfirmLater || (!JoiningDate && !batch)) {
      Object.assign(applicant, { resigned: false, offerStatus: 'ConfirmLater' });
      return { DataList: [saved] };
    }
    // If the selected batch is full, the candidate joins the next one.
    const own = batch && isFull(batch) ? nextBatch(batch) : batch;
    const joining = new Date(own ? startOf(own) : JoiningDate);
    if (Number.isNaN(joining.getTime())) throw new Refusal('Joining date is not valid');
    Object.assign(applicant, {
      joining,
      offerStatus: 'Accepted',
      stageId: 110,
      resigned: Boolean(request.IsResigned),
    });
    const today = getFormattedDateInHifen(new Date(call.now));
    const first = {
      RegistrationStatus: 'Confirmed',
      ProgramName: own?.programme ?? applicant.trainingClassification,
      StartDate: readableDate(joining),
      Status_As_On: today,
      Offer_Acceptance_Date: today,
      position_id: `P-${applicant.id}`,
    };
    if (!batch) return { DataList: [saved, { ...first, TrainingStatus: 'INSERTEDNONRBB' }] };
    if (own === batch) return { DataList: [saved, first] };
    const waiting = {
      RegistrationStatus: 'Waitlisted',
      ProgramName: batch.programme,
      StartDate: startOf(batch),
    };
    return { DataList: [saved, first, waiting] };
  },

  // The demonstration sends no emails.
  SendEmailOfferAcceptanceToCandidate: () => ({ DataList: [{ Status: 'SUCCESS' }] }),

  RequestForOfferExtension(_request, { applicant, now }) {
    if (offerTerm(applicant, now)?.OfferExtensionStatus !== 'OfferLetterExpired') {
      return { Message: 'RequestForOfferExtension Errors' };
    }
    applicant.extensionRequested = true;
    return { DataList: offerTerm(applicant, now) };
  },
} satisfies Partial<Handlers<typeof homeOperations>>;

/** Applicants cannot accept an offer that they have not received. */
function applicantWithOffer({ applicant }: Call): Candidate {
  if (applicant.applicationPage && applicant.stageName === 'Sourcing')
    throw new Refusal('There is no offer yet');
  return applicant;
}

function decide(applicant: Candidate, { IsReject, IsDiscuss }: OfferDecision): DecisionStatus {
  if (decided.has(applicant.offerStatus)) return 'ALREADYUPDATED';
  if (IsReject) {
    Object.assign(applicant, { offerStatus: 'Rejected', stageId: 109 });
    return 'UPDATEREJECT';
  }
  if (IsDiscuss) {
    applicant.offerStatus = 'Discussed';
    return 'UPDATEDISCUSS';
  }
  Object.assign(applicant, { offerStatus: 'Accepted', stageId: 110 });
  return 'UPDATEACCEPT';
}
