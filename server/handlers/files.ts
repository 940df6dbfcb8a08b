// Uploads and previews of files.
import type { fileOperations } from '../../src/contracts/files';
import type { Handlers } from '../call';
import { publish } from '../documents';
import { findFile, storeFile } from '../files';
import { setPhoto } from '../photos';
import { findEntry } from './documents';

const documents = ['pdf', 'txt', 'jpeg', 'doc', 'docx', 'jpg', 'png', 'xls', 'xlsx', 'xlsm', 'xltx'];
const pictures = ['jpeg', 'jpg', 'png'];

export const fileHandlers = {
  FileHandler: ({ file }, call) => storeFile(call, call.candidate, file, { accepts: documents }),

  // Unlike the other handler, this one replies with a JSON string.
  async CandidateFileHandler({ IsManual, file }, call) {
    const name = await storeFile(call, call.candidate, file, { accepts: pictures });
    // The others are saved with the personal details.
    if (IsManual) setPhoto(call, name);
    return JSON.stringify(name);
  },

  PreviewCheckListDocumentDetails({ documentId, stageName, fileName }, call) {
    const { store, candidate } = call;
    const isListed = findEntry(store, candidate, documentId)?.files.includes(fileName);
    const isAtStage = stageName === (candidate.stageId < 90 ? 'Sourcing' : 'OnBoarding');
    const file = isListed && isAtStage && findFile(store, candidate, fileName);
    return { code: 1, data: file ? { fileDownloadURL: publish(call, file), fileName } : {} };
  },

  // Text recognition always returns the same result.
  ScanHrDocument: () => ({ result: { Type: 'Relieving letter', 'Person Name': 'Maya Iyer' } }),
  ScanKycDocument: () => ({ 'image.jpg': { DOC_TYPE: 'PAN', NAME: 'Maya Iyer' } }),
} satisfies Handlers<typeof fileOperations>;
