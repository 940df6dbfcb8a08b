// Operations of the document checklist: upload, remarks, deletion and final submission. Those that HR can do
// on behalf of a candidate exist twice.
import type { DocumentRecord } from './hr-kit';
import { classic, isSuccess, micro, reads } from './operation';

/**
 * A document with its stored files, a remark and the result of text recognition. HR's fixed forms omit some
 * fields.
 */
export interface SentDocument extends DocumentRecord {
  /** The candidate who owns the document. HR may have opened another candidate since. */
  ApplicantID: string;
  ScannedData?: object | '';
  CategoryType?: string;
  DocumentTypeName?: string;
}

export interface StoredDocument {
  DocumentID: string;
  StageID: string;
  /** The name of the stored file. */
  DocumentName: string;
}

export interface RemarkRow {
  DocumentStatus: string;
  Remarks: string;
  User: string;
  SubmittedDate: string;
}

/** The services vary in case. */
export const isInserted = ({ Status }: { Status?: string }): boolean => Status?.toLowerCase() === 'inserted';

const isDeleted = ({ DeleteStatus }: { DeleteStatus?: string }): boolean =>
  DeleteStatus?.toLowerCase() === 'deleted';

export const documentOperations = {
  UploadChecklistDocument: classic<SentDocument, { Status: string }[]>(isInserted),
  GetChecklistRemarksHistory: classic<{ CheckListDocumentID: string }, RemarkRow[]>(reads),
  DeleteCheckListDocument: classic<StoredDocument, { DeleteStatus: string }[]>(isDeleted),
  DeleteCheckListDocumentEmployee: classic<StoredDocument, { DeleteStatus: string }[]>(isDeleted),
  SaveDocumentsDetails: classic<object, { Status: string }[]>(({ Status }) => isSuccess(Status)),
  DeleteCheckListDocumentMrec: micro<
    { documentId: string; applicationStageId: number; documentName: string },
    { status?: string }
  >(({ status }) => status?.toLowerCase() === 'deleted', 'POST', '/api/v1/CheckList/DeleteCheckListDocument'),
};
