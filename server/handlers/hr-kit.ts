// HR's part of the joining kit: progress, documents, salary, appointment letter and employee code.
import type { hrKitOperations, PaperOwner } from '../../src/contracts/hr-kit';
import { type Call, type Handlers, Refusal } from '../call';
import type { Candidate } from '../data/candidates';
import { checklistOf } from '../data/checklist';
import { fullName } from '../data/names';
import { confirmJoining, makeOffer } from '../data/progress';
import { idsOf, requisitionOf } from '../data/roster';
import { amount, payHeads, setSalary } from '../data/salary';
import { perStore } from '../data/store';
import { publish, type StoredFile } from '../documents';
import { letterPdf } from '../pdf';
import { isDocumentMissing, submitChecklist, submitDocument } from './documents';
import { hasKit, profileStatus } from './kit';
import { dateOf } from './kit-records';

/**
 * The latest letter of each candidate, keyed by the candidate object. HR's progress row and the
 * home page use it to tell whether a letter exists.
 */
export const appointmentLetters = perStore(() => new Map<Candidate, StoredFile>());

export const hrKitHandlers = {
  GetCandidateProfileStatusForAdminHR(_request, call) {
    const { stageId, employeeCode } = call.reviewed;
    // Without a kit the list is empty, which differs from a row whose steps are all unfinished.
    if (!hasKit(call)) return { DataList: [] };
    const row = {
      ...profileStatus(call),
      EmployeeCodeGenerated: !!employeeCode,
      AppointmentLetterGenerated: appointmentLetters(call.store).has(call.reviewed),
      DocumentsSubmitted: !isDocumentMissing(call.store, call.reviewed),
      ApplicationStageID: stageId,
    };
    return { DataList: [row] };
  },

  // Moves the candidate to stage 70 once the identity proof and family details are complete. A
  // wrong requisition throws a Refusal, while an unsuitable state gives "FAILED".
  UpdateApplicantStage({ RequisitionID }, call) {
    const candidate = call.reviewed;
    checkRequisition(call, candidate, RequisitionID);
    const { IsCandidateIdentityProofDetails, IsCandidateFamilyDetails } = profileStatus(call);
    const ready = IsCandidateIdentityProofDetails && IsCandidateFamilyDetails;
    // The stage can only go up here: a candidate already at 110 stays there instead of falling
    // back to 70.
    if (candidate.stageId >= 70 || !ready) return { DataList: [{ UpdateStatus: 'FAILED' }] };
    candidate.stageId = 70;
    return { DataList: [{ UpdateStatus: 'SUCCESS' }] };
  },

  GetCheckListEmployee: (_request, { store, reviewed }) => ({ DataList: checklistOf(store, reviewed) }),

  UploadChecklistDocumentEmployee(request, call) {
    // submitDocument checks the document but not the stage, so this check is what limits HR to
    // stage 110. After submitChecklist has moved the candidate to 120, uploads end here.
    if (call.reviewed.stageId !== 110) return { Message: 'Documents cannot be changed at this stage' };
    return submitDocument(call, call.reviewed, request);
  },

  SaveDocumentsDetailsEmployee: (_request, { store, reviewed }) => submitChecklist(store, reviewed),

  SaveSalaryBreakUpStructure({ CTCValue, RequisitionID, ApplicationID }, call) {
    const candidate = call.reviewed;
    checkRequisition(call, candidate, RequisitionID);
    // Checked along with the requisition before anything is saved, so ids that do not belong to
    // the reviewed candidate cannot change a salary.
    if (String(ApplicationID) !== idsOf(candidate).ApplicationID) throw new Refusal('Application not found');
    // Keeps digits and dots, so "6,00,000" becomes 600000.
    const yearly = Number(String(CTCValue).replace(/[^\d.]/g, ''));
    // Stops at 0, at text without digits, and at text with two dots, such as "1.2.3", which gives
    // NaN.
    if (!yearly) return {};
    setSalary(call.store, candidate, yearly);
    // Each share is a fraction of the yearly salary, paid monthly. A share of 0.5 of 600000 would
    // be 300000 a year, so 25000 a month.
    const rows = payHeads.map(([PayHeadDescription, share]) => ({
      PayHeadDescription,
      ComponentAmount: amount((yearly * share) / 12),
    }));
    const name = fullName(candidate);
    // Called after setSalary. Its result decides only which message is sent; the salary is saved
    // either way.
    const Message = makeOffer(call.store, call.now, candidate)
      ? `The salary break-up of ${name} has been saved and the offer has been sent.`
      : `The salary break-up of ${name} has been saved.`;
    // The message goes into the first row only, where index is 0 and therefore falsy.
    return { DataList: rows.map((row, index) => (index ? row : { ...row, Message })) };
  },

  // Ids are positions counted from 41, so the second signatory is "42".
  // AppointmentLetterForOnBoarding subtracts the same 41; change both together. Reordering the
  // signatories changes their ids.
  AutoCompleteSigningAuthority: (_request, { employer }) => ({
    DataList: [employer.company.signatories.map((value, index) => ({ id: String(index + 41), value }))],
  }),

  AppointmentLetterForOnBoarding(request, call) {
    const candidate = ownerOf(call, request);
    const { company, designation, location } = candidate;
    // Turns "42" back into index 1. An id outside the list or one that is not a number gives
    // undefined, and no letter is made.
    const signatory = company.signatories[Number(request.SigningAuthority1) - 41];
    if (!signatory) return { Message: 'AppointmentLetterForOnBoarding Errors' };
    // The filter at the end drops blank paragraphs, for example when no additional text was
    // entered.
    const content = letterPdf({
      heading: company.name,
      paragraphs: [
        request.AppointmentLetterDate,
        `Dear ${fullName(candidate)},`,
        `We appoint you ${designation} in ${location}, from ${request.JoiningDate} on. Your probation lasts ` +
          `${request.ProbationPeriod} months. The notice period is ${request.NoticePeriod} days, and ` +
          `${request.NoticePeriodOnceConfirmed} days once you are confirmed.`,
        request.AdditionalText,
        signatory,
      ].filter(Boolean),
    });
    // If dateOf finds no date, the earlier joining date stays. The letter itself prints the date
    // as it was sent.
    candidate.joining = dateOf(request.JoiningDate) ?? candidate.joining;
    const name = `Appointment letter ${fullName(candidate)}.pdf`;
    // Replies contain two URLs, for the letter and for its stored copy.
    const letter = { name, type: 'application/pdf', content };
    appointmentLetters(call.store).set(candidate, letter);
    const address = publish(call, letter);
    return { DataList: [{ AppointmentLetterUrl: `${address}||${address}` }] };
  },

  CreateJoiningConfirmation(request, call) {
    const candidate = ownerOf(call, request);
    // Set before confirmJoining receives the candidate, so the new date is already in place there.
    candidate.joining = dateOf(request.DateofJoining) ?? candidate.joining;
    return { DataList: [{ EmployeeCode: confirmJoining(call.store, candidate), Message: 'Success' }] };
  },
} satisfies Handlers<typeof hrKitOperations>;

/**
 * The sign-up id is optional, but if sent it must be that of the employee making the request. The
 * ids of the application are checked after it.
 */
function ownerOf(call: Call, request: PaperOwner): Candidate {
  const { SignUpID } = request;
  if (SignUpID !== undefined && String(SignUpID) !== String(call.employer.employee.signUpId)) {
    throw new Refusal('Invalid sign-up id');
  }
  return applicantOf(call, request);
}

/**
 * Clients may send numbers or strings, so the checks below compare these ids as strings.
 */
type ApplicationIds = Record<'CandidateID' | 'ApplicationID' | 'RequisitionID', string | number>;

/** Rejects requests that mix up the ids of two candidates. */
export function applicantOf(call: Call, request: ApplicationIds): Candidate {
  const { company } = call.employer;
  // Searching within the employer's company keeps an equal CandidateID in another company from
  // matching. This id picks the candidate; the other two must then agree with it.
  const candidate = call.store.candidates.find(
    (known) => known.company === company && idsOf(known).CandidateID === String(request.CandidateID),
  );
  if (!candidate || idsOf(candidate).ApplicationID !== String(request.ApplicationID)) {
    throw new Refusal('Application not found');
  }
  checkRequisition(call, candidate, request.RequisitionID);
  return candidate;
}

/**
 * Throws instead of returning a result, so a caller cannot go on by ignoring it. Callers run it
 * before they change anything.
 */
function checkRequisition({ store }: Call, candidate: Candidate, id: unknown): void {
  if (String(requisitionOf(store, candidate).RequisitionID) !== String(id)) {
    throw new Refusal('Requisition not found');
  }
}
