// The document checklist, for candidates and HR.
import type { documentOperations, StoredDocument } from '../../src/contracts/documents';
import type { DocumentRecord } from '../../src/contracts/hr-kit';
import { getDateTime } from '../../src/lib/dates';
import type { Call, Handlers } from '../call';
import type { Candidate } from '../data/candidates';
import { type DocumentEntry, documentsOf } from '../data/checklist';
import { fullName } from '../data/names';
import type { Store } from '../data/store';
import { findFile, removeFile } from '../files';

/** The stage after all documents have been submitted. At stages that are not listed, documents cannot be changed. */
const nextStage: Record<number, number> = { 50: 60, 110: 120, 250: 260 };

/** Replaces the document's files and status. */
export function submitDocument(
  call: Call,
  owner: Candidate,
  { CheckListDocumentID, UploadedDocument, Remarks, DocumentStatus }: Omit<DocumentRecord, 'Number'>,
) {
  const entry = findEntry(call.store, owner, CheckListDocumentID);
  // Names arrive as one string. "a.pdf,,a.pdf" gives one name, because the Set drops the repeat
  // and the filter drops the blank.
  const files = [...new Set(UploadedDocument.split(','))].filter(Boolean);
  // Each name must belong to a file that the owner has already stored. An empty list passes too,
  // which permits an answer without files.
  const known = files.every((name) => findFile(call.store, owner, name));
  // All checks come before the first change, so a failed request leaves the document as it was. A
  // verified document can no longer be replaced.
  if (!entry || !known || entry.DocumentStatus === 'Verified') return { DataList: [{ Status: 'fail' }] };
  // Comes before the code below, because isDocumentMissing and addRemark both read the new status.
  Object.assign(entry, { files, DocumentStatus });
  // HR looks for new documents at stage 120.
  if (owner.stageId === 130) owner.stageId = 120;
  // With all documents sent, the candidate can accept the offer.
  if (owner.stageStatus === 'onboarding' && !isDocumentMissing(call.store, owner))
    Object.assign(owner, { staged: false, stageStatus: '' } satisfies Partial<Candidate>);
  addRemark(call, entry, Remarks);
  return { DataList: [{ Status: 'inserted' }] };
}

/** Set the new status first, because it is stored with the remark. */
export function addRemark(call: Call, { DocumentStatus, remarks }: DocumentEntry, Remarks: string): void {
  if (!Remarks) return;
  const { date, time } = getDateTime(call.now, { date: true, month: true, time: true });
  // This is the entry's own array, so pushing onto it stores the remark in the entry.
  remarks.push({ DocumentStatus, Remarks, User: authorOf(call), SubmittedDate: `${date}, ${time}` });
}

/**
 * "Submitted" is no longer pending, even before HR has verified the document. A rejected one has
 * to be sent again.
 */
const isPending = ({ DocumentStatus }: DocumentEntry): boolean =>
  DocumentStatus === 'Not Submitted' || DocumentStatus === 'Rejected';

/**
 * Looks at mandatory documents only; optional ones do not hold the candidate back.
 */
export const isDocumentMissing = (store: Store, owner: Candidate): boolean =>
  documentsOf(store, owner).some((entry) => entry.IsMandatory && isPending(entry));

/**
 * Moves the owner on, for example from stage 50 to 60. Repeating the request then fails, because
 * 60 has no entry in nextStage.
 */
export function submitChecklist(store: Store, owner: Candidate) {
  const next = nextStage[owner.stageId];
  if (!next || isDocumentMissing(store, owner)) return { DataList: [{ Status: 'FAILED' }] };
  owner.stageId = next;
  return { DataList: [{ Status: 'SUCCESS' }] };
}

/**
 * Removes one file, or takes back an answer without files. Returns false, with nothing changed, if
 * the document is unknown or verified, or does not list the name.
 */
function remove(store: Store, owner: Candidate, documentId: unknown, name: string): boolean {
  const entry = findEntry(store, owner, documentId);
  // An answer without files is deleted without a name.
  const isAnswer = !name && !entry?.files.length && entry?.DocumentStatus === 'Submitted';
  if (!entry || entry.DocumentStatus === 'Verified' || !(isAnswer || entry.files.includes(name)))
    return false;
  entry.files = entry.files.filter((file) => file !== name);
  // With its last file gone, a mandatory document counts as missing again and blocks
  // submitChecklist.
  if (!entry.files.length) entry.DocumentStatus = 'Not Submitted';
  removeFile(store, owner, name);
  return true;
}

function removeAtStage(
  { store }: Call,
  owner: Candidate,
  { DocumentID, StageID, DocumentName }: StoredDocument,
) {
  // Two conditions: the owner's current stage allows changes, and the client knows that stage. At
  // stage 50 a sent "50" passes; at stage 60 nothing does.
  const isOpen = !!nextStage[owner.stageId] && isAtStage(owner, StageID);
  // If the stage check fails, remove is not called at all.
  const done = isOpen && remove(store, owner, DocumentID, DocumentName);
  return { DataList: [{ DeleteStatus: done ? 'deleted' : 'failed' }] };
}

/** Clients send the stage from their list of documents, which may be old. */
const isAtStage = ({ stageId }: Candidate, sent: unknown): boolean => Number(sent) === stageId;

/**
 * Ids are compared as strings, so 7 and "7" find the same document.
 */
export function findEntry(store: Store, owner: Candidate, documentId: unknown): DocumentEntry | undefined {
  return documentsOf(store, owner).find(({ DocumentID }) => DocumentID === String(documentId));
}

/**
 * A candidate goes before an employee. With neither in the session, the remark is stored with a
 * blank author.
 */
function authorOf({ session: { candidate, employee } }: Call): string {
  const author = candidate ?? employee;
  return author ? fullName(author) : '';
}

export const documentHandlers = {
  UploadChecklistDocument(request, call) {
    // Only HR can decide on documents.
    if (request.DocumentStatus !== 'Submitted') return { DataList: [{ Status: 'fail' }] };
    return submitDocument(call, call.applicant, request);
  },

  GetChecklistRemarksHistory({ CheckListDocumentID }, { store, candidate }) {
    // An unknown document gives an empty history, not an error.
    return { DataList: findEntry(store, candidate, CheckListDocumentID)?.remarks ?? [] };
  },

  // This operation and the next differ only in whose documents they change: the applicant's own or
  // those of the candidate under review.
  DeleteCheckListDocument: (request, call) => removeAtStage(call, call.applicant, request),
  DeleteCheckListDocumentEmployee: (request, call) => removeAtStage(call, call.reviewed, request),

  SaveDocumentsDetails: (_request, { store, applicant }) => submitChecklist(store, applicant),

  // Does not consult nextStage, unlike removeAtStage. Deletion therefore also works at stages
  // without an entry there, provided that the sent stage is the current one.
  DeleteCheckListDocumentMrec({ documentId, applicationStageId, documentName }, { store, candidate }) {
    const done =
      isAtStage(candidate, applicationStageId) && remove(store, candidate, documentId, documentName);
    return { code: 1, data: { status: done ? 'deleted' : 'failed' } };
  },
} satisfies Handlers<typeof documentOperations>;
