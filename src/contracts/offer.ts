// Operations of the offer: salary, training batches, and acceptance by signature and video.
import { isAcceptanceSaved, type TrainingDecision, type TrainingDecisionRow } from './home';
import { anyReply, classic, micro, outside, reads, upload } from './operation';
import { type StoredUpload, stored } from './recruitment-files';

export interface SalaryComponent {
  Name: string;
  /** Per year, in the company's own format. */
  Amount?: string | number;
}

export interface TrainingWindow {
  TrainingLocation: string;
  /** UTC timestamps. */
  FromDate: string;
  ToDate: string;
  OBType: string;
}

export interface TrainingBatch {
  TrainingDate: string;
  TrainingAddress: string;
  TrainingProgrammeName: string;
  CourseID: string;
  CalendarID: string;
}

/** "Y" for a programme in the company's list, "N" for one without a calendar. */
interface TrainingMailRequest {
  IsWithTraining: 'Y' | 'N' | '';
}

/** How to access the company's own API. */
export interface CustomApi {
  APIToken?: string;
  BaseRequestUrl?: string;
}

export interface ReleaseStatus {
  ApplicantCode: string;
  Status: string;
  Status_As_On: string;
  Offer_Acceptance_Status: string;
  Offer_Acceptance_Date: string;
  Joining_Date: string;
  SAPHirining_Confirmation_Status: string;
  SAPHirining_Confirmation_Data: string;
  position_id?: string;
}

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

export const offerOperations = {
  getSalaryBreakup: classic<object, SalaryComponent[]>(reads, '_server', { path: '/GetSalaryBreakUpInfo' }),

  GetTrainingDatesForLocation: classic<TrainingWindow, TrainingBatch[]>(reads),
  GetTrainingDatesForLocationNew: classic<TrainingWindow, TrainingBatch[]>(reads, '_server', {
    path: '/GetTrainingDatesForLocationTARV',
  }),
  SaveOfferedWithTrainingDetailsNew: classic<TrainingDecision, TrainingDecisionRow[]>(
    isAcceptanceSaved,
    '_server',
    {
      path: '/SaveOfferedWithTrainingDetailsForTARV',
    },
  ),
  SendEmailUpdateResignationDetailsCandidate: classic<TrainingMailRequest, unknown>(anyReply),
  SendEmailConfirmResignationDetailsCandidate: classic<TrainingMailRequest, unknown>(anyReply),
  GetCustomAPI: classic<{ APIName: 'OfferReleaseStatusAPI' }, CustomApi[]>(reads),
  OfferReleaseStatus: outside<ReleaseStatus[], unknown>(anyReply, '', '/tarv/offer-release-status'),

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
