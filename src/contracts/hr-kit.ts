// HR's operations on a candidate's joining kit: its status, documents, the next stage and generated letters.
import { isWebAddress } from '../lib/texts';
import { isInserted } from './documents';
import type { ChecklistRow } from './home';
import type { ProfileStatus } from './kit';
import { classic, companyIdentity, isSuccess, kitBase, reads } from './operation';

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
  /** The index among the rows still to be sent, from 0. */
  Number: string | number;
  /** The name of the stored file, or empty if there is only a remark. */
  UploadedDocument: string;
  Remarks: string;
  /** The document's new status: "Submitted", or the present one if HR only adds a remark. */
  DocumentStatus: string;
}

export interface SalaryBreakUpRow {
  PayHeadDescription?: string;
  ComponentAmount?: string | number;
  /** On the first row: the server's message about the whole list. */
  Message?: string;
}

/** The candidate that a letter is for. Unlike all others, these two operations use these ids. */
export interface PaperOwner {
  SignUpID?: string | number;
  CountryID: string;
  ApplicationID: string;
  CandidateID: string;
  RequisitionID: string;
}

export interface AppointmentLetter extends PaperOwner {
  /** dd/mm/yyyy, like `JoiningDate`. */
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

const paper = { identity: companyIdentity, plain: true } as const;

export const hrKitOperations = {
  GetCandidateProfileStatusForAdminHR: classic<object, HrProfileStatus[]>(reads, kitBase),
  UpdateApplicantStage: classic<StageMove, { UpdateStatus: string }[]>(
    ({ UpdateStatus }) => isSuccess(UpdateStatus),
    kitBase,
  ),

  GetCheckListEmployee: classic<object, ChecklistRow[]>(reads),
  UploadChecklistDocumentEmployee: classic<DocumentRecord, { Status: string }[]>(isInserted),
  SaveDocumentsDetailsEmployee: classic<object, { Status: string }[]>(({ Status }) => isSuccess(Status)),

  SaveSalaryBreakUpStructure: classic<
    { ApplicantID: string; RequisitionID: string; CTCValue: string; ApplicationID: string },
    SalaryBreakUpRow[]
  >((row) => !!(row.PayHeadDescription || row.ComponentAmount)),
  /** The actual list is the first element of `DataList`. */
  AutoCompleteSigningAuthority: classic<{ RequisitionID: string }, { id: string; value: string }[][]>(
    reads,
    '_server',
    { identity: companyIdentity },
  ),
  AppointmentLetterForOnBoarding: classic<AppointmentLetter, { AppointmentLetterUrl?: string }[]>(
    ({ AppointmentLetterUrl }) => isWebAddress(AppointmentLetterUrl ?? ''),
    '_server',
    paper,
  ),
  CreateJoiningConfirmation: classic<JoiningConfirmation, { EmployeeCode?: string; Message?: string }[]>(
    ({ Message }) => isSuccess(Message),
    '_server',
    paper,
  ),
};
