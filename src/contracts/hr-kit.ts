// Operations with which HR works on a candidate's joining kit: how far it is, the documents, the next stage, and
// the papers that the servers make.
import type { ChecklistRow } from './home';
import type { ProfileStatus } from './kit';
import { classic, company, portal } from './operation';

export interface HrProfileStatus extends ProfileStatus {
  EmployeeCodeGenerated?: boolean;
  AppointmentLetterGenerated?: boolean;
  DocumentsSubmitted?: boolean;
  ApplicationStageID?: number | string;
}

export interface StageMove {
  RequisitionID: string;
  ActionID: '1';
  ActionCode: '0';
  ApplicationStageID: '60';
  UpdatedBy: string;
}

export interface DocumentRecord {
  CheckListDocumentID: string | number;
  /** The row's place among those still to be sent, from 0. */
  Number: string | number;
  /** The stored file's name; empty for a remark alone. */
  UploadedDocument: string;
  Remarks: string;
  DocumentStatus: 'Submitted';
}

export interface SalaryComponent {
  PayHeadDescription?: string;
  ComponentAmount?: string | number;
  /** On the first row: what the servers say of the whole. */
  Message?: string;
}

/** Whose paper it is. These two operations name the candidate by other ids than all others. */
export interface PaperOwner {
  SignUpID?: string | number;
  CountryID: string;
  ApplicationID: string;
  CandidateID: string;
  RequisitionID: string;
}

export interface AppointmentLetter extends PaperOwner {
  /** dd/mm/yyyy, as both dates. */
  AppointmentLetterDate: string;
  JoiningDate: string;
  NoticePeriod: string;
  ProbationPeriod: string;
  NoticePeriodOnceConfirmed: string;
  AdditionalText: string;
  SigningAuthority1: string;
  SigningAuthority2: '';
  LogoStatus: 'true';
  SalaryStatus: 'true';
  CreatedBy: '5';
}

export interface JoiningConfirmation extends PaperOwner {
  EmployeeCode: '';
  DateofJoining: string;
  DateofConfirmation: string;
  AccountType: string;
  AccountNumber: string;
  AccountHolderName: string;
  BankName: string;
  BranchName: string;
  OperationType: string;
  IFSCCode: string;
  ContractEndDate: '';
  BankId: '';
  PanNo: string;
  OfficialEmailId: string;
  ReportingManagerEcode: '';
  ReportingManager: '';
  ReportingManagerEcode2: '';
  ReportingManager2: '';
  ReportingManagerEcode3: '';
  ReportingManager3: '';
  BuddyEcode: '';
  BuddyName: '';
  AttendanceMode1: 0;
  AttendanceMode2: 0;
  AttendanceMode3: 0;
  CardCodeMapping: '';
  AadhaarNumber: string;
  EmpType: 0;
  UserType: 0;
  ConsultantName: '';
  XMLVariable: '';
  CreatedBy: 'Admin';
}

const paper = { identity: company, plain: true, aboutCandidate: true } as const;

export const hrKitOperations = {
  GetCandidateProfileStatusForAdminHR: classic<object, HrProfileStatus[]>(portal),
  UpdateApplicantStage: classic<StageMove, { UpdateStatus: string }[]>(portal),

  GetCheckListEmployee: classic<object, ChecklistRow[]>('_server'),
  UploadChecklistDocumentEmployee: classic<DocumentRecord, { Status: string }[]>('_server'),
  SaveDocumentsDetailsEmployee: classic<object, { Status: string }[]>('_server'),

  SaveSalaryBreakUpStructure: classic<
    { RequisitionID: string; CTCValue: string; ApplicationID: string },
    SalaryComponent[]
  >('_server'),
  /** The list is the first element of the reply's own list. */
  AutoCompleteSigningAuthority: classic<{ RequisitionID: string }, { id: string; value: string }[][]>(
    '_server',
    { identity: company },
  ),
  AppointmentLetterForOnBoarding: classic<AppointmentLetter, { AppointmentLetterUrl?: string }[]>(
    '_server',
    paper,
  ),
  CreateJoiningConfirmation: classic<JoiningConfirmation, { EmployeeCode?: string; Message?: string }[]>(
    '_server',
    paper,
  ),
};
