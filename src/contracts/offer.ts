// Operations of the offer: salary, training batches, and acceptance by signature and video.
import type { TrainingDecision, TrainingDecisionRow } from './home';
import { classic, micro, outside, upload } from './operation';
import type { UploadResult } from './recruitment-files';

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

/** A rejected upload returns a list instead of a record. */
type RejectedUpload = { errorMessage?: string }[];

interface OfferFile {
  UploadType: 'OfferLetter';
  FileObject: File;
}

export const offerOperations = {
  getSalaryBreakup: classic<object, SalaryComponent[]>('_server', { path: '/GetSalaryBreakUpInfo' }),

  GetTrainingDatesForLocation: classic<TrainingWindow, TrainingBatch[]>('_server'),
  GetTrainingDatesForLocationNew: classic<TrainingWindow, TrainingBatch[]>('_server', {
    path: '/GetTrainingDatesForLocationTARV',
  }),
  SaveOfferedWithTrainingDetailsNew: classic<TrainingDecision, TrainingDecisionRow[]>('_server', {
    path: '/SaveOfferedWithTrainingDetailsForTARV',
  }),
  SendEmailUpdateResignationDetailsCandidate: classic<TrainingMailRequest, unknown>('_server'),
  SendEmailConfirmResignationDetailsCandidate: classic<TrainingMailRequest, unknown>('_server'),
  GetCustomAPI: classic<{ APIName: 'OfferReleaseStatusAPI' }, CustomApi[]>('_server'),
  OfferReleaseStatus: outside<ReleaseStatus[], unknown>('', '/tarv/offer-release-status'),

  GetAcceptanceDetails: micro<{ Type: 'OfferLetter' }, Acceptance>('GET', '/api/v1/Candidate/', {
    checksCode: true,
  }),
  CandidateSignature: upload<OfferFile, UploadResult>('/api/v1/Upload/'),
  AcceptanceVideo: upload<OfferFile, { isUploaded?: boolean } | RejectedUpload>('/api/v1/Upload/'),
  /** `comparison` is 0 for identical faces and up to 1 for different ones. */
  CompareFace: upload<{ fileObject1: File; fileObject2: File }, { comparison?: number }>(
    'cognitive/api/v1/Face/',
    {
      bearer: false,
      base: '_baseurl',
      readOnly: true,
    },
  ),
};
