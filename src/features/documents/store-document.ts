// Uploads documents. If the company uses text recognition, each one is read first. When that fails, users can still
// choose to upload the document.
import { isEmployer } from '../../app/person';
import { type Outbox, outboxFor } from '../../capture/outbox';
import { identityValue } from '../../service/session/identity';
import { storeFile } from '../../service/wire/store-file';
import { readDocument } from './recognition';

/** Remembers the candidate, because HR may open the next one while files are still being uploaded. */
export function documentsOutbox(namesStage: boolean): Outbox {
  const ApplicantID = identityValue('ApplicantID');
  return outboxFor(
    'documents',
    async (item, way) => {
      const { file, about } = item;
      if (about && item.note === undefined) {
        const { data = '', fault, question } = await readDocument(file, about);
        if (way.signal?.aborted) return undefined;
        Object.assign(item, { error: fault ?? question, needsConfirmation: !!question, isRefused: !!fault });
        // After the user's "Yes", the file is uploaded without being read again.
        if (!fault) item.note = data;
        if (item.error) return undefined;
      }
      const StageID = namesStage ? about?.ApplicationStage : undefined;
      return storeFile('FileHandler', { StageID, ApplicantID, file }, way);
    },
    { sendsRecordId: true, persistent: !isEmployer() },
  );
}
