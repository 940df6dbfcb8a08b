// The decision on an offer: accept, reject, discuss, with or without a training batch, and its extension.
import type { DecisionStatus, homeOperations, OfferDecision } from '../../src/contracts/home';
import { type Handlers, Refusal } from '../call';
import type { Candidate, OfferStatus } from '../data/candidates';
import { readableDate } from './offer-letter';
import { offerTerm } from './offer-term';

const rejectReasons = [
  'I have accepted another offer',
  'The salary does not fit',
  'The place of work is too far away',
  'I stay with my current employer',
  'Personal reasons',
].map((Reason, index) => ({ ID: String(index + 1), Reason }));

const decided: ReadonlySet<OfferStatus> = new Set(['Accepted', 'Rejected']);

export const offerHandlers = {
  getRejectionReason: () => ({ DataList: rejectReasons }),

  SaveOfferedDetails: (request, { applicant }) => ({ DataList: [{ Status: decide(applicant, request) }] }),

  SaveOfferedWithTrainingDetails(request, { applicant }) {
    const { JoiningDate, TrainingCalendarID } = request;
    const saved = { Status: 'UPDATEACCEPT' };
    applicant.resigned = Boolean(request.IsResigned);
    if (request.IsConfirmLater || !JoiningDate) {
      applicant.offerStatus = 'ConfirmLater';
      return { DataList: [saved] };
    }
    const joining = new Date(JoiningDate);
    if (Number.isNaN(joining.getTime())) throw new Refusal('Joining date is not valid');
    Object.assign(applicant, { joining, offerStatus: 'Accepted', stageId: 110 });
    const batch = {
      RegistrationStatus: 'Confirmed',
      ProgramName: applicant.trainingClassification,
      StartDate: readableDate(joining),
    };
    const booked = Number(TrainingCalendarID) > 0;
    return { DataList: [saved, booked ? batch : { ...batch, TrainingStatus: 'INSERTEDNONRBB' }] };
  },

  // No mail leaves the demonstration.
  SendEmailOfferAcceptanceToCandidate: () => ({ DataList: [{ Status: 'SUCCESS' }] }),

  RequestForOfferExtension(_request, { applicant, now }) {
    if (offerTerm(applicant, now)?.OfferExtensionStatus !== 'OfferLetterExpired') {
      return { Message: 'RequestForOfferExtension Errors' };
    }
    applicant.extensionRequested = true;
    return { DataList: offerTerm(applicant, now) };
  },
} satisfies Partial<Handlers<typeof homeOperations>>;

function decide(applicant: Candidate, { IsReject, IsDiscuss }: OfferDecision): DecisionStatus {
  if (decided.has(applicant.offerStatus)) return 'ALREADYUPDATED';
  if (IsReject) {
    applicant.offerStatus = 'Rejected';
    return 'UPDATEREJECT';
  }
  if (IsDiscuss) {
    applicant.offerStatus = 'Discussed';
    return 'UPDATEDISCUSS';
  }
  Object.assign(applicant, { offerStatus: 'Accepted', stageId: 110 });
  return 'UPDATEACCEPT';
}
