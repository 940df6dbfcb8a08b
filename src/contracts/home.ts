// Operations of the candidate's home, dashboard, joining details and company page.
import { classic, reads } from './operation';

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
  GetApplicantInfoWithResignation: classic<object, JoiningDetails[]>(reads),
  GetCompanyInfo: classic<object, { CompanyInfo?: string; CompanyVideo?: string }[]>(reads),
};
