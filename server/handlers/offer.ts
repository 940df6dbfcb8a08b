// Salary and training dates of an offer, the candidate's decision, and requests for an extension.
import type {
  DecisionStatus,
  OfferDecision,
  offerOperations,
  TrainingDecision,
} from '../../src/contracts/offer';
import { getFormattedDateInHifen } from '../../src/lib/dates';
import { type Call, type Handlers, Refusal } from '../call';
import type { Candidate, OfferStatus } from '../data/candidates';
import { salaryOf } from '../data/salary';
import { batchesBetween, findBatch, isFull, nextBatch, startOf } from '../data/training-batches';
import { hasSigned } from './acceptance';
import { readableDate } from './offer-letter';
import { offerTerm } from './offer-term';

/**
 * The IDs are the positions counted from 1, so the reasons have IDs "1" to "5". Inserting or
 * reordering entries changes what an ID means.
 */
const rejectReasons = [
  'I have accepted another offer',
  'The salary is too low',
  'The workplace is too far away',
  'I am staying with my current employer',
  'Personal reasons',
].map((Reason, index) => ({ ID: String(index + 1), Reason }));

/**
 * These two answers are final for decide. Discussed and ConfirmLater are not in the set, so such
 * an offer can still be accepted or rejected.
 */
const decided: ReadonlySet<OfferStatus> = new Set(['Accepted', 'Rejected']);

// The demonstration sends no emails.
const mail = () => ({});

function trainingDates({ FromDate, ToDate }: { FromDate: string; ToDate: string }) {
  const [from, to] = [Date.parse(FromDate), Date.parse(ToDate)];
  // Written as a negation on purpose: an unreadable date makes the difference NaN, every
  // comparison with NaN is false, and the request is refused. A span of 399 days passes, one of
  // 400 does not.
  if (!(to - from < 400 * 86_400_000)) throw new Refusal('The dates are not valid');
  return { DataList: batchesBetween(from, to) };
}

export const offerHandlers = {
  getSalaryBreakup: (_request, { store, candidate }) => ({ DataList: salaryOf(store, candidate) }),

  GetTrainingDatesForLocation: trainingDates,
  GetTrainingDatesForLocationNew: trainingDates,
  SaveOfferedWithTrainingDetails: saveTrainingDecision,
  SaveOfferedWithTrainingDetailsNew: saveTrainingDecision,
  SendEmailUpdateResignationDetailsCandidate: mail,
  SendEmailConfirmResignationDetailsCandidate: mail,

  GetCustomAPI: (_request, { origin }) => ({
    DataList: [{ APIToken: 'demo-release', BaseRequestUrl: `${origin}/tarv/offer-release-status` }],
  }),
  OfferReleaseStatus: () => ({}),

  getRejectionReason: () => ({ DataList: rejectReasons }),

  // A request with neither flag is an acceptance. The signature is demanded only for that case,
  // and only from applicants with an acceptanceFlow; rejecting or discussing needs none.
  SaveOfferedDetails(request, call) {
    const applicant = applicantWithOffer(call);
    const isAcceptance = !request.IsReject && !request.IsDiscuss;
    if (isAcceptance && applicant.acceptanceFlow && !hasSigned(call))
      throw new Refusal('The signature is missing');
    // decide gives no status when the deadline has passed, which the caller sees as an empty
    // DataList rather than an error.
    const Status = decide(applicant, request, call.now);
    return { DataList: Status ? [{ Status }] : [] };
  },

  SendEmailOfferAcceptanceToCandidate: mail,

  RequestForOfferExtension(_request, { applicant, now }) {
    // The one status that allows a request means that the deadline has passed by at most five days
    // and nothing has been requested yet. Offers that are still open, have no deadline or already
    // have a request end up here.
    if (offerTerm(applicant, now)?.OfferExtensionStatus !== 'OfferLetterExpired') {
      return { Message: 'RequestForOfferExtension Errors' };
    }
    // Has to be set before offerTerm is called again, so that the reply already says
    // PendingForApproval.
    applicant.extensionRequested = true;
    return { DataList: offerTerm(applicant, now) };
  },
} satisfies Handlers<typeof offerOperations>;

/** Applicants cannot answer an offer that they have not received. */
function applicantWithOffer({ applicant }: Call): Candidate {
  if (applicant.stageName === 'Sourcing') throw new Refusal('There is no offer yet');
  return applicant;
}

/** Returns nothing if the offer cannot be accepted any more. */
function decide(
  applicant: Candidate,
  { IsReject, IsDiscuss, RejectReasonID, RemarkText }: OfferDecision,
  now: number,
): DecisionStatus | undefined {
  const hasReason = rejectReasons.some(({ ID }) => ID === String(RejectReasonID));
  // Reason and rejection must go together. A rejection with ID 3 passes, as does an acceptance
  // with ID 0, since 0 is not in the list; a rejection with ID 0 or an acceptance with ID 3 is
  // refused.
  if (hasReason !== !!IsReject) throw new Refusal('Only a rejection has a reason');
  if (!RemarkText.trim()) throw new Refusal('The remark is missing');
  // Stands after the validation, so a malformed request is refused even if the offer has been
  // decided already.
  if (decided.has(applicant.offerStatus)) return 'ALREADYUPDATED';
  if (IsReject) {
    Object.assign(applicant, { offerStatus: 'Rejected', stageId: 109 });
    return 'UPDATEREJECT';
  }
  if (IsDiscuss) {
    applicant.offerStatus = 'Discussed';
    return 'UPDATEDISCUSS';
  }
  // Any non-empty status means that the deadline has passed, and a pending extension request does
  // not lift that. Rejections and discussions have returned earlier, so they remain possible after
  // the deadline.
  if (offerTerm(applicant, now)?.OfferExtensionStatus) return undefined;
  Object.assign(applicant, { offerStatus: 'Accepted', stageId: 110 });
  return 'UPDATEACCEPT';
}

/**
 * Saves the answer together with the joining date. The first row of the reply is the saved status;
 * the rows after it describe the registration and depend on whether a batch was chosen and had
 * room.
 */
function saveTrainingDecision(request: TrainingDecision, call: Call) {
  const applicant = applicantWithOffer(call);
  const { JoiningDate, TrainingCalendarID, CourseID } = request;
  const saved = { Status: 'UPDATEACCEPT' };
  const batch = findBatch(TrainingCalendarID, CourseID);
  // An empty ID or "0" converts to 0 and means that no batch was chosen. Another number without a
  // matching batch is refused.
  if (!batch && Number(TrainingCalendarID)) throw new Refusal('Training batch not found');
  // Without a date and a batch there is nothing to confirm, so this counts as confirming later.
  // The stored joining date and stage stay as they are.
  if (request.IsConfirmLater || (!JoiningDate && !batch)) {
    Object.assign(applicant, { resigned: false, offerStatus: 'ConfirmLater' });
    return { DataList: [saved] };
  }
  // If the selected batch is full, the candidate joins the next one.
  const own = batch && isFull(batch) ? nextBatch(batch) : batch;
  // The start of the batch takes precedence over the JoiningDate of the request, which matters
  // only when there is no batch.
  const joining = new Date(own ? startOf(own) : JoiningDate);
  // Checked before the applicant is changed, so an unreadable date leaves the stored offer
  // untouched.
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
  // The same object means that there was room in the chosen batch, so one registration row is
  // enough.
  if (own === batch) return { DataList: [saved, first] };
  // Describes the full batch that was asked for, while the row before it confirms the later one.
  // The applicant's joining date is that of the later batch.
  const waiting = {
    RegistrationStatus: 'Waitlisted',
    ProgramName: batch.programme,
    StartDate: startOf(batch),
  };
  return { DataList: [saved, first, waiting] };
}
