// The way of one file to the service. Where the company uses text recognition, the document is read first; a reading
// that fails never keeps a document back, and the user decides whether to go on without it.
import { type Outbox, outboxFor } from '../../capture/outbox';
import { identityValue, isEmployer } from '../../service/session/identity';
import { storeFile } from '../../service/wire/store-file';
import { readDocument } from './recognition';

/** HR goes on to the next candidate while files of the last one are on their way: each is stored for its own. */
export function documentsOutbox(namesStage: boolean): Outbox {
  const ApplicantID = identityValue('ApplicantID');
  return outboxFor(
    'documents',
    async (item, way) => {
      const { file, about } = item;
      if (about && item.note === undefined) {
        const { data = '', fault, question } = await readDocument(file, about);
        if (way.signal?.aborted) return undefined;
        Object.assign(item, { error: fault ?? question, needsConfirmation: !!question });
        // With a "Yes" it goes as it is.
        if (!fault) item.note = data;
        if (item.error) return undefined;
      }
      const StageID = namesStage ? about?.ApplicationStage : undefined;
      return storeFile('FileHandler', { StageID, ApplicantID, file }, way);
    },
    { sendsRecordId: true, persistent: !isEmployer() },
  );
}
