// HR's lists of candidates. Replies contain all rows, without paging.
import type { CandidateListRow, CandidateSearch, candidatesOperations } from '../../src/contracts/candidates';
import { stages } from '../../src/contracts/stages';
import { getFormattedDate } from '../../src/lib/dates';
import type { Call, Handlers } from '../call';
import type { Candidate } from '../data/candidates';
import { fullName } from '../data/names';
import { deviceOf, idsOf, isFilled, requisitionOf, requisitionsOf } from '../data/roster';
import { stageFilter } from '../data/stages';
import { photoOf } from '../photos';

/**
 * Company-wide lists use the employer's company from the call, not a company named in the request.
 * The candidate lists get this from peopleOf, which all of them go through.
 */
export const candidatesHandlers = {
  // A session without an employee gives false instead of an error.
  CheckOnBoardingRole: (_request, { session: { employee } }) => ({
    DataList: [{ IsAuthorized: !!employee && !employee.noOnboarding }],
  }),

  GetAssignedRequisitions: (_request, { store, employer: { company } }) => ({
    DataList: requisitionsOf(store, company),
  }),

  GetAllCandidateDetails: (_request, call) => ({ DataList: rowsOf(call) }),

  // This operation and the next share one search, so a change to it affects both replies.
  GetSearchAllCandidateDetails: (request, call) => ({ DataList: search(request, call) }),
  GetSearchStatisticsCandidateDetails: (request, call) => ({ DataList: search(request, call) }),
  GetStatisticsCandidateDetails: ({ ApplicationStageID }, call) => ({
    DataList: rowsOf(call, ApplicationStageID),
  }),

  GetStatisticsEmployeeWise(_request, call) {
    const people = peopleOf(call);
    // The count property of a stage is the key in the reply, and the number is sent as a string.
    // If three people pass a stage's filter, the row holds "3" under that key.
    const counts = stages.map(({ id, count }) => [count, String(people.filter(stageFilter(id)).length)]);
    return { DataList: [Object.fromEntries(counts)] };
  },

  CheckRequisitonIsFilled: ({ RequisitionID }, { store, employer: { company } }) => ({
    DataList: [{ Message: isFilled(store, company, RequisitionID) ? 'Filled' : 'Allow' }],
  }),
} satisfies Handlers<typeof candidatesOperations>;

/**
 * Applied to both sides of the name comparison, so " MAYA " finds "Maya Iyer".
 */
const plain = (text: unknown) => String(text).trim().toLowerCase();

function search({ SearchText, RequisitionID, ApplicationStageID }: CandidateSearch, call: Call) {
  // Each name includes the empty string, so an empty SearchText leaves only the stage and
  // requisition to narrow the list.
  const wanted = plain(SearchText);
  // "0" also means that no requisition was selected.
  const requisition = RequisitionID && RequisitionID !== '0' ? String(RequisitionID) : '';
  // The stage is filtered on candidates, the rest on finished rows. That is why the requisition is
  // turned into a string above: it is compared strictly with the string in the row.
  return rowsOf(call, ApplicationStageID).filter(
    (row) => (!requisition || row.RequisitionID === requisition) && plain(row.CandidateName).includes(wanted),
  );
}

/** Newest first. */
function peopleOf({ store, employer: { company } }: Call): Candidate[] {
  // The filter keeps the order of store.candidates, so the order promised above depends on how
  // that list is filled.
  return store.candidates.filter((candidate) => candidate.company === company);
}

/**
 * Filters before mapping, so photos and ids are looked up only for candidates that stay in the
 * list.
 */
const rowsOf = (call: Call, stage = ''): CandidateListRow[] =>
  peopleOf(call)
    .filter(stageFilter(stage))
    .map((candidate) => rowOf(call, candidate));

/**
 * Without an offer status, the row says "Not Accepted" from stage 90 on and is blank below it. The
 * ids and the requisition are spread last, so they win over an equal key above them.
 */
function rowOf({ store, origin }: Call, candidate: Candidate): CandidateListRow {
  const { offerStatus, stageId } = candidate;
  return {
    ApplicantID: candidate.id,
    ApplicationStageID: String(stageId),
    CandidateName: fullName(candidate),
    SourcedOn: getFormattedDate(candidate.sourced),
    DateOfBirth: getFormattedDate(candidate.born),
    EmailID: candidate.email,
    Mobile: candidate.mobile,
    ApplicantPhoto: photoOf({ store, origin, candidate }).path,
    ResumeSource: candidate.resumeSource,
    OfferStatus: offerStatus || (stageId >= 90 ? 'Not Accepted' : ''),
    DeviceID: deviceOf(candidate),
    AadharID: candidate.aadhaar,
    ...idsOf(candidate),
    ...requisitionOf(store, candidate),
  };
}
