// How HR brings somebody new to the service: the import of one candidate, with everything that it takes of a person.
import { classic } from './operation';

/** Most of it is asked of the candidates themselves later on. */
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

/** It carries HR's own login, where others have a session alone. */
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
  /** 1 when the candidate has been created, 0 when not. */
  Code?: number;
  /** JSON text of rows with `candidatecode` and `Message`; of a refusal it may be empty, or no JSON. */
  JobData?: string;
  Message?: string;
}

export const newCandidateOperations = {
  ImportCandidateData: classic<ImportCandidateRequest, never, ImportCandidateReply>('_recruit_server', {
    identity: [],
    plain: true,
  }),
};
