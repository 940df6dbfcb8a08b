// The checklist of documents: sending one in, remarks about it, taking it back, and handing the whole in. Each
// operation that HR may do for a candidate has a twin of its own.
import type { DocumentRecord } from './hr-kit';
import { classic, micro } from './operation';

/** A document with its stored files, a remark, and what text recognition read; HR's fixed forms tell less. */
export interface SentDocument extends DocumentRecord {
  /** Whose it is: HR may have gone on to the next candidate by now. */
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
