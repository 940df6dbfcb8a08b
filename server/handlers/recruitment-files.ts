// Photos, resumes, documents and quiz answers of applicants.
import type {
  QuizAnswer,
  recruitmentFileOperations,
  StoredUpload,
} from '../../src/contracts/recruitment-files';
import { type Call, type Handlers, Refusal } from '../call';
import { applicationOf } from '../data/applications';
import { documentsOf } from '../data/checklist';
import { quizzes } from '../data/quiz';
import { entryOf } from '../data/store';
import { publish } from '../documents';
import { findFile, type Limits, storeFile } from '../files';
import { photoOf, setPhoto } from '../photos';
import { submitDocument } from './documents';

async function store(call: Call, file: File, limits?: Limits): Promise<Required<StoredUpload>> {
  const fileName = await storeFile(call, call.applicant, file, limits);
  return { blobPath: fileUrl(call, fileName), fileName };
}

function fileUrl(call: Call, name: string): string {
  const file = findFile(call.store, call.applicant, name);
  return file ? publish(call, file) : '';
}

const uploads = {
  CandidatePhoto: { accepts: ['jpg', 'jpeg', 'png'], largest: 2 * 2 ** 20 },
  CandidateResume: { accepts: ['pdf', 'doc', 'docx'] },
};

export const recruitmentFileHandlers = {
  QuizDetails: ({ requisitionId }, { applicant }) => ({
    code: 1,
    data: (applicant && entryOf(quizzes, requisitionId)) ?? {},
  }),

  CandidateVideoResume: async ({ FileObject }, call) => ({
    data: await store(call, FileObject, { accepts: ['webm'], largest: 64 * 2 ** 20 }),
  }),

  SaveQuizDetails({ quizDetails }, { store, applicant }) {
    const application = applicationOf(store, applicant);
    if (application.answers.length)
      return { data: { code: 0, message: 'Answers can be submitted only once.' } };
    const isMissing = ({ questionType, videoResumeFileName }: QuizAnswer) =>
      questionType === 'subjective' && !findFile(store, applicant, videoResumeFileName);
    if (quizDetails.some(isMissing)) throw new Refusal('Video not found');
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
    const data = await store(call, FileObject, limits);
    if (UploadType === 'CandidatePhoto') setPhoto(call, data.fileName);
    else applicationOf(call.store, call.applicant).resume = data.fileName;
    return { data: { blobPath: data.blobPath } };
  },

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

  UploadCheckList: async ({ FileObject }, call) => ({ data: await store(call, FileObject) }),

  UploadCheckListDocumentMrec({ documentId, fileName, remarks }, call) {
    const { DataList } = submitDocument(call, call.applicant, {
      CheckListDocumentID: String(documentId),
      UploadedDocument: fileName,
      Remarks: remarks,
      DocumentStatus: 'Submitted',
    });
    return { data: { status: DataList[0]?.Status } };
  },
} satisfies Handlers<typeof recruitmentFileOperations>;
