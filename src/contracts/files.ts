// Uploads files to the service, and gets the URLs for viewing them.
import { micro, outside, reads, storeFile } from './operation';

export interface StoredFile {
  documentId: string;
  stageName: string;
  fileName: string;
}

/** The result of text recognition. Unknown fields are passed on unchanged. */
export interface HrScan {
  Type?: string;
  'Person Name'?: string;
  [field: string]: unknown;
}

export interface KycScan {
  DOC_TYPE?: string;
  NAME?: string;
  [field: string]: unknown;
}

export const fileOperations = {
  /** Documents of the checklist. */
  FileHandler: storeFile<{ StageID?: string; ApplicantID?: string; file: File }>('_file_upload_path'),
  /** Photos. `IsManual` is set for a candidate whom HR has just created. */
  CandidateFileHandler: storeFile<{
    FileType: 'IMAGE';
    FileFor: 'CandidatePhoto';
    IsManual?: 'true';
    /** Only if it is not the candidate whose record is open. */
    ApplicantID?: string;
    /** The company code, which must be in capitals for a new candidate. */
    TokenValue?: string;
    file: File;
  }>('_candidateportal_file_upload_path'),
  PreviewCheckListDocumentDetails: micro<StoredFile, { fileDownloadURL?: string; fileName?: string }>(
    reads,
    'GET',
    '/api/v1/CheckList/',
  ),
  ScanHrDocument: outside<{ customer_key: string; document: File }, { result?: HrScan }>(
    reads,
    'ocr',
    'hr/upload',
  ),
  ScanKycDocument: outside<
    { customer_key: string; 'image.jpg': File },
    { result?: HrScan; 'image.jpg'?: KycScan }
  >(reads, 'ocr', 'kyc/fields'),
};
