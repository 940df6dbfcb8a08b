// Operations for accepting an offer by signature and video.
import { micro, reads, upload } from './operation';
import { type StoredUpload, stored } from './recruitment-files';

export interface AcceptanceQuestion {
  question: string;
  /** For "number", the candidate has to read `number` aloud. */
  questionType?: string;
  /** Seconds allowed for the answer. */
  questionTimer?: number;
  /** Digits separated by "-". */
  number?: string;
}

export interface Acceptance {
  acceptanceDetails?: { isSignature?: boolean; signatureURL?: string };
  questions?: AcceptanceQuestion[];
  /** HTML written by the company. */
  instructions?: { instructions?: string };
}

interface OfferFile {
  UploadType: 'OfferLetter';
  FileObject: File;
}

export const acceptanceOperations = {
  GetAcceptanceDetails: micro<{ Type: 'OfferLetter' }, Acceptance>(reads, 'GET', '/api/v1/Candidate/', {
    checksCode: true,
  }),
  CandidateSignature: upload<OfferFile, StoredUpload>(stored, '/api/v1/Upload/'),
  AcceptanceVideo: upload<OfferFile, { isUploaded?: boolean }>(
    ({ isUploaded }) => !!isUploaded,
    '/api/v1/Upload/',
  ),
  /** `comparison` is 0 for identical faces and up to 1 for different ones. */
  CompareFace: upload<{ fileObject1: File; fileObject2: File }, { comparison?: number }>(
    reads,
    'cognitive/api/v1/Face/',
    { bearer: false, base: '_baseurl' },
  ),
};
