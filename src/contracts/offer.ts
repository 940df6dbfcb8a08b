// Operations of the offer: salary, training batches, the candidate's decision, and an extension of the deadline.
import { anyReply, classic, outside, reads } from './operation';

/** `DataList` is a single record here, not a list. */
export interface OfferExtension {
  OfferExpiryDateTimestamp?: number;
  OfferExtensionDateTimestamp?: number;
  OfferExtensionStatus?: string;
  RequestedOfferExtension?: boolean;
}

interface OfferAnswer {
  RejectReasonID: string;
  RemarkText: string;
  UploadedDocument: string;
}

export type Acceptance = OfferAnswer & { IsDiscuss: 0; IsReject: 0 };
export type OfferDecision =
  Acceptance | (OfferAnswer & ({ IsDiscuss: 1; IsReject: 0 } | { IsDiscuss: 0; IsReject: 1 }));

declare const seen: unique symbol;

/**
 * Proof that the candidate has seen the offer as it is now. Without it, no answer can be sent, and only
 * `service/candidate/shown-offer.ts` hands it out. It is type information only: nothing is sent.
 */
export interface SeenOffer {
  readonly [seen]: true;
}

export type DecisionStatus = 'UPDATEACCEPT' | 'UPDATEREJECT' | 'UPDATEDISCUSS' | 'ALREADYUPDATED';

function confirmationOf({ IsReject, IsDiscuss }: OfferDecision): DecisionStatus {
  if (IsReject) return 'UPDATEREJECT';
  return IsDiscuss ? 'UPDATEDISCUSS' : 'UPDATEACCEPT';
}

export interface TrainingDecision extends Acceptance {
  TrainingCalendarID: string;
  CourseID: string;
  JoiningDate: string;
  JoiningLocation: string;
  IsConfirmLater: number;
  ResignationDate: string;
  IsWorking: boolean;
  IsResigned: boolean;
}

/** The first row says whether the decision was saved. The others are booked training batches. */
export interface TrainingDecisionRow {
  Status?: string;
  RegistrationStatus?: string;
  ProgramName?: string;
  StartDate?: string;
  /** "INSERTEDNONRBB" is a new joining date without a training batch. */
  TrainingStatus?: string;
  Status_As_On?: string;
  Offer_Acceptance_Date?: string;
  position_id?: string;
}

const isAcceptanceSaved = ({ Status }: TrainingDecisionRow): boolean => Status === 'UPDATEACCEPT';

export interface SalaryComponent {
  Name: string;
  /** Per year, in the company's own format. */
  Amount?: string | number;
}

export interface TrainingWindow {
  TrainingLocation: string;
  /** UTC timestamps. */
  FromDate: string;
  ToDate: string;
  OBType: string;
}

export interface TrainingBatch {
  TrainingDate: string;
  TrainingAddress: string;
  TrainingProgrammeName: string;
  CourseID: string;
  CalendarID: string;
}

/** "Y" for a programme in the company's list, "N" for one without a calendar. */
interface TrainingMailRequest {
  IsWithTraining: 'Y' | 'N' | '';
}

/** How to access the company's own API. */
export interface CustomApi {
  APIToken?: string;
  BaseRequestUrl?: string;
}

export interface ReleaseStatus {
  ApplicantCode: string;
  Status: string;
  Status_As_On: string;
  Offer_Acceptance_Status: string;
  Offer_Acceptance_Date: string;
  Joining_Date: string;
  SAPHirining_Confirmation_Status: string;
  SAPHirining_Confirmation_Data: string;
  position_id?: string;
}

export const offerOperations = {
  RequestForOfferExtension: classic<object, OfferExtension>(
    ({ RequestedOfferExtension }) => !!RequestedOfferExtension,
  ),
  getRejectionReason: classic<object, { ID: string; Reason: string }[]>(reads, '_server', {
    path: '/GetRejectReason',
  }),
  SaveOfferedDetails: classic<OfferDecision & SeenOffer, { Status: DecisionStatus }[]>(
    ({ Status }, decision) => Status === confirmationOf(decision),
  ),
  SaveOfferedWithTrainingDetails: classic<TrainingDecision & SeenOffer, TrainingDecisionRow[]>(
    isAcceptanceSaved,
  ),
  SendEmailOfferAcceptanceToCandidate: classic<object, unknown>(anyReply),

  getSalaryBreakup: classic<object, SalaryComponent[]>(reads, '_server', { path: '/GetSalaryBreakUpInfo' }),

  GetTrainingDatesForLocation: classic<TrainingWindow, TrainingBatch[]>(reads),
  GetTrainingDatesForLocationNew: classic<TrainingWindow, TrainingBatch[]>(reads, '_server', {
    path: '/GetTrainingDatesForLocationTARV',
  }),
  SaveOfferedWithTrainingDetailsNew: classic<TrainingDecision & SeenOffer, TrainingDecisionRow[]>(
    isAcceptanceSaved,
    '_server',
    {
      path: '/SaveOfferedWithTrainingDetailsForTARV',
    },
  ),
  SendEmailUpdateResignationDetailsCandidate: classic<TrainingMailRequest, unknown>(anyReply),
  SendEmailConfirmResignationDetailsCandidate: classic<TrainingMailRequest, unknown>(anyReply),
  GetCustomAPI: classic<{ APIName: 'OfferReleaseStatusAPI' }, CustomApi[]>(reads),
  OfferReleaseStatus: outside<ReleaseStatus[], unknown>(anyReply, '', '/tarv/offer-release-status'),
};
