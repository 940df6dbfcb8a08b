// Operations that only the screens in `src/superseded/` ask for.
import { classic } from './operation';

const previewDocument = () =>
  classic<
    { DocumentID: string; StageName: string; StageID: string },
    { FileDownloadURL?: string; FileName?: string }[]
  >('_server', { reads: true });

export const supersededOperations = {
  PreviewChecklistDocumentDetails: previewDocument(),
  PreviewChecklistDocumentDetailsEmployee: previewDocument(),
};
