// Operations of HR's candidate lists. They name the company and the HR user themselves.
import { classic } from './operation';

/** One row of every list of candidates. Text fields are empty for "none". */
export interface CandidateListRow {
  CandidateID: string | number;
  /** Under which the candidate logs in, and HR's requests name the candidate. */
  ApplicantID: string | number;
  ApplicationID: string | number;
  ApplicationStageID: string | number;
  CountryID: string | number;
  RequisitionID: string | number;
  RequisitionTitle: string;
  SignUpID: string | number;
  CandidateName: string;
  SourcedOn: string;
  DateOfBirth: string;
  EmailID: string;
  Mobile: string;
  ApplicantPhoto: string;
  ResumeSource: string;
  OfferStatus: string;
  /** The push service's id of the candidate's device. */
  DeviceID: string;
  AadharID: string;
}

export interface Requisition {
  RequisitionID: string | number;
  RequisitionTitle: string;
}

export interface HrIdentity {
  SubscriptionName: string;
  EmployeeCode: string;
}

export interface CandidateSearch extends HrIdentity {
  /** Empty for every stage. */
  ApplicationStageID: string;
  SearchText: string;
  RequisitionID?: string;
}

const token = { identity: ['AuthToken'] } as const;

export const candidatesOperations = {
  GetAssignedRequisitions: classic<HrIdentity, Requisition[]>('_server', token),
  GetAllCandidateDetails: classic<HrIdentity & { TokenValue: string }, CandidateListRow[]>('_server', token),
  GetSearchAllCandidateDetails: classic<CandidateSearch, CandidateListRow[]>('_server', token),
  CheckRequisitonIsFilled: classic<
    { SubscriptionName: string; ApplicantID: string | null; RequisitionID: string },
    { Message: string }[]
  >('_server', token),
};
