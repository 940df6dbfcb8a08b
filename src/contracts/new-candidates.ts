// The import of a candidate whom HR adds, with all personal data.
import { firstJsonRow } from '../lib/texts';
import { classic } from './operation';

/** Most fields are filled in later by the candidate. */
export interface PersonnelData {
  Salutation: 'Mr.' | 'Mrs.';
  Gender: 'Male' | 'Female';
  FirstName: string;
  MiddleName: string;
  LastName: string;
  FatherName?: string;
  MobileNo: string;
  /** yyyy-mm-dd */
  DateOfBirth: string;
  MaritalStatus: '';
  PanNo: string;
  PresentAddress1: '';
  PresentCity: '';
  PermanentAddress1: string;
  PermanentCity?: string;
  EmailId: string;
  ResumeSummary: '';
  ResumeSummaryFileType: '';
  CoverLetterSummary: null;
  CoverLetterSummaryFileType: null;
  SourcingDetails: 'VelkHR' | 'Aadhaar';
  SourcingType: 'Do not make duplicate entry';
  Handicapped: 'False';
  HandicappedDetails: '';
  BloodGroup: '';
  CTC: '';
  PrefferedLocation: '';
  AadharId: string;
}

interface ImportedPerson {
  SrNo: '1';
  CandidateCode: '1';
  PersonnelData: PersonnelData[];
  Qualifications: { Qdetails: object[] }[];
  EmploymentHistory: { Experienced: ''; EHDetails: object[] }[];
}

/** Unlike other requests, this one contains HR's own credentials. */
export interface ImportCandidateRequest {
  ClientId: string;
  UserId: string;
  AuthToken: string;
  Password: string;
  /** The requisition. */
  ReferenceCode: string;
  Note: '';
  TotalCount: '1';
  CandidateData: ImportedPerson[];
}

export interface ImportCandidateReply {
  /** 1 if the candidate was created, otherwise 0. */
  Code?: number;
  /**
   * JSON text of rows with `candidatecode` and `Message`. If the import failed it may be empty or invalid.
   */
  JobData?: string;
  Message?: string;
}

export const newCandidateOperations = {
  ImportCandidateData: classic<ImportCandidateRequest, never, ImportCandidateReply>(
    (_row, _request, { Code, JobData = '' }) =>
      Code === 1 || (firstJsonRow<{ Message: string }>(JobData).Message ?? false),
    '_recruit_server',
    { identity: [], plain: true },
  ),
};
