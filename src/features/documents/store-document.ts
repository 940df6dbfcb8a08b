// Uploads documents. If the company uses text recognition, each one is read first. When that fails, users can still
// choose to upload the document.
import { type Outbox, outboxFor } from '../../capture/outbox';
import { identityValue } from '../../service/session/identity';
import { storeFile } from '../../service/wire/store-file';
import { isRecognised, readDocument } from './recognition';

export const subject = 'documents';

/** Remembers the candidate, because HR may open the next one while files are still being uploaded. */
export function documentsOutbox(namesStage: boolean): Outbox {
  const ApplicantID = identityValue('ApplicantID');
  return outboxFor(
    subject,
    async (item, options) => {
      const { file, about } = item;
      // The file is sent twice: to the text recognition, then to the service.
      let sent = 0;
      if (about && item.note === undefined && isRecognised(about)) {
        const progress = (share: number) => options.progress?.(share / 2);
        const { data = '', fault, question } = await readDocument(file, about, { ...options, progress });
        if (options.signal?.aborted) return undefined;
        Object.assign(item, { error: fault ?? question, needsConfirmation: !!question, isRefused: !!fault });
        // After the user's "Yes", the file is uploaded without being read again.
        if (!fault) item.note = data;
        if (item.error) return undefined;
        sent = 0.5;
      }
      const StageID = namesStage ? about?.ApplicationStage : undefined;
      const progress = (share: number) => options.progress?.(sent + share * (1 - sent));
      const call = { ...options, progress, namesCandidate: true };
      return storeFile('FileHandler', { StageID, ApplicantID, file }, call);
    },
    { sendsRecordId: true },
  );
}
