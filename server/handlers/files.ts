// Takes files in and shows them again to whoever may see them.
import type { fileOperations } from '../../src/contracts/files';
import { type Handlers, Refusal } from '../call';
import { publish } from '../documents';
import { findFile, keepFile } from '../files';
import { usePhoto } from '../photos';
import { ownerOf } from './documents';

const documents = ['pdf', 'txt', 'jpeg', 'doc', 'docx', 'jpg', 'png', 'xls', 'xlsx', 'xlsm', 'xltx'];
const pictures = ['jpeg', 'jpg', 'png'];

export const fileHandlers = {
  FileHandler: ({ file }, call) => keepFile(call, call.candidate, file, { accepts: documents }),

  // The photo handler writes its answer as JSON text.
  async CandidateFileHandler({ FileFor, file }, call) {
    const name = await keepFile(call, call.candidate, file, { accepts: pictures });
    if (FileFor === 'CandidatePhoto') usePhoto(call, name);
    return JSON.stringify(name);
  },

  PreviewCheckListDocumentDetails({ documentId, fileName }, call) {
    const file = findFile(call.store, ownerOf(call, documentId), fileName);
    if (!file) throw new Refusal('There is no such file');
    return { code: 1, data: { fileDownloadURL: publish(call, file), fileName: file.name } };
  },

  // Text recognition reads every paper as the one that a demonstration needs.
  ScanHrDocument: () => ({ result: { Type: 'Relieving letter', 'Person Name': 'Maya Iyer' } }),
  ScanKycDocument: () => ({ 'image.jpg': { DOC_TYPE: 'PAN', NAME: 'Maya Iyer' } }),
} satisfies Handlers<typeof fileOperations>;
