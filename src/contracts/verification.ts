// HR's verification of submitted documents.
import { classic, hrIdentity, reads } from './operation';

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

type DecisionRow = { VerificationStatus: string };

/** Usually "VERIFIED", even if the document was rejected. */
const isDecided = ({ VerificationStatus = '' }: Partial<DecisionRow>): boolean =>
  ['verified', 'rejected'].includes(VerificationStatus.toLowerCase());

export const verificationOperations = {
  GetVerificationDocumentsDetails: classic<ApplicationIds, VerificationDocument[]>(
    reads,
    '_server',
    hrIdentity,
  ),
  SaveVerificationForDocuments: classic<DocumentDecision, DecisionRow[]>(isDecided, '_server', hrIdentity),
  RejectVerificationForDocuments: classic<DocumentDecision, DecisionRow[]>(isDecided, '_server', hrIdentity),
};
