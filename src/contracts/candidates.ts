// HR's lists of candidates.
import { classic, company, hrIdentity } from './operation';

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

export interface CandidateSearch {
  /** Empty for every stage. */
  ApplicationStageID: string;
  SearchText: string;
  RequisitionID?: string;
}

export const candidatesOperations = {
  /** Not everybody in HR may onboard: to the others the candidates are closed. */
  CheckOnBoardingRole: classic<object, { IsAuthorized: boolean }[]>('_server', {
    ...hrIdentity,
    reads: true,
  }),
  GetAssignedRequisitions: classic<object, Requisition[]>('_server', hrIdentity),
  GetAllCandidateDetails: classic<{ TokenValue: string }, CandidateListRow[]>('_server', hrIdentity),
  GetSearchAllCandidateDetails: classic<CandidateSearch, CandidateListRow[]>('_server', hrIdentity),
  /** How many there are at each stage, by the names that the table of stages gives. */
  GetStatisticsEmployeeWise: classic<object, Partial<Record<string, string | number>>[]>(
    '_server',
    hrIdentity,
  ),
  GetStatisticsCandidateDetails: classic<{ ApplicationStageID: string }, CandidateListRow[]>(
    '_server',
    hrIdentity,
  ),
  GetSearchStatisticsCandidateDetails: classic<CandidateSearch, CandidateListRow[]>('_server', hrIdentity),
  CheckRequisitonIsFilled: classic<
    { ApplicantID: string | null; RequisitionID: string },
    { Message: string }[]
  >('_server', { identity: company }),
};
