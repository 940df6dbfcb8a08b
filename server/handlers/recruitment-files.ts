// Photos, resumes, documents and quiz answers of applicants.
import type {
  Quiz,
  QuizAnswer,
  recruitmentFileOperations,
  StoredUpload,
} from '../../src/contracts/recruitment-files';
import { type Call, type Handlers, Refusal } from '../call';
import { type Application, applicationOf } from '../data/applications';
import { documentsOf } from '../data/checklist';
import { quizzes } from '../data/quiz';
import { entryOf } from '../data/store';
import { publish } from '../documents';
import { findFile, type Limits, storeFile } from '../files';
import { photoOf, setPhoto } from '../photos';
import { submitDocument } from './documents';

/**
 * Takes in an applicant's photo, resume, video, checklist files and quiz answers, and reports what
 * is on file. Uploads pass through store, which saves the file for the applicant and then
 * publishes it under the name that storeFile returned. CandidateFile records that name as the
 * photo or resume at once. CandidateVideoResume and UploadCheckList only hand it back, so the name
 * has to return in SaveQuizDetails or UploadCheckListDocumentMrec before anything refers to the
 * file.
 */
async function store(call: Call, file: File, limits?: Limits): Promise<Required<StoredUpload>> {
  const fileName = await storeFile(call, call.applicant, file, limits);
  return { blobPath: fileUrl(call, fileName), fileName };
}

/**
 * A name without a stored file gives an empty address instead of an error, so GetUploadedFile can
 * still answer.
 */
function fileUrl(call: Call, name: string): string {
  const file = findFile(call.store, call.applicant, name);
  return file ? publish(call, file) : '';
}

function quizOf({ requisition }: Application, requested: string): Quiz {
  // The quiz is chosen by the stored application; the requested id only has to agree with it.
  if (requested !== requisition) throw new Refusal('You have applied for another job');
  // A job without a quiz gives an empty object, so callers must cope with absent configuration and
  // questions.
  return entryOf(quizzes, requisition) ?? {};
}

/**
 * The keys are the accepted values of UploadType. The photo limit is 2 * 2 ** 20 = 2,097,152; the
 * resume entry sets no largest of its own.
 */
const uploads = {
  CandidatePhoto: { accepts: ['jpg', 'jpeg', 'png'], largest: 2 * 2 ** 20 },
  CandidateResume: { accepts: ['pdf', 'doc', 'docx'] },
};

export const recruitmentFileHandlers = {
  QuizDetails: ({ requisitionId }, { store, applicant }) => ({
    code: 1,
    data: quizOf(applicationOf(store, applicant), requisitionId),
  }),

  CandidateVideoResume: async ({ FileObject }, call) => ({
    data: await store(call, FileObject, { accepts: ['webm'], largest: 64 * 2 ** 20 }),
  }),

  SaveQuizDetails({ requisitionId, quizId, quizDetails }, { store, applicant }) {
    const application = applicationOf(store, applicant);
    const refused = (message: string) => ({ data: { code: 0, message } });
    if (application.answers.length) return refused('Answers can be submitted only once.');
    const { configuration, questions = [] } = quizOf(application, requisitionId);
    const isKnown = ({ questionId, questionType, answerText, videoResumeFileName }: QuizAnswer) => {
      const question = questions.find((asked) => asked.questionId === questionId);
      // An unknown question has no type, so it fails here together with answers of the wrong type.
      if (question?.questionType !== questionType) return false;
      // Subjective answers are recordings, which must already be stored for this applicant.
      if (questionType === 'subjective') return !!findFile(store, applicant, videoResumeFileName);
      // An answerText of '2' needs a key option2 in the question. An empty answer passes only
      // where the question is not mandatory.
      return answerText ? `option${answerText}` in question : !question.isMandatory;
    };
    // One unfit answer refuses the whole set, and nothing is saved.
    if (configuration?.quizId !== quizId || !quizDetails.every(isKnown))
      return refused('These are no answers to the questions.');
    application.answers = quizDetails;
    return { data: { code: 1 } };
  },

  GetUploadedFile(_request, call) {
    const { resume } = applicationOf(call.store, call.applicant);
    return {
      code: 1,
      data: { candidatePhotoUrl: photoOf(call).path, candidateResumeUrl: fileUrl(call, resume) },
    };
  },

  async CandidateFile({ UploadType, FileObject }, call) {
    const limits = entryOf(uploads, UploadType);
    if (!limits) throw new Refusal('Unknown upload type');
    // The file is stored first: if that throws, the former photo or resume stays in place.
    const data = await store(call, FileObject, limits);
    // Only the two keys of uploads get this far, so the other case is the resume.
    if (UploadType === 'CandidatePhoto') setPhoto(call, data.fileName);
    else applicationOf(call.store, call.applicant).resume = data.fileName;
    return { data: { blobPath: data.blobPath } };
  },

  // Several file names are joined with commas, and only the latest remark is shown.
  GetCheckListm: (_request, { store, applicant }) => ({
    code: 1,
    data: documentsOf(store, applicant).map((entry) => ({
      documentId: Number(entry.DocumentID),
      documentName: entry.DocumentName,
      isUpload: entry.IsUpload,
      isMandatory: entry.IsMandatory,
      fileName: entry.files.join(),
      documentStatus: entry.DocumentStatus,
      checkListRemarks: entry.remarks.at(-1)?.Remarks ?? '',
      applicationStage: applicant.stageId,
    })),
  }),

  async UploadCheckList({ FileObject, StageId, DocumentStatus }, call) {
    // StageId is converted before it is compared with the numeric stage. A page loaded in an
    // earlier stage is refused.
    if (Number(StageId) !== call.applicant.stageId || DocumentStatus !== 'Submitted')
      throw new Refusal('The list of documents has changed');
    return { data: await store(call, FileObject) };
  },

  UploadCheckListDocumentMrec({ documentId, fileName, remarks, documentStatus }, call) {
    // A submission needs a file name or a remark; either one is enough.
    if (documentStatus !== 'Submitted' || !(fileName || remarks)) return { data: { status: 'failed' } };
    const { DataList } = submitDocument(call, call.applicant, {
      CheckListDocumentID: String(documentId),
      UploadedDocument: fileName,
      Remarks: remarks,
      DocumentStatus: 'Submitted',
    });
    return { data: { status: DataList[0]?.Status } };
  },
} satisfies Handlers<typeof recruitmentFileOperations>;
