// HR looks through the documents that a candidate has handed in, and decides on each.
import { classic, hrIdentity } from './operation';

export interface VerificationDocument {
  ChecklistDocumentID: string;
  ChecklistDocumentName: string;
  /** "Verified", "Rejected" or "Submitted"; anything else has not been sent in. */
  DocumentStatus: string;
  /** Sent as a file; otherwise it is only remarked on. */
  IsUpload?: boolean;
  IsMandatory?: boolean;
  /** The address of its file; those of several are joined by commas. */
  UploadedDocument: string;
}

/** Whose documents: the application, with every id that the row of the candidate has. */
interface Whose {
  RequisitionID: string | number;
  ApplicationStageID: string | number;
  ApplicationStageName: 'OnBoarding';
  SignUpID: string | number;
  CountryID: string | number;
  CandidateID: string | number;
  ApplicationID: string | number;
}

export interface DocumentDecision {
  ApplicantID: string;
  CheckListDocumentID: string;
  VerificationRemarks: string;
}

/** "VERIFIED" says that the decision, whichever it is, has been taken down. */
type Taken = { VerificationStatus: string }[];

export const verificationOperations = {
  GetVerificationDocumentsDetails: classic<Whose, VerificationDocument[]>('_server', hrIdentity),
  SaveVerificationForDocuments: classic<DocumentDecision, Taken>('_server', hrIdentity),
  RejectVerificationForDocuments: classic<DocumentDecision, Taken>('_server', hrIdentity),
};
