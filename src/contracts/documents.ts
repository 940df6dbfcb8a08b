// Operations of the document checklist: upload, remarks, deletion and final submission. Those that HR can do
// on behalf of a candidate exist twice.
import type { DocumentRecord } from './hr-kit';
import { classic, micro } from './operation';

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

export const documentOperations = {
  UploadChecklistDocument: classic<SentDocument, { Status: string }[]>('_server'),
  GetChecklistRemarksHistory: classic<{ CheckListDocumentID: string }, RemarkRow[]>('_server'),
  DeleteCheckListDocument: classic<StoredDocument, { DeleteStatus: string }[]>('_server'),
  DeleteCheckListDocumentEmployee: classic<StoredDocument, { DeleteStatus: string }[]>('_server'),
  SaveDocumentsDetails: classic<object, { Status: string }[]>('_server'),
  DeleteCheckListDocumentMrec: micro<
    { documentId: string; applicationStageId: number; documentName: string },
    { status?: string }
  >('POST', '/api/v1/CheckList/DeleteCheckListDocument', { checksCode: false }),
};
