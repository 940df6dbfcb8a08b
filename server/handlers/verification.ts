// HR's verification of documents. Candidates see the result in their checklist.
import type { DocumentDecision, verificationOperations } from '../../src/contracts/verification';
import { type Call, type Handlers, Refusal } from '../call';
import type { Candidate } from '../data/candidates';
import { type DocumentEntry, documentsOf } from '../data/checklist';
import { concludeReview } from '../data/progress';
import { idsOf } from '../data/roster';
import { publish } from '../documents';
import { findFile } from '../files';
import { addRemark, findEntry } from './documents';
import { applicantOf } from './hr-kit';

/**
 * Shows HR the documents of a candidate and records a decision on each. Verifying and rejecting
 * share decide, which sets the status on the checklist entry that documentsOf lists, adds the
 * remark and then lets concludeReview act on the candidate.
 */
export const verificationHandlers = {
  GetVerificationDocumentsDetails(request, call) {
    const candidate = applicantOf(call, request);
    // The candidate's, not that of the HR user.
    if (String(request.SignUpID) !== idsOf(candidate).SignUpID) throw new Refusal('Invalid sign-up id');
    // The addresses of several files are joined with commas; an entry without files gives an empty
    // string.
    const rows = documentsOf(call.store, candidate).map((entry) => ({
      ChecklistDocumentID: entry.DocumentID,
      ChecklistDocumentName: entry.DocumentName,
      DocumentStatus: entry.DocumentStatus,
      IsUpload: entry.IsUpload,
      IsMandatory: entry.IsMandatory,
      UploadedDocument: fileUrls(call, candidate, entry).join(),
    }));
    return { DataList: rows };
  },

  SaveVerificationForDocuments: (request, call) => decide(call, request, 'Verified'),
  RejectVerificationForDocuments: (request, call) => decide(call, request, 'Rejected'),
} satisfies Handlers<typeof verificationOperations>;

/**
 * Names without a stored file are skipped, so the result can be shorter than the list of names.
 */
export function fileUrls(call: Call, owner: Candidate, { files }: DocumentEntry): string[] {
  return files.flatMap((name) => {
    const file = findFile(call.store, owner, name);
    return file ? publish(call, file) : [];
  });
}

function decide(
  call: Call,
  { CheckListDocumentID, VerificationRemarks }: DocumentDecision,
  decision: 'Verified' | 'Rejected',
) {
  const candidate = call.reviewed;
  const entry = findEntry(call.store, candidate, CheckListDocumentID);
  // A document that calls for an upload cannot be decided before a file is there. One without
  // upload can.
  if (!entry || (entry.IsUpload && !entry.files.length)) return { DataList: [] };
  entry.DocumentStatus = decision;
  addRemark(call, entry, VerificationRemarks);
  // Runs last, so that it meets the new status.
  concludeReview(call.store, candidate);
  // The reply is the same for both decisions; the outcome itself is in DocumentStatus.
  return { DataList: [{ VerificationStatus: 'VERIFIED' }] };
}
