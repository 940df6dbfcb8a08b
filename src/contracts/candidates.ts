// HR's lists of candidates.
import { classic, companyIdentity, hrIdentity, hrIdentityInCapitals, reads } from './operation';

/** A row in any list of candidates. Missing texts are empty strings. */
export interface CandidateListRow {
  CandidateID: string | number;
  /** The id that the candidate logs in with. HR's requests use it too. */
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
  /** The id of the candidate's device in the push service. */
  DeviceID: string;
  AadharID: string;
}

export interface Requisition {
  RequisitionID: string | number;
  RequisitionTitle: string;
}

export interface CandidateSearch {
  /** Empty for all stages. */
  ApplicationStageID: string;
  SearchText: string;
  RequisitionID?: string;
}

export const candidatesOperations = {
  /** Tells whether this HR user may work with candidates. */
  CheckOnBoardingRole: classic<object, { IsAuthorized: boolean }[]>(reads, '_server', {
    ...hrIdentityInCapitals,
  }),
  GetAssignedRequisitions: classic<object, Requisition[]>(reads, '_server', hrIdentity),
  GetAllCandidateDetails: classic<{ TokenValue: string }, CandidateListRow[]>(reads, '_server', hrIdentity),
  GetSearchAllCandidateDetails: classic<CandidateSearch, CandidateListRow[]>(reads, '_server', hrIdentity),
  /** The number of candidates at each stage. The table in `stages.ts` has the field names. */
  GetStatisticsEmployeeWise: classic<object, Partial<Record<string, string | number>>[]>(
    reads,
    '_server',
    hrIdentity,
  ),
  GetStatisticsCandidateDetails: classic<{ ApplicationStageID: string }, CandidateListRow[]>(
    reads,
    '_server',
    hrIdentity,
  ),
  GetSearchStatisticsCandidateDetails: classic<CandidateSearch, CandidateListRow[]>(
    reads,
    '_server',
    hrIdentity,
  ),
  CheckRequisitonIsFilled: classic<
    { ApplicantID: string | null; RequisitionID: string },
    { Message: string }[]
  >(reads, '_server', { identity: companyIdentity }),
};
