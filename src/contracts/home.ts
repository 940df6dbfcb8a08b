// Operations of the candidate's home, dashboard, joining details and company page, and of the offer decision.
import { anyReply, classic, reads } from './operation';

export interface ChecklistRow {
  DocumentID: string;
  DocumentName: string;
  IsUpload?: boolean;
  IsMandatory?: boolean;
  FileName?: string;
  DocumentStatus?: string;
  CheckListRemarks?: string;
  /** "HR" or "KYC": selects the text recognition service. */
  CategoryType?: string;
  DocumentTypeName?: string;
  /** The document needs a background check. */
  IsBGVRequired?: boolean;
  /** The stage that requires the document. */
  FromApplicationStageName?: string;
  ApplicationStage?: string | number;
}

/** The applicant info of the classic service, used by home and dashboard. */
export interface ApplicantRow {
  OfferStatus: string;
  FirstName: string;
  LastName: string;
  Designation: string;
  JoiningDate: string;
  IsTraining: boolean;
  /** HTML written by the company. */
  WelcomeMessage: string;
  ProfilePic: string;
  CompanyLogo: string;
  OfferLetterURL: string;
  StageName: string;
  IsSalaryBreakupVisible: boolean;
  IsUploadAvailable: boolean;
  IsRejectActionAvailable: boolean;
  IsResignationAvailable: boolean;
  StageID: number;
  JobRole: string;
  Location: string;
  TrainingClassification: string;
  Vertical: string;
  IsStagingFlag: boolean;
  ApplicationStageStatus: string;
  IsOCREnabled: boolean;
  IsDynamicForm: boolean;
}

/** `DataList` is a single record here, not a list. */
export interface OfferExtension {
  OfferExpiryDateTimestamp?: number;
  OfferExtensionDateTimestamp?: number;
  OfferExtensionStatus?: string;
  RequestedOfferExtension?: boolean;
}

export interface OfferDecision {
  RejectReasonID: string;
  RemarkText: string;
  IsDiscuss: number;
  IsReject: number;
  UploadedDocument: string;
}

export type DecisionStatus = 'UPDATEACCEPT' | 'UPDATEREJECT' | 'UPDATEDISCUSS' | 'ALREADYUPDATED';

function confirmationOf({ IsReject, IsDiscuss }: OfferDecision): DecisionStatus {
  if (IsReject) return 'UPDATEREJECT';
  return IsDiscuss ? 'UPDATEDISCUSS' : 'UPDATEACCEPT';
}

export interface TrainingDecision extends OfferDecision {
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

export const isAcceptanceSaved = ({ Status }: TrainingDecisionRow): boolean => Status === 'UPDATEACCEPT';

export interface JoiningDetails {
  FirstName?: string;
  LastName?: string;
  JoiningDate?: string;
  AppointmentLetterDate?: string;
  OfferStatus?: string;
  /** HTML written by the company, with details of the training batch. */
  WelcomeMessage?: string;
  IsResigned?: boolean;
}

export const homeOperations = {
  GetCheckList: classic<object, ChecklistRow[]>(reads),
  GetApplicantInfo: classic<object, ApplicantRow[]>(reads),
  RequestForOfferExtension: classic<object, OfferExtension>(
    ({ RequestedOfferExtension }) => !!RequestedOfferExtension,
  ),
  getRejectionReason: classic<object, { ID: string; Reason: string }[]>(reads, '_server', {
    path: '/GetRejectReason',
  }),
  SaveOfferedDetails: classic<OfferDecision, { Status: DecisionStatus }[]>(
    ({ Status }, decision) => Status === confirmationOf(decision),
  ),
  SaveOfferedWithTrainingDetails: classic<TrainingDecision, TrainingDecisionRow[]>(isAcceptanceSaved),
  SendEmailOfferAcceptanceToCandidate: classic<object, unknown>(anyReply),
  GetApplicantInfoWithResignation: classic<object, JoiningDetails[]>(reads),
  GetCompanyInfo: classic<object, { CompanyInfo?: string; CompanyVideo?: string }[]>(reads),
};
