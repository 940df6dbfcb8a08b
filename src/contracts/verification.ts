// HR's verification of submitted documents.
import { classic, hrIdentity } from './operation';

export interface VerificationDocument {
  ChecklistDocumentID: string;
  ChecklistDocumentName: string;
  /**
   * "Verified", "Rejected" or "Submitted". Any other value means that the document has not been submitted.
   */
  DocumentStatus: string;
  /** False if the document has only remarks and no file. */
  IsUpload?: boolean;
  IsMandatory?: boolean;
  /** URLs of the files, separated by commas. */
  UploadedDocument: string;
}

/** Identifies the application. The request needs all ids from the candidate's row. */
interface ApplicationIds {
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

/** "VERIFIED" means that the decision was saved, even if the document was rejected. */
type DecisionRow = { VerificationStatus: string }[];

export const verificationOperations = {
  GetVerificationDocumentsDetails: classic<ApplicationIds, VerificationDocument[]>('_server', hrIdentity),
  SaveVerificationForDocuments: classic<DocumentDecision, DecisionRow>('_server', hrIdentity),
  RejectVerificationForDocuments: classic<DocumentDecision, DecisionRow>('_server', hrIdentity),
};
