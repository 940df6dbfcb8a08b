// Operations of the candidate's home, dashboard, joining details and company page, and of the offer decision.
import { classic } from './operation';

export interface ChecklistRow {
  DocumentID: string;
  DocumentName: string;
  IsUpload?: boolean;
  IsMandatory?: boolean;
  FileName?: string;
  DocumentStatus?: string;
  CheckListRemarks?: string;
  /** "HR" or "KYC": which text recognition reads it. */
  CategoryType?: string;
  DocumentTypeName?: string;
  /** A background check goes with it. */
  IsBGVRequired?: boolean;
  /** The stage that asked for it. */
  FromApplicationStageName?: string;
  ApplicationStage?: string | number;
}

/** The classic applicant-info row, which home and dashboard read. */
export interface ApplicantRow {
  OfferStatus: string;
  FirstName: string;
  LastName: string;
  Designation: string;
  JoiningDate: string;
  IsTraining: boolean;
  /** Markup of the company. */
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

/** The reply's `DataList` is one record, not a list. */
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

/** The first row tells whether the decision was saved; the others are booked training batches. */
export interface TrainingDecisionRow {
  Status?: string;
  RegistrationStatus?: string;
  ProgramName?: string;
  StartDate?: string;
  /** "INSERTEDNONRBB": a new joining date without a batch. */
  TrainingStatus?: string;
  Status_As_On?: string;
  Offer_Acceptance_Date?: string;
  position_id?: string;
}

export interface JoiningDetails {
  FirstName?: string;
  LastName?: string;
  JoiningDate?: string;
  AppointmentLetterDate?: string;
  OfferStatus?: string;
  /** Markup of the company: the training batch. */
  WelcomeMessage?: string;
  IsResigned?: boolean;
}

export const homeOperations = {
  GetCheckList: classic<object, ChecklistRow[]>('_server'),
  GetApplicantInfo: classic<object, ApplicantRow[]>('_server'),
  RequestForOfferExtension: classic<object, OfferExtension>('_server'),
  getRejectionReason: classic<object, { ID: string; Reason: string }[]>('_server', {
    path: '/GetRejectReason',
  }),
  SaveOfferedDetails: classic<OfferDecision, { Status: DecisionStatus }[]>('_server'),
  SaveOfferedWithTrainingDetails: classic<TrainingDecision, TrainingDecisionRow[]>('_server'),
  SendEmailOfferAcceptanceToCandidate: classic<object, unknown>('_server'),
  GetApplicantInfoWithResignation: classic<object, JoiningDetails[]>('_server'),
  GetCompanyInfo: classic<object, { CompanyInfo?: string; CompanyVideo?: string }[]>('_server'),
};
