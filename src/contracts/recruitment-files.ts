// What applicants submit with a job application: quiz answers on video or multiple choice, photo, resume and
// documents.
import type { Id } from '../lib/ids';
import { type Confirms, micro, reads, upload } from './operation';

export interface QuizQuestion {
  questionId: Id;
  /** "subjective" is answered on video, "objective" is multiple choice. */
  questionType: string;
  questionText: string;
  isMandatory?: boolean;
  option1?: string;
  option2?: string;
  option3?: string;
  option4?: string;
}

export interface Quiz {
  /** 0 means all optional questions. */
  configuration?: { quizId: Id; randomizeQuestionsCount?: number };
  questions?: QuizQuestion[];
}

export interface QuizAnswer {
  questionId: Id;
  questionType: string;
  /** The number of the selected option, or null for a video answer. */
  answerText: string | null;
  videoResumeFileName: string;
}

export interface ApplicationDocument {
  documentId: Id;
  documentName: string;
  isUpload?: boolean;
  isMandatory?: boolean;
  /** Names of stored files, separated by commas. */
  fileName?: string | null;
  documentStatus?: string;
  checkListRemarks?: string;
  categoryType?: string;
  documentTypeName?: string;
  isBGVRequired?: boolean;
  fromApplicationStageName?: string;
  applicationStage?: number;
}

export interface StoredUpload {
  blobPath?: string;
  fileName?: string;
}

/** Some services do not return where they have stored the file. */
export const stored: Confirms<StoredUpload> = ({ blobPath, code }) => !!blobPath || !!code;

export const recruitmentFileOperations = {
  QuizDetails: micro<{ requisitionId: string }, Quiz>(reads, 'GET', '/api/v1/Interview/'),
  CandidateVideoResume: upload<{ FileObject: File }, StoredUpload>(stored, '/api/v1/Upload/'),
  /** The status code is inside `data`. */
  SaveQuizDetails: micro<
    { requisitionId: string; quizId: Id; quizDetails: QuizAnswer[] },
    { code?: number; message?: string }
  >((_row, _request, { data }) => !!data?.code, 'POST', '/api/v1/Interview/'),
  GetUploadedFile: micro<object, { candidatePhotoUrl?: string; candidateResumeUrl?: string }>(
    reads,
    'GET',
    '/api/v1/Candidate/UploadedFile',
  ),
  CandidateFile: upload<{ UploadType: 'CandidatePhoto' | 'CandidateResume'; FileObject: File }, StoredUpload>(
    stored,
    '/api/v1/Upload/',
  ),
  GetCheckListm: micro<object, ApplicationDocument[]>(reads, 'GET', '/api/v1/CheckList/GetCheckList'),
  UploadCheckList: upload<
    { FileObject: File; StageId: number; Remarks: string; DocumentStatus: 'Submitted' },
    StoredUpload
  >(stored, '/api/v1/Upload/CandidateChecklist'),
  UploadCheckListDocumentMrec: micro<
    { documentId: Id; fileName: string; number: number; remarks: string; documentStatus: 'Submitted' },
    { status?: string }
  >(
    ({ status }) => status?.toLowerCase() === 'inserted',
    'POST',
    '/api/v1/CheckList/UploadCheckListDocument',
  ),
};
