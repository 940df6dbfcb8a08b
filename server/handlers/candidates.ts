// HR's lists of candidates: all rows of the company in one answer.
import type { CandidateListRow, candidatesOperations } from '../../src/contracts/candidates';
import { getFormattedDate } from '../../src/lib/dates';
import type { Call, Handlers } from '../call';
import type { Candidate } from '../data/candidates';
import { idsOf, isFilled, requisitionOf, requisitionsOf } from '../data/roster';
import { photoOf } from '../photos';

export const candidatesHandlers = {
  GetAssignedRequisitions: (_request, { store, employer: { company } }) => ({
    DataList: requisitionsOf(store, company),
  }),

  GetAllCandidateDetails: (_request, call) => ({ DataList: rowsOf(call) }),

  GetSearchAllCandidateDetails: ({ SearchText, RequisitionID, ApplicationStageID }, call) => {
    const wanted = plain(SearchText);
    // "0" is the other way to say that no requisition was chosen.
    const requisition = RequisitionID && RequisitionID !== '0' ? String(RequisitionID) : '';
    const rows = rowsOf(call).filter(
      (row) =>
        (!requisition || row.RequisitionID === requisition) &&
        (!ApplicationStageID || row.ApplicationStageID === String(ApplicationStageID)) &&
        plain([row.CandidateName, row.EmailID, row.Mobile, row.ApplicantID].join(' ')).includes(wanted),
    );
    return { DataList: rows };
  },

  CheckRequisitonIsFilled: ({ RequisitionID }, { store, employer: { company } }) => ({
    DataList: [{ Message: isFilled(store, company, RequisitionID) ? 'Filled' : 'Allow' }],
  }),
} satisfies Handlers<typeof candidatesOperations>;

const plain = (text: unknown) => String(text).trim().toLowerCase();

/** Who was found last comes first. */
function rowsOf(call: Call): CandidateListRow[] {
  const { company } = call.employer;
  return call.store.candidates
    .filter((candidate) => candidate.company === company)
    .map((candidate) => rowOf(call, candidate));
}

function rowOf({ store, origin }: Call, candidate: Candidate): CandidateListRow {
  const { firstName, lastName, offerStatus, stageId } = candidate;
  return {
    ...idsOf(candidate),
    ...requisitionOf(store, candidate),
    ApplicantID: candidate.id,
    ApplicationStageID: String(stageId),
    CandidateName: `${firstName} ${lastName}`,
    SourcedOn: getFormattedDate(candidate.sourced),
    DateOfBirth: getFormattedDate(candidate.born),
    EmailID: candidate.email,
    Mobile: candidate.mobile,
    ApplicantPhoto: photoOf({ store, origin, candidate }).path,
    ResumeSource: candidate.resumeSource,
    OfferStatus: offerStatus || (stageId >= 90 ? 'Not Accepted' : ''),
    DeviceID: '',
    AadharID: '',
  };
}
